import { createRealtimeSocket, type Frame } from '@/core/realtime/create-realtime-socket'
import { extractError, isErrorFrame } from '@/core/realtime/error-frames'
import { readStoredToken } from '@/core/access/stored-token'
import { followNetwork } from '@/matches/room/follow-network'
import { roomRetryDelay } from '@/matches/room/player-room'
import { JOIN_PATIENCE } from '@/matches/room/player-room-state'
import { REJOIN_CODES } from '@/matches/room/room-frames'

const JOIN_AFTER = 100
const ADMITTED = ['role_assigned', 'joined_challenge_game', 'game_state_sync']

/** "lost" connects again by itself; after "ended" the spectator has to press "Reconnect". */
export type WatchConnection = 'connecting' | 'live' | 'lost' | 'ended'

interface WatchRoomOptions {
  challengeId: string
  onFrame: (frame: Frame) => void
  onUnreadable: () => void
  onConnection: (connection: WatchConnection) => void
}

/** A spectator's connection to a challenge, kept alive for as long as somebody watches. */
export function openWatchRoom({ challengeId, onFrame, onUnreadable, onConnection }: WatchRoomOptions) {
  let joining: ReturnType<typeof setTimeout> | undefined
  let isWaiting = false

  const joinIn = (wait: number, isLast = false) => {
    clearTimeout(joining)
    joining = setTimeout(() => {
      const isSent = socket.send({ type: 'join_challenge_game', challengeId, isSpectator: true })
      // Without an answer it asks once more.
      if (isSent && !isLast) joinIn(JOIN_PATIENCE, true)
    }, wait)
  }

  const socket = createRealtimeSocket({
    path: '/ws',
    onOpen: ({ send }) => {
      const token = readStoredToken()
      if (token) send({ type: 'auth', token })
      joinIn(JOIN_AFTER)
    },
    onFrame: (frame) => {
      const isRefused = isErrorFrame(frame.type)
      if (isRefused && REJOIN_CODES.includes(extractError(frame).code ?? '')) {
        onConnection('lost')
        joinIn(JOIN_PATIENCE)
      } else if (isRefused || ADMITTED.includes(frame.type)) clearTimeout(joining)
      if (ADMITTED.includes(frame.type)) onConnection('live')
      onFrame(frame)
    },
    onUnreadable,
    onStatus: (status) => {
      isWaiting = status === 'waiting'
      if (status === 'waiting') onConnection('lost')
      if (status === 'failed') onConnection('ended')
    },
    retryDelay: (failures, closeCode) => roomRetryDelay({ isReplaced: false, isTokenRefused: false }, failures, closeCode),
    question: () => {
      const token = readStoredToken()
      return token === null ? null : { type: 'auth', token }
    },
  })
  socket.connect()
  const stopFollowing = followNetwork(socket, () => isWaiting)
  return {
    send: (frame: object) => socket.send({ ...frame, challengeId }),
    connect: () => {
      onConnection('lost')
      socket.connect()
    },
    close() {
      stopFollowing()
      clearTimeout(joining)
      socket.send({ type: 'leave_challenge_game', challengeId })
      socket.close()
    },
  }
}

export type WatchRoomClient = ReturnType<typeof openWatchRoom>
