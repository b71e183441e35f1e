import type { Frame } from '@/core/realtime/create-realtime-socket'
import { extractError, isErrorFrame } from '@/core/realtime/error-frames'
import { readNumber, readText } from '@/core/records/read-values'
import type { GameView } from '@/games/match/match-records'
import { validateGameView } from '@/games/match/validate-game-view'
import { followAbsence } from '@/matches/room/absence'
import { followActivity, noActivity } from '@/matches/room/domino-activity'
import { settleClock } from '@/matches/room/match-clocks'
import { challengeOutcome } from '@/matches/room/match-result'
import { hearLine } from '@/matches/room/match-talk'
import {
  correctRole,
  isDomino,
  join,
  joinAgain,
  type MoveSound,
  type PlayerRoom,
  type RoomRefusal,
  type RoomStep,
  seatIdsOf,
  stay,
} from '@/matches/room/player-room-state'
import { receiveGift } from '@/matches/room/received-gifts'
import { emptySession, readGiftEvent, readMatchEnd, readSession } from '@/matches/room/room-records'
import { staleUpdateGuard } from '@/matches/room/stale-update-guard'

/** With these codes the server asks the player to join again. */
export const REJOIN_CODES = ['auth_required', 'rejoin_required', 'room_not_ready']
const LOGIN_AFTER = 500
const CHALLENGES_AFTER = 2000

function refuseLogin(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  const told = { tell: { type: 'login-refused', message: readText(frame.error) ?? '' } } as const
  const out: PlayerRoom = { ...room, isAuthenticated: false, isJoinPending: true, role: null }
  if (room.hasToken) return stay({ ...out, isTokenRefused: true }, told, 'drop')
  return stay({ ...out, connection: 'disconnected', leaving: { path: '/login', at: now + LOGIN_AFTER } }, told)
}

/** Null for a refusal without a word. */
export function readRefusal(frame: Frame): RoomRefusal | null {
  const { message, code } = extractError(frame)
  if (message === '') return null
  return {
    message,
    code,
    errorKey: readText(frame.errorKey),
    requiredProjectAmount: readNumber(frame.requiredProjectAmount),
    giftPrice: readNumber(frame.giftPrice),
    shortfallProjectAmount: readNumber(frame.shortfallProjectAmount),
  }
}

function onRefusal(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  const refusal = readRefusal(frame)
  const unlocked = { ...room, moveLockedUntil: null }
  if (refusal === null) return stay(unlocked)
  const told = { tell: { type: 'refused', refusal } } as const
  const refused = isDomino(room) ? { ...unlocked, moveRefusal: refusal } : unlocked
  if (frame.requiresSync !== true) return stay(refused, told)
  const step = join({ ...refused, isResyncing: isDomino(room) }, now)
  return { ...step, effects: [told, ...step.effects] }
}

/** Brings the clocks up to date before a frame is read, since it may carry none. */
function clocked(room: PlayerRoom, now: number): PlayerRoom {
  const session = room.session && settleClock(room.session, room.challenge, now - room.clockedAt)
  return { ...room, session, clockedAt: now }
}

function withView(room: PlayerRoom, view: GameView | null, now: number): PlayerRoom {
  if (view === null) return room
  const activity = isDomino(room) ? followActivity(room.activity, view, room.session?.totalMoves, now) : room.activity
  return { ...room, view, activity }
}

/** Clears the chat at the end of the match. */
const quietAtEnd = (room: PlayerRoom, before: PlayerRoom): PlayerRoom =>
  room.session?.status === 'finished' && before.session?.status !== 'finished' ? { ...room, chat: [], bubbles: {} } : room

function onPosition(room: PlayerRoom, frame: Frame, now: number): PlayerRoom {
  const { isFresh, marks } = staleUpdateGuard.position(room.marks, frame)
  if (!isFresh) return { ...room, marks }
  const before = clocked(room, now)
  const held = before.session
  const told = readSession(frame.session)
  const { player1TimeRemaining, player2TimeRemaining } = held ?? {}
  const base = frame.type === 'game_move' && held ? held : { ...emptySession, player1TimeRemaining, player2TimeRemaining }
  const session = told ? { ...base, ...told } : held
  const isMoveAnswered = told !== null && frame.type === 'game_move'
  const settled: PlayerRoom = {
    ...before,
    marks,
    session,
    isInStep: true,
    isResyncing: false,
    moveRefusal: null,
    moveLockedUntil: isMoveAnswered ? null : room.moveLockedUntil,
  }
  return quietAtEnd(withView(settled, validateGameView(frame.view), now), room)
}

function moveSound({ session, challenge }: PlayerRoom, view: GameView | null): MoveSound {
  const game = session?.gameType || challenge?.gameType
  if (game === 'backgammon') return 'diceRoll'
  if (game !== 'chess') return 'cardPlay'
  if (view?.lastMoveCapture) return 'capture'
  return view?.inCheck ? 'check' : 'move'
}

function onEnd(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  const end = readMatchEnd(frame)
  const { winnerId, reason: winReason, isDraw: saidDraw } = end
  const before = clocked(room, now)
  const { challengeId, challenge, userId } = room
  const made = { ...emptySession, challengeId, gameType: challenge?.gameType ?? 'chess', totalMoves: room.marks.totalMoves }
  const clocks = { player1TimeRemaining: 0, player2TimeRemaining: 0 }
  const session = { ...(before.session ?? { ...made, ...clocks }), status: 'finished', winnerId, winReason }
  const ended = { ...before, session, end, saidDraw, isResyncing: false, moveLockedUntil: null, drawOfferedBy: null }
  const outcome = challengeOutcome({ session, isSpectator: false, saidDraw, userId, seatIds: seatIdsOf(room) })
  const play = outcome === 'won' ? 'gameWin' : outcome === 'draw' ? 'draw' : 'gameLose'
  return stay(quietAtEnd(ended, room), { play })
}

/** For frames that `staleUpdateGuard` has let through. */
function onNumbered(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  switch (frame.type) {
    case 'dice_rolled':
    case 'turn_ended':
      return stay(withView(clocked(room, now), validateGameView(frame.view), now))
    case 'draw_offered': {
      const drawOfferedBy = readText(frame.offeredBy) || null
      return stay({ ...room, drawOfferedBy }, { play: 'draw' }, { tell: { type: 'draw-offered' } })
    }
    case 'draw_declined':
      return stay({ ...room, drawOfferedBy: null }, { tell: { type: 'draw-declined' } })
    default:
      return onEnd(room, frame, now)
  }
}

function onChat(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  const talk = hearLine(room, frame.message, now)
  return stay(talk ? { ...room, ...talk } : room)
}

function onGift(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  const event = readGiftEvent(frame.gift)
  if (event === null) return stay(room)
  const gifts = receiveGift(room.gifts, event, now)
  const gift = gifts.live.at(-1) ?? null
  if (gift === null) return stay(room)
  return stay({ ...room, gifts, giftOnShow: gift }, { tell: { type: 'gift', gift } })
}

function onRole(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  const role = frame.role === 'player' || frame.role === 'spectator' ? frame.role : null
  const assigned: PlayerRoom = { ...room, role, ...(role && { rejoinAt: null, joinAt: null }) }
  const step = correctRole(assigned, now)
  if (step.room.role !== role || role === null) return step
  return stay({ ...assigned, activity: noActivity, end: null })
}

/** The server has lost the room or isn't ready: what was sent to it is lost. */
export const hasForgotten = ({ isAuthenticated }: PlayerRoom, frame: Frame) =>
  frame.type === 'challenge_error' && isAuthenticated && REJOIN_CODES.includes(extractError(frame).code ?? '')

/** What a frame of the server makes of the room. */
export function onFrame(room: PlayerRoom, frame: Frame, now: number): RoomStep {
  const { type } = frame
  if (type === 'auth_success') {
    const known = { ...room, isAuthenticated: true }
    return room.isJoinPending ? join(known, now) : stay(known)
  }
  if (type === 'auth_error') return refuseLogin(room, frame, now)
  if (hasForgotten(room, frame)) return joinAgain(room, now)
  if (isErrorFrame(type)) return onRefusal(room, frame, now)

  const absence = followAbsence(room.absence, frame, now)
  if (absence !== room.absence) return stay({ ...room, absence })
  switch (type) {
    case 'role_assigned':
      return onRole(room, frame, now)
    case 'joined_challenge_game':
      return stay({ ...room, isResyncing: false, activity: noActivity, end: null })
    case 'game_state_sync':
      return stay(onPosition(room, frame, now))
    case 'game_move':
      return stay(onPosition(room, frame, now), { play: moveSound(room, validateGameView(frame.view)) })
    case 'dice_rolled':
    case 'turn_ended':
    case 'draw_offered':
    case 'draw_declined':
    case 'game_ended': {
      const { isFresh, marks } = staleUpdateGuard.sequence(room.marks, frame.seq)
      const seen = { ...room, marks, absence: type === 'game_ended' ? null : room.absence }
      return isFresh ? onNumbered(seen, frame, now) : stay(seen)
    }
    case 'chat_message':
      return onChat(room, frame, now)
    case 'gift_received':
      return onGift(room, frame, now)
    case 'spectator_count': {
      const spectatorCount = readNumber(frame.count) ?? 0
      return stay(room.session ? { ...room, session: { ...room.session, spectatorCount } } : room)
    }
    case 'session_replaced': {
      // The match is over: its result may stand in both windows.
      if (room.session?.status === 'finished' || room.challenge?.status === 'completed') return stay({ ...room, isReplaced: true })
      const leaving = { path: '/challenges', at: now + CHALLENGES_AFTER }
      return stay({ ...room, isReplaced: true, leaving }, { tell: { type: 'replaced' } })
    }
    default:
      return stay(room)
  }
}
