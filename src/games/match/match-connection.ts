import { createRealtimeSocket } from '@/core/realtime/create-realtime-socket'
import { freshKey } from '@/core/helpers/fresh-key'
import { nextDue, stepGameSocket } from '@/games/match/game-socket'
import {
  type GameSocketEffect,
  type GameSocketEvent,
  type MatchRequest,
  startOfSession,
} from '@/games/match/game-socket-state'
import type { MatchActions, MatchState } from '@/games/match/match-records'
import type { Payload } from '@/games/match/read-match-payload'
import { createSignal } from '@/kit/create-signal'

const RETRIES = 5
const LONGEST_WAIT = 30_000

function waitAfter(failures: number): number | null {
  const delay = Math.min(1000 * 2 ** failures, LONGEST_WAIT)
  return failures < RETRIES ? delay * (1 + 0.2 * Math.random()) : null
}

export interface MatchConnection {
  /** Connects for that session and token; the returned function ends the connection. */
  open: (sessionId: string | null, token: string | null) => () => void
  /** The connection outlasts its token; only a refused one tries again with the new one. */
  renewToken: (token: string | null) => void
  tell: (event: GameSocketEvent) => void
  subscribe: (listener: () => void) => () => void
  snapshot: () => MatchState
  actions: MatchActions
}

/** One match session on its socket: hands events to the rules and does what they answer. */
export function createMatchConnection(): MatchConnection {
  let state = startOfSession(null)
  let token: string | null = null
  /** Since the last joined match: a server may accept each connection and close it at once. */
  let failures = 0
  let alarm: ReturnType<typeof setTimeout> | undefined
  const news = createSignal()

  const socket = createRealtimeSocket({
    path: '/ws/game',
    onOpen: (opened) => opened.send({ type: 'authenticate', payload: { token } }),
    onFrame: (frame) => tell({ type: 'frame', frame }),
    onStatus: (status) => tell({ type: 'connection', status }),
    question: () => ({ type: 'ping' }),
    retryDelay: () => {
      failures += 1
      return waitAfter(failures - 1)
    },
  })

  /** Answers whether a frame went out. */
  const perform = (effect: GameSocketEffect): boolean => {
    if (typeof effect === 'object') return socket.send(effect.send)
    if (effect === 'connect') failures = 0
    socket[effect]()
    return false
  }

  const tell = (event: GameSocketEvent): boolean => {
    const now = Date.now()
    const step = stepGameSocket(state, event, now)
    const isNews = step.state.match !== state.match
    state = step.state
    if (state.isJoined) failures = 0
    clearTimeout(alarm)
    const due = nextDue(state)
    if (due !== null) alarm = setTimeout(() => tell({ type: 'time' }), due - now)
    if (isNews) news.raise()
    return step.effects.map(perform).includes(true)
  }

  const request = (name: MatchRequest, payload: Payload = {}) =>
    socket.isOpen() && tell({ type: 'request', name, payload })

  return {
    open(sessionId, newToken) {
      token = newToken
      tell({ type: 'session', sessionId: token === null ? null : sessionId })
      return () => {
        socket.close()
        clearTimeout(alarm)
      }
    },
    renewToken(newToken) {
      if (newToken === token) return
      token = newToken
      const { connectionStatus, error } = state.match
      if (token !== null && connectionStatus === 'disconnected' && error !== null) tell({ type: 'reconnect' })
    },
    tell,
    subscribe: news.listen,
    snapshot: () => state.match,
    actions: {
      makeMove: (move) => request('make_move', { move }),
      sendChat: (message) => request('chat', { message }),
      resign: () => request('resign'),
      offerDraw: () => request('offer_draw'),
      respondDraw: (accept) => request('respond_draw', { accept }),
      sendGift: (recipientId, giftItemId, quantity = 1, message) =>
        request('send_gift', { recipientId, giftItemId, quantity, message, idempotencyKey: freshKey() }),
      requestStateSync: () => void request('get_state'),
      forceReconnect: () => void tell({ type: 'reconnect' }),
      clearLastGift: () => void tell({ type: 'change', match: { lastGift: null } }),
      clearMoveError: () => void tell({ type: 'change', match: { moveError: null, moveErrorKey: null } }),
    },
  }
}
