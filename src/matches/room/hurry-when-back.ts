import type { RealtimeSocket } from '@/core/realtime/create-realtime-socket'

/** A device that has a network again, or is looked at again, needn't wait for the next try. Answers how to stop. */
export function hurryWhenBack(socket: RealtimeSocket, isWaiting: () => boolean): () => void {
  const hurry = () => {
    if (isWaiting() && document.visibilityState === 'visible') socket.hurry()
  }
  addEventListener('online', hurry)
  document.addEventListener('visibilitychange', hurry)
  return () => {
    removeEventListener('online', hurry)
    document.removeEventListener('visibilitychange', hurry)
  }
}
