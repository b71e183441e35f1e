import type { Challenge } from '@/challenges/challenge-records'
import { challengeSeats } from '@/challenges/challenge-records'
import type { Frame, RealtimeStatus } from '@/core/realtime/create-realtime-socket'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import type { GameView } from '@/games/match/match-records'
import type { AbsenceNotice } from '@/matches/room/absence'
import { type DominoActivity, noActivity } from '@/matches/room/domino-activity'
import { noGifts, type ReceivedGift, type ReceivedGifts } from '@/matches/room/received-gifts'
import type { ChallengeGameSession, MatchEnd } from '@/matches/room/room-records'
import type { SpeechBubbles } from '@/matches/room/speech-bubbles'
import { noMarks, type UpdateMarks } from '@/matches/room/stale-update-guard'
import type { Sent } from '@/matches/room/unanswered'

export type RoomConnection = 'connecting' | 'connected' | 'reconnecting' | 'disconnected'
type RoomRole = 'player' | 'spectator' | null

/** A refusal as the server sent it; the screen finds the words. */
export interface RoomRefusal {
  message: string
  code: string | null
  errorKey?: string
  requiredProjectAmount?: number
  giftPrice?: number
  shortfallProjectAmount?: number
}

export interface PlayerRoom {
  challengeId: string
  userId: string
  /** Null until it is read. */
  challenge: Challenge | null
  connection: RoomConnection
  /** Null after each lost connection, until the server assigns it anew: nothing can be played then. */
  role: RoomRole
  session: ChallengeGameSession | null
  view: GameView | null
  /** When the session's clocks were right; milliseconds. */
  clockedAt: number
  /** This connection has brought a position. Until then view and clocks are those of the last connection. */
  isInStep: boolean
  drawOfferedBy: string | null
  absence: AbsenceNotice | null
  /** From the last "game_ended" frame. */
  end: MatchEnd | null
  saidDraw: boolean
  chat: readonly GameChatMessage[]
  bubbles: SpeechBubbles
  gifts: ReceivedGifts
  giftOnShow: ReceivedGift | null
  activity: DominoActivity
  moveRefusal: RoomRefusal | null
  /** A move was refused, and the newest position is on its way. */
  isResyncing: boolean

  hasToken: boolean
  isAuthenticated: boolean
  isTokenRefused: boolean
  /** Another window of this player has taken over. */
  isReplaced: boolean
  isJoinPending: boolean
  hasCorrectedRole: boolean
  lastCorrectionAt: number
  marks: UpdateMarks
  isTimeoutSent: boolean
  hasResigned: boolean
  /** The oldest first. */
  unanswered: readonly Sent[]
  linesHeard: number
  /** Milliseconds since the epoch at which something is to be done. */
  rejoinAt: number | null
  joinAt: number | null
  moveLockedUntil: number | null
  /** Without an answer until then the connection is replaced. */
  answerDueAt: number | null
  leaving: { path: string; at: number } | null
}

export function startOfRoom(challengeId: string, userId: string): PlayerRoom {
  return {
    challengeId,
    userId,
    challenge: null,
    connection: 'connecting',
    role: null,
    session: null,
    view: null,
    clockedAt: 0,
    isInStep: false,
    drawOfferedBy: null,
    absence: null,
    end: null,
    saidDraw: false,
    chat: [],
    bubbles: {},
    gifts: noGifts,
    giftOnShow: null,
    activity: noActivity,
    moveRefusal: null,
    isResyncing: false,
    hasToken: false,
    isAuthenticated: false,
    isTokenRefused: false,
    isReplaced: false,
    isJoinPending: false,
    hasCorrectedRole: false,
    lastCorrectionAt: -Infinity,
    marks: noMarks,
    isTimeoutSent: false,
    hasResigned: false,
    unanswered: [],
    linesHeard: 0,
    rejoinAt: null,
    joinAt: null,
    moveLockedUntil: null,
    answerDueAt: null,
    leaving: null,
  }
}

export type MoveSound = 'move' | 'capture' | 'check' | 'diceRoll' | 'cardPlay'
export type RoomSound = MoveSound | 'draw' | 'gameWin' | 'gameLose'

/** What the screen tells once, mostly in a toast. */
export type RoomNews =
  | { type: 'refused'; refusal: RoomRefusal }
  | { type: 'unreadable' }
  | { type: 'login-refused'; message: string }
  | { type: 'players-only' }
  | { type: 'draw-offered' }
  | { type: 'draw-declined' }
  | { type: 'gift'; gift: ReceivedGift }
  /** Not certain after a lost connection: a gift may have arrived. */
  | { type: 'lost'; sent: readonly Sent[]; isCertain: boolean }
  | { type: 'replaced' }

export type RoomEffect = { send: object } | { tell: RoomNews } | { play: RoomSound } | { leave: string } | 'drop'

export type RoomEvent =
  | { type: 'challenge'; challenge: Challenge }
  | { type: 'connection'; status: RealtimeStatus }
  /** Connected; the sign-in is on its way. */
  | { type: 'opened'; hasToken: boolean }
  | { type: 'frame'; frame: Frame }
  | { type: 'unreadable' }
  | { type: 'move'; move: object }
  | { type: 'offer-draw' }
  | { type: 'answer-draw'; accept: boolean }
  | { type: 'resign' }
  | { type: 'gift-sent' }
  | { type: 'say'; message: string; quickMessageKey?: string | undefined }
  | { type: 'change'; room: Pick<Partial<PlayerRoom>, 'absence' | 'giftOnShow'> }
  /** The alarm of `nextDue` has rung. */
  | { type: 'time' }

export interface RoomStep {
  room: PlayerRoom
  effects: RoomEffect[]
}

export const stay = (room: PlayerRoom, ...effects: RoomEffect[]): RoomStep => ({ room, effects })

export const seatIdsOf = ({ challenge }: PlayerRoom) => (challenge ? challengeSeats(challenge).map(({ id }) => id) : [])
const isSeated = (room: PlayerRoom) => seatIdsOf(room).includes(room.userId)
export const isDomino = ({ challenge, session }: PlayerRoom) => (challenge?.gameType ?? session?.gameType) === 'domino'

export const JOIN_PATIENCE = 2500

export function join(room: PlayerRoom, now: number): RoomStep {
  const joining = { isJoinPending: false, joinAt: null, rejoinAt: now + JOIN_PATIENCE, drawOfferedBy: null }
  return stay({ ...room, ...joining }, { send: { type: 'join_challenge_game', challengeId: room.challengeId } })
}

/** Joins at once, then every few seconds while the server isn't ready. */
export function joinAgain(room: PlayerRoom, now: number): RoomStep {
  const next = room.lastCorrectionAt + JOIN_PATIENCE
  return now >= next ? join({ ...room, lastCorrectionAt: now }, now) : stay({ ...room, joinAt: next })
}

/** The server calls a seated player a spectator: they may play on, and join once more in each connection. */
export function correctRole(room: PlayerRoom, now: number): RoomStep {
  if (room.role !== 'spectator' || !isSeated(room)) return stay(room)
  const corrected: PlayerRoom = { ...room, role: 'player', hasCorrectedRole: true }
  return room.hasCorrectedRole ? stay(corrected) : join(corrected, now)
}
