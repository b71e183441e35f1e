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
  /** False for spectators, and until the room has assigned the player's role. */
  canAct: boolean
  isPlaying: boolean
  /** False until this connection has brought a position: the old one may be out of date. */
  isMyTurn: boolean
  myColor: 'white' | 'black'
  seats: readonly ChallengeSeat[]
  /** Null until the match has ended. */
  outcome: ChallengeOutcome | null
}

/** The server may have closed the room of an old match: the challenge still tells how it ended. */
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

/** Whether the players stand in bars above and below the board; in the other games each has a card. */
export const hasPlayerBars = (gameType: string) => !['domino', 'tarneeb', 'baloot'].includes(gameType)

/** Milliseconds of a date-time text; undefined for none. */
function timeOf(text: string | undefined): number | undefined {
  const time = text === undefined ? NaN : Date.parse(text)
  return Number.isFinite(time) ? time : undefined
}

/** Later than any match, so that no time of the turn has passed. */
const NOT_YET = Number.MAX_SAFE_INTEGER

export function turnStartedAt(session: ChallengeGameSession | null): number | undefined {
  if (session?.clocksStand) return NOT_YET
  return timeOf(session?.lastMoveAt ?? session?.updatedAt ?? session?.createdAt)
}
