import type { RealtimeSocket } from '@/core/realtime/create-realtime-socket'

/** Drops the connection when the network goes, and connects at once when it returns or the page is shown again. */
export function followNetwork(socket: RealtimeSocket, isWaiting: () => boolean): () => void {
  const hurry = () => {
    if (isWaiting() && document.visibilityState === 'visible') socket.hurry()
  }
  addEventListener('offline', socket.drop)
  addEventListener('online', hurry)
  document.addEventListener('visibilitychange', hurry)
  return () => {
    removeEventListener('offline', socket.drop)
    removeEventListener('online', hurry)
    document.removeEventListener('visibilitychange', hurry)
  }
}
