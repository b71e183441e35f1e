import type { Frame, RealtimeStatus } from '@/core/realtime/create-realtime-socket'
import { isErrorFrame } from '@/core/realtime/error-frames'
import { hasClocks, reportedClock, runningSeat } from '@/matches/room/match-clocks'
import {
  correctRole,
  join,
  type PlayerRoom,
  type RoomConnection,
  type RoomEffect,
  type RoomEvent,
  type RoomStep,
  stay,
} from '@/matches/room/player-room-state'
import { forgetOldGifts } from '@/matches/room/received-gifts'
import { hasForgotten, onFrame } from '@/matches/room/room-frames'
import { fade } from '@/matches/room/speech-bubbles'
import { noMarks } from '@/matches/room/stale-update-guard'
import { followAnswers, giveUp, type Sent } from '@/matches/room/unanswered'

const MOVE_PATIENCE = 3000
const ANSWER_PATIENCE = 8500
const ANSWERS = ['game_move', 'game_state_sync', 'dice_rolled', 'turn_ended', 'game_ended', 'gift_received', 'chat_message']
const LONGEST_WAIT = 10_000
const SESSION_TAKEN_OVER = 4001

/** The wait before the next connection; null where another window has taken over. */
export function roomRetryDelay(
  { isReplaced, isTokenRefused }: Pick<PlayerRoom, 'isReplaced' | 'isTokenRefused'>,
  failures: number,
  closeCode: number,
): number | null {
  if (isReplaced || closeCode === SESSION_TAKEN_OVER) return null
  return isTokenRefused ? LONGEST_WAIT : Math.min(1000 * 2 ** failures, LONGEST_WAIT)
}

const connections: Readonly<Record<RealtimeStatus, RoomConnection>> = {
  connecting: 'connecting',
  reconnecting: 'reconnecting',
  waiting: 'reconnecting',
  open: 'connected',
  closed: 'disconnected',
  failed: 'disconnected',
}

const notJoined = {
  isInStep: false,
  isAuthenticated: false,
  isJoinPending: false,
  role: null,
  rejoinAt: null,
  joinAt: null,
  // Nobody answers the move that was under way.
  moveLockedUntil: null,
  answerDueAt: null,
} as const

/** Remembers what was sent until the server's answer; without one in time the connection is replaced. */
const awaiting = (room: PlayerRoom, sent: Sent, now: number): PlayerRoom => ({
  ...room,
  unanswered: [...room.unanswered, sent],
  answerDueAt: now + ANSWER_PATIENCE,
})

function onMove(room: PlayerRoom, move: object, now: number): RoomStep {
  const isChessMove = room.session?.gameType === 'chess' && 'from' in move && 'to' in move
  if (isChessMove && room.moveLockedUntil !== null) return stay(room)
  const { challengeId } = room
  const moveLockedUntil = isChessMove ? now + MOVE_PATIENCE : room.moveLockedUntil
  const sent = { ...room, moveRefusal: null, isResyncing: false, moveLockedUntil }
  return stay(awaiting(sent, { type: 'move', totalMoves: totalMovesOf(room) }, now), { send: { type: 'game_move', challengeId, move } })
}

type PlayerRequest = Extract<RoomEvent, { type: 'move' | 'offer-draw' | 'answer-draw' | 'resign' }>

function onRequest(room: PlayerRoom, request: PlayerRequest, now: number): RoomStep {
  const { challengeId } = room
  if (room.connection !== 'connected' || room.role === null) return stay(room)
  if (room.role !== 'player') return stay(room, { tell: { type: 'players-only' } })
  switch (request.type) {
    case 'move':
      return onMove(room, request.move, now)
    case 'offer-draw':
      return stay({ ...room, drawOfferedBy: room.userId }, { send: { type: 'offer_draw', challengeId } })
    case 'answer-draw':
      return stay({ ...room, drawOfferedBy: null }, { send: { type: 'respond_draw', challengeId, accept: request.accept } })
    case 'resign':
      return stay(
        awaiting({ ...room, hasResigned: true }, { type: 'resign', totalMoves: totalMovesOf(room) }, now),
        { send: { type: 'game_resign', challengeId } },
      )
  }
}

/** When this player's own clock ends a chess match; null while it can't. */
function timeoutDue({ session, challenge, role, userId, clockedAt, isInStep }: PlayerRoom): number | null {
  const seat = runningSeat(session, challenge)
  if (seat === null || !isInStep || role !== 'player' || challenge?.gameType !== 'chess' || session?.currentTurn !== userId) return null
  return hasClocks(session, challenge) ? clockedAt + reportedClock(session, challenge, seat) * 1000 : null
}

const totalMovesOf = ({ session }: PlayerRoom) => session?.totalMoves ?? 0

const isAnswered = ({ answerDueAt }: PlayerRoom, { type }: Frame) =>
  answerDueAt !== null && (isErrorFrame(type) || ANSWERS.includes(type))

const isDue = (time: number | null, now: number): time is number => time !== null && time <= now

function doWhatIsDue(room: PlayerRoom, now: number): RoomStep {
  const effects: RoomEffect[] = []
  let next: PlayerRoom = { ...room, bubbles: fade(room.bubbles, now), gifts: forgetOldGifts(room.gifts, now) }
  if (isDue(next.moveLockedUntil, now)) next = { ...next, moveLockedUntil: null }
  if (isDue(next.answerDueAt, now)) return stay({ ...next, answerDueAt: null }, 'drop')
  if (isDue(next.joinAt, now)) {
    const step = join({ ...next, lastCorrectionAt: now }, now)
    next = step.room
    effects.push(...step.effects)
  } else if (isDue(next.rejoinAt, now)) {
    next = { ...next, rejoinAt: null }
    if (next.role === null && next.isAuthenticated) {
      effects.push({ send: { type: 'join_challenge_game', challengeId: next.challengeId } })
    }
  }
  if (next.leaving && isDue(next.leaving.at, now)) {
    effects.push({ leave: next.leaving.path })
    next = { ...next, leaving: null }
  }
  return { room: next, effects }
}

/** Resigns once when the player's clock is at zero. If the server then shows time left, it resigns again after that time. */
function resignAtZero({ room, effects }: RoomStep, now: number): RoomStep {
  const isOver = isDue(timeoutDue(room), now)
  if (isOver === room.isTimeoutSent) return { room, effects }
  const send = { type: 'game_resign', challengeId: room.challengeId, reason: 'timeout' }
  return { room: { ...room, isTimeoutSent: isOver }, effects: isOver ? [...effects, { send }] : effects }
}

function withLost({ room, effects }: RoomStep, sent: readonly Sent[], isCertain: boolean): RoomStep {
  return sent.length === 0 ? { room, effects } : { room, effects: [...effects, { tell: { type: 'lost', sent, isCertain } }] }
}

function hear(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  const { unanswered: sent, userId } = room
  const { open: unanswered, lost } = hasForgotten(room, frame) ? giveUp(sent) : followAnswers(sent, frame, userId)
  const answerDueAt = isAnswered(room, frame) ? null : room.answerDueAt
  return withLost(onFrame({ ...room, unanswered, answerDueAt }, frame, now), lost, true)
}

function onLine(room: PlayerRoom, { message, quickMessageKey }: Extract<RoomEvent, { type: 'say' }>, now: number): RoomStep {
  if (room.connection !== 'connected') return stay(room)
  const { challengeId } = room
  const isQuickMessage = quickMessageKey !== undefined
  return stay(awaiting(room, { type: 'line', text: message, isTyped: !isQuickMessage }, now), {
    send: { type: 'challenge_chat', challengeId, message, isQuickMessage, quickMessageKey },
  })
}

function react(room: PlayerRoom, event: RoomEvent, now: number): RoomStep {
  switch (event.type) {
    case 'challenge':
      return correctRole({ ...room, challenge: event.challenge }, now)
    case 'connection': {
      const { open: unanswered, lost } = giveUp(room.unanswered)
      const next = { ...room, ...notJoined, unanswered, connection: connections[event.status] }
      // The player has left the page: nobody reads what was lost.
      return event.status === 'closed' ? stay(next) : withLost(stay(next), lost, false)
    }
    case 'opened': {
      const fresh = {
        isReplaced: false,
        isTokenRefused: false,
        hasCorrectedRole: false,
        marks: noMarks,
        lastCorrectionAt: -Infinity,
      }
      // The player has taken the match back from another window: this one no longer leaves for the list.
      return stay({ ...room, ...fresh, leaving: null, hasToken: event.hasToken, isJoinPending: true })
    }
    case 'frame':
      return hear(room, event.frame, now)
    case 'gift-sent':
      return stay(awaiting(room, { type: 'gift' }, now))
    case 'say':
      return onLine(room, event, now)
    case 'unreadable':
      return stay(room, { tell: { type: 'unreadable' } })
    case 'change':
      return stay({ ...room, ...event.room })
    case 'time':
      return doWhatIsDue(room, now)
    default:
      return onRequest(room, event, now)
  }
}

/** The player's side of a challenge room, without socket, clock or words. */
export function stepPlayerRoom(room: PlayerRoom, event: RoomEvent, now: number): RoomStep {
  return resignAtZero(react(room, event, now), now)
}

/** When the next `time` event is needed. */
export function nextDue(room: PlayerRoom): number | null {
  const times = [
    room.rejoinAt,
    room.joinAt,
    room.moveLockedUntil,
    room.answerDueAt,
    room.leaving?.at ?? null,
    room.isTimeoutSent ? null : timeoutDue(room),
    ...Object.values(room.bubbles).map(({ endsAt }) => endsAt),
    ...room.gifts.live.map(({ endsAt }) => endsAt),
  ].filter((time) => time !== null)
  return times.length > 0 ? Math.min(...times) : null
}
