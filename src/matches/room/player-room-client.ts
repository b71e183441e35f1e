import { hasFollowed, stayHere } from '@/core/notifications/window-use'
import { createRealtimeSocket } from '@/core/realtime/create-realtime-socket'
import { readStoredToken } from '@/core/access/stored-token'
import { followNetwork } from '@/matches/room/follow-network'
import { nextDue, roomRetryDelay, stepPlayerRoom } from '@/matches/room/player-room'
import { type PlayerRoom, type RoomEffect, type RoomEvent, startOfRoom } from '@/matches/room/player-room-state'

interface PlayerRoomOptions {
  challengeId: string
  userId: string
  onChange: (room: PlayerRoom) => void
  /** For toasts, sounds and other pages; the socket's effects are done here. */
  onEffect: (effect: Exclude<RoomEffect, { send: object } | 'drop'>) => void
}

export interface PlayerRoomClient {
  /** Answers whether a frame went out. */
  tell: (event: RoomEvent) => boolean
  /** For frames that don't change the room's state. */
  send: (frame: object) => boolean
  connect: () => void
  close: () => void
}

/** A notification may open the match in a window by itself: that one doesn't take it from the window where it is played. */
const asFollower = (frame: object) =>
  'type' in frame && frame.type === 'join_challenge_game' && hasFollowed() ? { ...frame, yields: true } : frame

/** One player's connection to a challenge: hands events to the rules and does what they answer. */
export function openPlayerRoom({ challengeId, userId, onChange, onEffect }: PlayerRoomOptions): PlayerRoomClient {
  let room = startOfRoom(challengeId, userId)
  let alarm: ReturnType<typeof setTimeout> | undefined

  const socket = createRealtimeSocket({
    path: '/ws',
    onOpen: ({ send }) => {
      const token = readStoredToken()
      tell({ type: 'opened', hasToken: token !== null })
      send({ type: 'auth', token })
    },
    onFrame: (frame) => {
      // From now on this window may take the match back: after a lost connection, or when the player returns to it.
      if (frame.type === 'role_assigned' || frame.type === 'session_replaced') stayHere()
      tell({ type: 'frame', frame })
    },
    onUnreadable: () => tell({ type: 'unreadable' }),
    onStatus: (status) => tell({ type: 'connection', status }),
    retryDelay: (failures, closeCode) => roomRetryDelay(room, failures, closeCode),
    question: () => ({ type: 'auth', token: readStoredToken() }),
  })

  const perform = (effect: RoomEffect): boolean => {
    if (effect === 'drop') socket.drop()
    else if ('send' in effect) return socket.send(asFollower(effect.send))
    else onEffect(effect)
    return false
  }

  const tell = (event: RoomEvent): boolean => {
    const now = Date.now()
    const { room: next, effects } = stepPlayerRoom(room, event, now)
    const isNews = next !== room
    room = next
    clearTimeout(alarm)
    const due = nextDue(room)
    if (due !== null) alarm = setTimeout(() => tell({ type: 'time' }), Math.max(0, due - now))
    if (isNews) onChange(room)
    return effects.map(perform).includes(true)
  }

  socket.connect()
  const stopFollowing = followNetwork(socket, () => room.connection === 'reconnecting')
  return {
    tell,
    send: (frame) => socket.send(frame),
    connect: () => socket.connect(),
    close() {
      stopFollowing()
      socket.send({ type: 'leave_challenge_game', challengeId })
      socket.close()
      clearTimeout(alarm)
    },
  }
}
