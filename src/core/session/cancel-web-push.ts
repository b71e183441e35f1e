/** After sign-out this device shows that player's messages no more. */
export async function cancelWebPush(): Promise<void> {
  try {
    const worker = await navigator.serviceWorker?.getRegistration()
    const subscription = await worker?.pushManager.getSubscription()
    await subscription?.unsubscribe()
  } catch {
    // Without push there is nothing to cancel.
  }
}
