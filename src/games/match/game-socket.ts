/*
 * Decides how a match connection reacts to an event at a given time, and returns the next state
 * with the effects to carry out. `stepGameSocket` hands the event to a handler for connection
 * changes, frames, requests or due times. No timer runs here: `nextDue` tells when a `time` event
 * is wanted, and `onTime` then deals with one due matter. Requests need a joined connection, and
 * losing the connection ends both the join and a pending move.
 */
import type { RealtimeStatus } from '@/core/realtime/create-realtime-socket'
import { CONNECTION_LOST } from '@/games/match/connection-error'
import {
  endMove,
  loseMove,
  type GameSocketEvent,
  type GameSocketState,
  type GameSocketStep,
  type MatchRequest,
  noErrors,
  send,
  startOfSession,
  stay,
  withMatch,
} from '@/games/match/game-socket-state'
import type { ConnectionStatus } from '@/games/match/match-records'
import type { Payload } from '@/games/match/read-match-payload'
import { askForView, onFrame } from '@/games/match/server-frames'

const HEARTBEAT = 25_000
/**
 * Checked only when a heartbeat is due. If no pong follows the opening, the heartbeats at 25,000
 * and 50,000 still ping, and the one at 75,000 drops the connection.
 */
const LONGEST_SILENCE = 60_000
const MOVE_PATIENCE = 8500
const RECONNECT_PAUSE = 100

/**
 * 'open' is left out because opening alone doesn't change the status that the table shows.
 */
const statuses: Record<Exclude<RealtimeStatus, 'open'>, ConnectionStatus> = {
  connecting: 'connecting',
  reconnecting: 'reconnecting',
  waiting: 'reconnecting',
  closed: 'disconnected',
  failed: 'error',
}

function onConnection(state: GameSocketState, status: RealtimeStatus, now: number): GameSocketStep {
  if (status === 'open') return stay({ ...state, lastPongAt: now, heartbeatAt: now + HEARTBEAT })
  // A close that a reconnect asked for finds `reconnectAt` set and shows as 'connecting', not as
  // 'disconnected'.
  const isComingBack = status === 'closed' && state.reconnectAt !== null
  const connectionStatus = isComingBack ? 'connecting' : statuses[status]
  const changes = status === 'failed' ? { connectionStatus, error: CONNECTION_LOST } : { connectionStatus }
  // `reconnectAt` is left alone here; clearing it would cancel the reconnect that is still to
  // come.
  return stay({ ...withMatch(loseMove(state), changes), isJoined: false, heartbeatAt: null, askAt: null })
}

const spectatorRefusals: Partial<Record<MatchRequest, { moveError: string; moveErrorKey: string }>> = {
  make_move: { moveError: 'Spectators cannot make moves', moveErrorKey: 'game.spectatorCannotMove' },
  resign: { moveError: 'Spectators cannot resign', moveErrorKey: 'game.spectatorCannotResign' },
  offer_draw: { moveError: 'Spectators cannot offer draw', moveErrorKey: 'game.spectatorCannotOfferDraw' },
  respond_draw: { moveError: 'Spectators cannot respond to draw', moveErrorKey: 'game.spectatorCannotRespondDraw' },
}

function onRequest(state: GameSocketState, name: MatchRequest, payload: Payload, now: number): GameSocketStep {
  // Requests outside a joined match are dropped silently, not queued.
  if (!state.isJoined) return stay(state)
  const { match, sessionId } = state
  // Requests without an entry in the table, such as 'chat' and 'get_state', stay open to
  // spectators.
  const refusal = match.isSpectator ? spectatorRefusals[name] : undefined
  if (refusal !== undefined) return stay(withMatch(state, refusal))
  switch (name) {
    case 'make_move': {
      if (state.moveSentAt !== null) return stay(state)
      const next = withMatch(state, { moveError: null, moveErrorKey: null, isMovePending: true })
      // `expectedTurn` stands after the spread, so the payload can't replace it.
      return send({ ...next, moveSentAt: now }, name, { sessionId, ...payload, expectedTurn: match.turnNumber })
    }
    case 'get_state':
      return send(withMatch(state, { connectionStatus: 'syncing' }), name)
    case 'offer_draw':
      return send(withMatch(state, { drawOffered: true }), name)
    case 'respond_draw':
      return send(withMatch(state, { drawOfferReceived: false }), name, { sessionId, ...payload })
    case 'send_gift':
      // The payload goes out as it came, without the session's id that the other requests add.
      return send(state, name, payload)
    default:
      return send(state, name, { sessionId, ...payload })
  }
}

/**
 * The order of the checks is the priority. Whatever is left over stays due and still counts in
 * `nextDue`.
 */
function onTime(state: GameSocketState, now: number): GameSocketStep {
  const isDue = (time: number | null) => time !== null && time <= now
  if (isDue(state.reconnectAt)) return connect({ ...state, reconnectAt: null })
  if (isDue(state.heartbeatAt)) {
    // Clearing `heartbeatAt` keeps the drop from being asked for again before the connection
    // reports its end.
    if (now - state.lastPongAt > LONGEST_SILENCE) return { state: { ...state, heartbeatAt: null }, effects: ['drop'] }
    return { state: { ...state, heartbeatAt: now + HEARTBEAT }, effects: [{ send: { type: 'ping' } }] }
  }
  if (isDue(state.askAt)) return askForView(state, now)
  // A move sent at 1000 is given up at 9500. `loseMove` must clear `moveSentAt` before the state
  // is requested, or this would be due again at once.
  const isMoveLost = state.moveSentAt !== null && state.moveSentAt + MOVE_PATIENCE <= now
  return isMoveLost ? onRequest(loseMove(state), 'get_state', {}, now) : stay(state)
}

/** When the next `time` event is wanted. */
export function nextDue({ heartbeatAt, askAt, reconnectAt, moveSentAt }: GameSocketState): number | null {
  const watchdogAt = moveSentAt === null ? null : moveSentAt + MOVE_PATIENCE
  const due = [heartbeatAt, askAt, reconnectAt, watchdogAt].filter((time) => time !== null)
  return due.length === 0 ? null : Math.min(...due)
}

function connect(state: GameSocketState): GameSocketStep {
  return { state, effects: state.sessionId === null ? [] : ['connect'] }
}

/** The client's side of one match session: what an event makes of it, and what is to be done. */
export function stepGameSocket(state: GameSocketState, event: GameSocketEvent, now: number): GameSocketStep {
  switch (event.type) {
    case 'session':
      // The same session keeps its state and only asks to connect; a different one starts afresh.
      return connect(event.sessionId === state.sessionId ? state : startOfSession(event.sessionId))
    case 'connection':
      return onConnection(state, event.status, now)
    case 'frame':
      return onFrame(state, event.frame, now)
    case 'request':
      return onRequest(state, event.name, event.payload, now)
    case 'reconnect': {
      const next = endMove(withMatch(state, noErrors))
      // `reconnectAt` has to be set in the same step as the close, because the 'closed' status
      // that follows looks at it.
      return { state: { ...next, reconnectAt: now + RECONNECT_PAUSE }, effects: ['close'] }
    }
    case 'page-visible':
      // A joined connection only needs a fresh view; without one, connecting comes first.
      return state.isJoined ? onRequest(state, 'get_state', {}, now) : connect(state)
    case 'network-back':
      return connect(state)
    case 'change':
      return stay(withMatch(state, event.match))
    case 'time':
      return onTime(state, now)
  }
}
