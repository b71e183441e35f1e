import { type Challenge, isCoinStake } from '@/challenges/challenge-records'
import type { GameTypeEntry } from '@/games/match/game-type-catalog'

/** Games whose matches have a board. */
const PLAYABLE = ['chess', 'domino', 'backgammon', 'tarneeb', 'baloot', 'languageduel']
const STEP = 10
/** How far from the chosen stake a table may lie. */
const TOLERANCE = 0.3

export const hasQuickMatch = (game: string) => PLAYABLE.includes(game)

interface StakeLimits {
  min: number
  max: number
}

export function stakeLimits({ minStake, maxStake }: Pick<GameTypeEntry, 'minStake' | 'maxStake'>): StakeLimits {
  const min = minStake || 10
  return { min, max: Math.max(min, maxStake || 500) }
}

export const heldWithin = ({ min, max }: StakeLimits, stake: number) => Math.min(Math.max(stake, min), max)

/** The slider moves in tens. Its ends are the limits rounded outwards, and `heldWithin` cuts a chosen end back to its limit. */
export const sliderRange = ({ min, max }: StakeLimits) => ({
  min: Math.floor(min / STEP) * STEP,
  max: Math.ceil(max / STEP) * STEP,
  step: STEP,
})

/** The stake that the dialog opens with: the game's lowest where the usual one is more than half of what a player has. */
export function firstStake(game: Pick<GameTypeEntry, 'minStake' | 'maxStake'>, stake: number, balance = Infinity): number {
  const limits = stakeLimits(game)
  const held = heldWithin(limits, stake)
  return balance < 2 * held ? limits.min : held
}

const cents = (amount: number) => Math.round(amount * 100)

/** What one press may cost: the least and the most. */
export function stakeSpan(stake: number): StakeLimits {
  return { min: cents(stake * (1 - TOLERANCE)) / 100, max: cents(stake * (1 + TOLERANCE)) / 100 }
}

export interface QuickMatchWish {
  game: string
  stake: number
  inCoins: boolean
}

/** The first open table near the chosen stake that the player can pay for. */
export function findTable(
  available: readonly Challenge[],
  userId: string | undefined,
  { game, stake, inCoins }: QuickMatchWish,
  balance = Infinity,
): Challenge | undefined {
  const { min, max } = stakeSpan(stake)
  return available.find(
    (challenge) =>
      challenge.gameType === game &&
      challenge.status === 'waiting' &&
      challenge.player1Id !== userId &&
      isCoinStake(challenge) === inCoins &&
      challenge.betAmount >= min &&
      challenge.betAmount <= Math.min(max, balance),
  )
}
