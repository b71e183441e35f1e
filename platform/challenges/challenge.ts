import type { StartOptions } from '../games/rules'
import { type Account, centsText } from '../ledger'
import { shownName, type UserRecord } from '../user-record'
import type { ChallengeShares } from './challenge-settings'
import { termsOf } from './challenge-terms'

type ChallengeStatus = 'waiting' | 'active' | 'completed' | 'cancelled'
export type OpponentType = 'random' | 'friend' | 'zep9'
type Seat = string | null

/** One wager challenge. A running one has the match of the same id. */
export interface Challenge {
  id: string
  gameType: string
  status: ChallengeStatus
  visibility: 'public' | 'private'
  opponentType: OpponentType
  /** Each player's stake, in hundredths of its currency. */
  stake: number
  account: Extract<Account, 'dollars' | 'coins'>
  /** A friendly match costs its fee at the start and pays nothing. */
  isFriendly: boolean
  /** As staff had set them when it was made: what they set later holds for later matches. */
  shares: ChallengeShares
  /** Seconds on each player's clock: of the whole match in chess, of one turn in the other games. */
  timeLimit: number
  /** User ids; the creator has the first seat. */
  seats: Seat[]
  /** The friend whom the second seat waits for. */
  invited: string | null
  rules: Omit<StartOptions, 'random' | 'now'>
  createdAt: number
  /** Null until the match is over. */
  endedAt: number | null
  winnerId: string | null
  /** How it ended: a resignation pays only a part of the prize. */
  winReason?: string
  /** The final scores of the first two seats. */
  finalScores: [number, number]
  /** Viewers beside those who are in the room. */
  audience: number
  /** Moves made before anybody looked. */
  movesBefore: number
}

export const playersOf = ({ seats }: Pick<Challenge, 'seats'>): string[] => seats.filter((seat) => seat !== null)
export const isSeated = ({ seats }: Challenge, userId: string): boolean => userId !== '' && seats.includes(userId)

/** Whoever may see a challenge that isn't public. */
export const isInvolved = (challenge: Challenge, userId: string): boolean =>
  isSeated(challenge, userId) || (userId !== '' && challenge.invited === userId)

/** Of four seats the first and the third play together, as do the others. */
export function winningSeats({ seats }: Pick<Challenge, 'seats'>, winnerId: string): string[] {
  const seat = seats.indexOf(winnerId)
  const winners = seats.length === 4 ? [seats[seat], seats[(seat + 2) % 4]] : [seats[seat]]
  return winners.filter((winner) => typeof winner === 'string')
}

export function ratingOf({ gamesPlayed, gamesWon, gamesDrawn, currentWinStreak }: UserRecord) {
  const ranks = ['bronze', 'silver', 'gold', 'platinum', 'diamond']
  const rank = [20, 45, 75, 110].filter((wins) => gamesWon >= wins).length
  return {
    rank: ranks[rank],
    wins: gamesWon,
    losses: gamesPlayed - gamesWon - gamesDrawn,
    winRate: gamesPlayed === 0 ? 0 : Math.round((100 * gamesWon) / gamesPlayed),
    currentStreak: currentWinStreak,
  }
}

interface LiveFacts {
  scores: readonly [number, number]
  spectatorCount: number
  /** In hundredths. */
  supported: number
  userOf(id: string): UserRecord | undefined
}

/** A challenge as every list answers it. */
export function listedChallenge(challenge: Challenge, { scores, spectatorCount, supported, userOf }: LiveFacts) {
  const { id, gameType, status, visibility, opponentType, isFriendly, timeLimit, winnerId, winReason } = challenge
  const { seats, invited, account, stake, shares, createdAt } = challenge
  const people = seats.map((seat, index) => userOf(seat ?? (index === 1 ? (invited ?? '') : '')))
  const [first, second, third, fourth] = people
  return {
    id,
    gameType,
    status,
    visibility,
    opponentType,
    isFriendly,
    timeLimit,
    winnerId,
    winReason,
    betAmount: centsText(stake),
    currencyType: account === 'coins' ? 'project' : 'usd',
    requiredPlayers: seats.length,
    currentPlayers: playersOf(challenge).length,
    player1Id: first?.id ?? null,
    player2Id: second?.id ?? null,
    player3Id: third?.id ?? null,
    player4Id: fourth?.id ?? null,
    player1Name: shownName(first),
    player2Name: shownName(second),
    player3Name: shownName(third),
    player4Name: shownName(fourth),
    player1Rating: first ? ratingOf(first) : null,
    player2Rating: second ? ratingOf(second) : null,
    player1Score: scores[0],
    player2Score: scores[1],
    spectatorCount,
    totalBets: centsText(supported),
    createdAt: new Date(createdAt).toISOString(),
    ...shares,
    ...termsOf(challenge),
  }
}

/** A seated player, as the single read answers it. */
export function challengePlayer(user: UserRecord | undefined) {
  if (user === undefined) return null
  const { id, username, nickname, profilePicture, vipLevel } = user
  return { id, username, nickname, avatarUrl: profilePicture, vipLevel, rating: ratingOf(user) }
}
