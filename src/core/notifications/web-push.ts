import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { isRecord } from '@/core/records/read-values'

/** The token of the moment when the device was asked: by now another player may be signed in. */
function requestInit(token?: string): RequestInit {
  const headers: Record<string, string> = { 'Content-Type': 'application/json' }
  if (token) headers.Authorization = `Bearer ${token}`
  return { credentials: 'include', headers }
}

/** Browsers want their question to follow a press, so nothing is asked here. */
function mayNotify(): boolean {
  if (!('serviceWorker' in navigator) || !('PushManager' in window) || !('Notification' in window)) return false
  return Notification.permission === 'granted'
}

function decodeKey(text: string): Uint8Array<ArrayBuffer> {
  const binary = atob(text.replaceAll('-', '+').replaceAll('_', '/'))
  return Uint8Array.from(binary, (letter) => letter.charCodeAt(0))
}

async function readPublicKey(token?: string): Promise<Uint8Array<ArrayBuffer> | null> {
  try {
    const response = await fetchFromPlatform('/api/notifications/push/public-key', requestInit(token))
    const answer: unknown = response.ok ? await response.json() : null
    const usable = isRecord(answer) && answer.enabled === true && typeof answer.vapidPublicKey === 'string'
    return usable && answer.vapidPublicKey !== '' ? decodeKey(String(answer.vapidPublicKey)) : null
  } catch {
    return null
  }
}

async function subscribe(worker: ServiceWorkerRegistration, key: Uint8Array<ArrayBuffer>) {
  try {
    const existing = await worker.pushManager.getSubscription()
    return existing ?? (await worker.pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: key }))
  } catch {
    return null
  }
}

async function handOver(subscription: PushSubscription, token?: string): Promise<boolean> {
  const record = subscription.toJSON()
  if (!record.endpoint || !record.keys?.p256dh || !record.keys.auth) return false
  try {
    const init = { ...requestInit(token), method: 'POST', body: JSON.stringify(record) }
    return (await fetchFromPlatform('/api/notifications/push/subscribe', init)).ok
  } catch {
    return false
  }
}

/** Lets the server reach the player while no page of the client is open. */
export async function registerWebPush(token?: string): Promise<ServiceWorkerRegistration | null> {
  // The development server has no worker: a cached page would hide every change.
  if (import.meta.env.DEV) return null
  try {
    if (!mayNotify()) return null
    const worker = await navigator.serviceWorker.register('/sw.js')
    const key = await readPublicKey(token)
    const first = key && (await subscribe(worker, key))
    if (!key || !first || (await handOver(first, token))) return worker
    await first.unsubscribe().catch(() => false)
    const second = await subscribe(worker, key)
    return second === null || (await handOver(second, token)) ? worker : null
  } catch {
    return null
  }
}
