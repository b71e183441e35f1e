import {
  type Challenge,
  challengeSeats,
  type ChallengeSeat,
  isChallengeParticipant,
} from '@/challenges/challenge-records'
import { type ChallengeOutcome, challengeOutcome } from '@/matches/room/match-result'
import type { PlayerRoom } from '@/matches/room/player-room-state'
import { type ChallengeGameSession, emptySession } from '@/matches/room/room-records'

/** A challenge and its room, as one player sees them. */
export interface PlayScene {
  challenge: Challenge
  room: PlayerRoom
  session: ChallengeGameSession | null
  userId: string
  isSpectator: boolean
  /** Only then does anything leave the table. */
  canAct: boolean
  isPlaying: boolean
  /** Only by a position of this connection: the last one's may have been played on. */
  isMyTurn: boolean
  myColor: 'white' | 'black'
  seats: readonly ChallengeSeat[]
  /** Null until the match has ended. */
  outcome: ChallengeOutcome | null
}

/** The room of a match that ended long ago may be gone: the challenge still knows its end. */
function sessionOf(challenge: Challenge, { session }: PlayerRoom): ChallengeGameSession | null {
  if (session !== null || challenge.status !== 'completed') return session
  const { id: challengeId, gameType, winnerId } = challenge
  return { ...emptySession, challengeId, gameType, winnerId, status: 'finished' }
}

export function playScene(challenge: Challenge, room: PlayerRoom): PlayScene {
  const { userId, role, view, saidDraw } = room
  const session = sessionOf(challenge, room)
  const seats = challengeSeats(challenge)
  const isSpectator = role === 'spectator' || (role === null && !isChallengeParticipant(challenge, userId))
  const canAct = role === 'player'
  const isFinished = session?.status === 'finished'
  const seatIds = seats.map(({ id }) => id)
  return {
    challenge,
    room,
    session,
    userId,
    isSpectator,
    canAct,
    isPlaying: session?.status === 'playing',
    isMyTurn: canAct && room.isInStep && (typeof view?.isMyTurn === 'boolean' ? view.isMyTurn : session?.currentTurn === userId),
    myColor: challenge.player1Id === userId ? 'white' : 'black',
    seats,
    outcome: isFinished ? challengeOutcome({ session, isSpectator, saidDraw, userId, seatIds }) : null,
  }
}

/** Undefined while it is nobody's turn. */
export const moverOf = ({ seats, session }: PlayScene) => seats.find(({ id }) => id === session?.currentTurn)

/** Games in which two players face each other over a board with bars; the others have a card for each participant. */
export const hasPlayerBars = (gameType: string) => !['domino', 'tarneeb', 'baloot'].includes(gameType)

/** Milliseconds of a date-time text; undefined for none. */
function timeOf(text: string | undefined): number | undefined {
  const time = text === undefined ? NaN : Date.parse(text)
  return Number.isFinite(time) ? time : undefined
}

/** Later than any match: a turn that hasn't begun keeps its whole time. */
const NOT_YET = Number.MAX_SAFE_INTEGER

export function turnStartedAt(session: ChallengeGameSession | null): number | undefined {
  if (session?.clocksStand) return NOT_YET
  return timeOf(session?.lastMoveAt ?? session?.updatedAt ?? session?.createdAt)
}
