import type { RealtimeSocket } from '@/core/realtime/create-realtime-socket'

/** Without a network a connection is over, and back in one, or looked at again, the device tries at once. Answers how to stop. */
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
