/*
 * Defines the state, events and effects of a match connection, with small helpers that build the
 * next state by copying the old one. A step pairs a new state with a list of effects, so the
 * sending and connecting themselves are left to whoever runs the step. Due times are plain numbers
 * in the state, looked at when a `time` event comes.
 */
import type { Frame, RealtimeStatus } from '@/core/realtime/create-realtime-socket'
import type { MatchState } from '@/games/match/match-records'
import type { Payload } from '@/games/match/read-match-payload'

export interface GameSocketState {
  match: MatchState
  sessionId: string | null
  /** The server has let this connection into the match. */
  isJoined: boolean
  /**
   * Opening the connection sets this too, so silence is counted from then and not from zero.
   */
  lastPongAt: number
  lastAskedAt: number
  /**
   * Set while a move waits for its answer, and null otherwise; a second move is held back
   * meanwhile.
   */
  moveSentAt: number | null
  /** The turn of a move that nobody answered; the next view tells whether it arrived. */
  unansweredTurn: number | null
  /** When these are due. */
  heartbeatAt: number | null
  askAt: number | null
  reconnectAt: number | null
}

export type MatchRequest = 'make_move' | 'chat' | 'resign' | 'offer_draw' | 'respond_draw' | 'send_gift' | 'get_state'

export type GameSocketEvent =
  /** The session to be in; null without one, or without a signed-in user. */
  | { type: 'session'; sessionId: string | null }
  | { type: 'connection'; status: RealtimeStatus }
  | { type: 'frame'; frame: Frame }
  | { type: 'request'; name: MatchRequest; payload: Payload }
  | { type: 'reconnect' }
  | { type: 'page-visible' }
  | { type: 'network-back' }
  | { type: 'change'; match: Pick<Partial<MatchState>, 'lastGift' | 'moveError' | 'moveErrorKey'> }
  /** Something may be due. */
  | { type: 'time' }

export type GameSocketEffect = { send: { type: string; payload?: Payload } } | 'connect' | 'drop' | 'close'

export interface GameSocketStep {
  state: GameSocketState
  effects: GameSocketEffect[]
}

export const noErrors = { error: null, moveError: null, moveErrorKey: null }
export const noDrawOffers = { drawOffered: false, drawOfferReceived: false }

const startOfMatch: MatchState = {
  connectionStatus: 'disconnected',
  gameType: null,
  gameState: null,
  playerColor: null,
  opponent: null,
  chatMessages: [],
  spectatorCount: 0,
  isSpectator: false,
  canPlayActions: true,
  ...noDrawOffers,
  drawsDeclined: 0,
  gameResult: null,
  ...noErrors,
  turnNumber: 0,
  isMovePending: false,
  lastGift: null,
}

/**
 * With `lastAskedAt` at -Infinity, the last request counts as infinitely long ago, whatever the
 * current time.
 */
export function startOfSession(sessionId: string | null): GameSocketState {
  return {
    match: startOfMatch,
    sessionId,
    isJoined: false,
    lastPongAt: 0,
    lastAskedAt: -Infinity,
    moveSentAt: null,
    unansweredTurn: null,
    heartbeatAt: null,
    askAt: null,
    reconnectAt: null,
  }
}

export const stay = (state: GameSocketState): GameSocketStep => ({ state, effects: [] })

export function withMatch(state: GameSocketState, changes: Partial<MatchState>): GameSocketState {
  return { ...state, match: { ...state.match, ...changes } }
}

/**
 * A payload that is passed replaces the default whole, so it must bring its own `sessionId` where
 * one is needed.
 */
export function send(state: GameSocketState, type: string, payload: Payload = { sessionId: state.sessionId }): GameSocketStep {
  return { state, effects: [{ send: { type, payload } }] }
}

/** No answer came to the move: the next view tells whether it arrived. */
export function loseMove(state: GameSocketState): GameSocketState {
  // A move under way leaves its turn here, say 12. A second call finds `moveSentAt` null and keeps
  // the 12.
  const unansweredTurn = state.moveSentAt === null ? state.unansweredTurn : state.match.turnNumber
  return { ...endMove(state), unansweredTurn }
}

/**
 * Clears the flag for the table and the sending time together, as both describe the same wait.
 */
export function endMove(state: GameSocketState): GameSocketState {
  return { ...withMatch(state, { isMovePending: false }), moveSentAt: null }
}
