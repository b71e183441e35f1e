/*
 * Keeps one watch connection open per challenge and folds its frames into the room state. Each
 * frame first updates the room and is then told to the caller. A timer, set for the next moment at
 * which something in the room expires, clears old entries even when no more frames come.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { openWatchRoom, type WatchConnection, type WatchRoomClient } from '@/matches/watch/open-watch-room'
import { forgetOld, hear, nextToGo, startOfWatch } from '@/matches/watch/watch-room'

interface WatchRoomSettings {
  challengeId: string
  /** For what a frame changes outside of the room: toasts, balances, odds. */
  onFrame: (frame: Frame) => void
  onUnreadable: () => void
}

/** The room of a challenge for as long as somebody watches it. */
export function useWatchRoom({ challengeId, onFrame, onUnreadable }: WatchRoomSettings) {
  const [room, setRoom] = useState(startOfWatch)
  const [connection, setConnection] = useState<WatchConnection>('connecting')
  const client = useRef<WatchRoomClient | null>(null)
  // Callers pass new functions on each render. Through effect events the connection calls the
  // newest ones without being closed and opened again.
  const tell = useEffectEvent(onFrame)
  const complain = useEffectEvent(onUnreadable)

  useEffect(() => {
    const opened = openWatchRoom({
      challengeId,
      onFrame: (frame) => {
        // Read outside the updater, because React may run an updater later or twice, and the frame
        // should keep the time at which it arrived.
        const now = Date.now()
        setRoom((known) => hear(known, frame, now))
        tell(frame)
      },
      onUnreadable: () => complain(),
      onConnection: setConnection,
    })
    client.current = opened
    return () => {
      // Emptied before closing, so a send from here on answers false and doesn't reach a closing
      // client.
      client.current = null
      opened.close()
    }
  }, [challengeId])

  const due = nextToGo(room)
  // Only one timer is set, for the earliest moment. Once forgetOld has run, the room gives a new
  // due time and the effect sets the next timer. Due in 5000 ms waits that long; a time already
  // past gives 0 and not a negative delay.
  useEffect(() => {
    if (due === null) return undefined
    const alarm = setTimeout(() => setRoom((known) => forgetOld(known, Date.now())), Math.max(0, due - Date.now()))
    return () => clearTimeout(alarm)
  }, [due])

  return {
    room,
    connection,
    /** Answers whether the frame went out. */
    send: (frame: object) => client.current?.send(frame) ?? false,
    connect: () => client.current?.connect(),
    // Clears the notice on this screen only; nothing is sent.
    dismissAbsence: () => setRoom((known) => ({ ...known, absence: null })),
  }
}
