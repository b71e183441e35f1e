import type { RealtimeSocket } from '@/core/realtime/create-realtime-socket'

/** Drops the connection when the network goes, and connects at once when it returns or the page is shown again. */
export function followNetwork(socket: RealtimeSocket, isWaiting: () => boolean, question: () => object): () => void {
  const hurry = () => {
    if (document.visibilityState !== 'visible') return
    if (isWaiting()) socket.hurry()
    else socket.makeSure(question())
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
