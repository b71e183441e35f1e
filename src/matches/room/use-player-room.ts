import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { Challenge } from '@/challenges/challenge-records'
import { openPlayerRoom, type PlayerRoomClient } from '@/matches/room/player-room-client'
import { type RoomEffect, startOfRoom } from '@/matches/room/player-room-state'

interface PlayerRoomSettings {
  challengeId: string
  userId: string
  /** Undefined until it is read. */
  challenge: Challenge | null | undefined
  onEffect: (effect: Exclude<RoomEffect, { send: object } | 'drop'>) => void
}

/** The player's connection to a challenge while the page is open. A renewed token or a re-read user doesn't end it. */
export function usePlayerRoom({ challengeId, userId, challenge, onEffect }: PlayerRoomSettings) {
  const [room, setRoom] = useState(() => startOfRoom(challengeId, userId))
  const client = useRef<PlayerRoomClient | null>(null)
  const perform = useEffectEvent(onEffect)

  useEffect(() => {
    const opened = openPlayerRoom({ challengeId, userId, onChange: setRoom, onEffect: (effect) => perform(effect) })
    client.current = opened
    return () => {
      client.current = null
      opened.close()
    }
  }, [challengeId, userId])

  useEffect(() => {
    if (challenge) client.current?.tell({ type: 'challenge', challenge })
  }, [challenge, challengeId, userId])

  return {
    room,
    /** Both answer whether a frame went out. */
    tell: (...event: Parameters<PlayerRoomClient['tell']>) => client.current?.tell(...event) ?? false,
    send: (frame: object) => client.current?.send(frame) ?? false,
    /** Takes a match back that another window had taken over. */
    connect: () => client.current?.connect(),
  }
}
