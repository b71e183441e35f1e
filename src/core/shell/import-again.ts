const failedAddress = /https?:\/\/\S+/

/**
 * Loads a module on which no other one builds. Some browsers remember a module that failed to load,
 * so the last try asks for it under a fresh address.
 */
export async function importAgain<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load().catch(load)
  } catch (error) {
    const address = error instanceof Error ? failedAddress.exec(error.message)?.[0] : undefined
    if (address === undefined || !navigator.onLine) throw error
    const fresh = new URL(address)
    fresh.searchParams.set('again', String(Date.now()))
    const module: T = await import(/* @vite-ignore */ fresh.href)
    return module
  }
}
