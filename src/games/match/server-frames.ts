/*
 * Works out what a server frame changes in the session and which effects should follow, such as a
 * message to send or closing the socket. onFrame deals with errors first, then with frames that
 * need no payload, and passes the rest to onPayload. Joining runs in steps: "authenticated" is
 * answered with join_game, and "game_joined" with get_state. The functions carry out no effect and
 * read no clock; the time comes in as an argument.
 */
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { extractError, isErrorFrame } from '@/core/realtime/error-frames'
import { isRecord } from '@/core/records/read-values'
import { CONNECTION_REFUSED } from '@/games/match/connection-error'
import {
  endMove,
  type GameSocketState,
  type GameSocketStep,
  noDrawOffers,
  noErrors,
  send,
  stay,
  withMatch,
} from '@/games/match/game-socket-state'
import type { MatchState } from '@/games/match/match-records'
import {
  type Payload,
  readChat,
  readChatMessage,
  readGift,
  readIdentity,
  readPosition,
  readResult,
  readView,
} from '@/games/match/read-match-payload'

const ASK_AGAIN = 1000
/** The client's own key, for a move whose answer never came. */
export const MOVE_LOST = 'game.moveLost'
/**
 * These end the session even after joining, when other codes only concern a move.
 */
const FATAL_CODES = ['SESSION_NOT_FOUND', 'NOT_AUTHORIZED']

const roleOf = (isSpectator: boolean) => ({ isSpectator, canPlayActions: !isSpectator })

/**
 * The errors are cleared last, so a join wipes them whatever the changes hold, while the changes
 * may still override the connected status.
 */
function join(state: GameSocketState, changes: Partial<MatchState>): GameSocketState {
  return { ...withMatch(state, { connectionStatus: 'connected', ...changes, ...noErrors }), isJoined: true }
}

/** A server that keeps answering without a usable view is asked once a second. */
export function askForView(state: GameSocketState, now: number): GameSocketStep {
  // With the last question at 5000, a call at 5400 only notes 6000 in askAt; a call at 6000 or
  // later sends and starts the next wait. A null askAt means that no question is waiting.
  const askAt = state.lastAskedAt + ASK_AGAIN
  return now < askAt ? stay({ ...state, askAt }) : send({ ...state, lastAskedAt: now, askAt: null }, 'get_state')
}

/** After a lost answer: where the next view is still at the same turn, the move never arrived. */
function judgeMove(state: GameSocketState, { turnNumber }: Payload): GameSocketState {
  // If turn 7 went unanswered, a frame at turn 8 settles it silently, while one still at 7 reports
  // the move as lost. A frame without a turn number leaves the question open for a later one.
  const { unansweredTurn } = state
  if (unansweredTurn === null || typeof turnNumber !== 'number') return state
  const judged = { ...state, unansweredTurn: null }
  return turnNumber > unansweredTurn ? judged : withMatch(judged, { moveErrorKey: MOVE_LOST })
}

function onGameState(state: GameSocketState, payload: Payload, now: number): GameSocketStep {
  const position = readPosition(payload)
  const next = judgeMove(endMove(withMatch(state, position)), payload)
  // An unusable view leaves gameState out of the position. The turn number is still taken over,
  // and the view is asked for again.
  return position.gameState === undefined ? askForView(next, now) : stay({ ...next, askAt: null })
}

function onError(state: GameSocketState, frame: Frame): GameSocketStep {
  const { message, code } = extractError(frame)
  const settled = endMove(state)
  // Before the match is joined nothing can be played: a refusal is one of the whole session.
  if (!state.isJoined || FATAL_CODES.includes(code ?? '')) {
    // A refusal without words still gets a text, because hasFailed recognises an error by its not
    // being null.
    return { state: withMatch(settled, { error: message || CONNECTION_REFUSED }), effects: ['close'] }
  }
  const errorKey = isRecord(frame.payload) ? frame.payload.errorKey : null
  const moveErrorKey = typeof errorKey === 'string' ? errorKey : null
  // The key is replaced even by null, so an earlier one can't be paired with this error.
  return stay(withMatch(settled, { moveErrorKey, ...(message && { moveError: message }) }))
}

/** What a frame of the server makes of the session. */
export function onFrame(state: GameSocketState, frame: Frame, now: number): GameSocketStep {
  const isRefusedLogin = frame.type === 'auth_error' && !state.isJoined
  if (isErrorFrame(frame.type) || isRefusedLogin) return onError(state, frame)
  const { drawOffered, drawsDeclined } = state.match
  switch (frame.type) {
    case 'authenticated':
      return send(state, 'join_game')
    case 'pong':
      return stay({ ...state, lastPongAt: now })
    case 'draw_offered':
      return stay(withMatch(state, { drawOfferReceived: true }))
    case 'draw_declined':
      // A decline counts only against an offer of the user's that still stands: 2 becomes 3 with
      // one and stays 2 without.
      return stay(withMatch(state, { ...noDrawOffers, drawsDeclined: drawsDeclined + (drawOffered ? 1 : 0) }))
  }
  return isRecord(frame.payload) ? onPayload(state, frame.type, frame.payload, now) : stay(state)
}

function onPayload(state: GameSocketState, type: string, payload: Payload, now: number): GameSocketStep {
  const { isSpectator } = payload
  switch (type) {
    case 'game_joined': {
      // On joining, a missing isSpectator means a player. In state_sync it means no news, and the
      // role stays as it was.
      const role = roleOf(isSpectator === true)
      // An offer that still stands is told again.
      const position = { ...role, ...readIdentity(payload), ...readPosition(payload), ...noDrawOffers }
      return send(judgeMove(endMove(join(state, position)), payload), 'get_state')
    }
    case 'state_sync': {
      const role = typeof isSpectator === 'boolean' ? roleOf(isSpectator) : {}
      const position = { ...readIdentity(payload), ...readPosition(payload), ...readChat(payload) }
      return stay(judgeMove(endMove(join(state, { ...role, ...position })), payload))
    }
    case 'spectating': {
      // The default keeps the known game type, which an undefined one would otherwise overwrite.
      const { gameType = state.match.gameType } = readIdentity(payload)
      return stay(join(state, { ...roleOf(true), gameType, ...readView(payload) }))
    }
    case 'game_state':
      return onGameState(state, payload, now)
    case 'move_made':
    case 'game_move':
      // A move that was made settles open draw offers and clears earlier errors.
      return stay(endMove(withMatch(state, { ...readPosition(payload), ...noDrawOffers, ...noErrors })))
    case 'game_update': {
      const { gameType = state.match.gameType } = readIdentity(payload)
      // Treated as a move once the game type is taken over, which a plain move frame doesn't do.
      return onPayload(withMatch(state, { gameType }), 'move_made', payload, now)
    }
    case 'chat_message':
      // Single messages are appended in the order they arrive; state_sync replaces the whole list.
      return stay(withMatch(state, { chatMessages: [...state.match.chatMessages, readChatMessage(payload)] }))
    case 'spectator_joined':
    case 'spectator_left': {
      const { spectatorCount } = payload
      return typeof spectatorCount === 'number' ? stay(withMatch(state, { spectatorCount })) : stay(state)
    }
    case 'gift_received':
      return stay(withMatch(state, { lastGift: readGift(payload) }))
    case 'game_over':
    case 'game_ended':
      // Only the result is added, so the last view stays and the final position can remain on the
      // table.
      return stay(endMove(withMatch(state, { gameResult: readResult(payload) })))
    default:
      return stay(state)
  }
}
