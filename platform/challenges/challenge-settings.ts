import { refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'

/** The rules of challenges of one game. Percents are percents, money is in dollars, both as decimal text. */
export interface ChallengeSettings {
  id: string
  gameType: string
  isEnabled: boolean
  commissionPercent: string
  /** Of the stake of whoever cancels a waiting challenge. */
  withdrawPenaltyPercent: string
  minStake: string
  /** "0" means any. */
  maxStake: string
  allowSurrender: boolean
  /** Of what the winner gets otherwise. */
  surrenderWinnerPercent: string
  /** Of the own stake. */
  surrenderLoserRefundPercent: string
  minMovesBeforeSurrender: number
  allowDraw: boolean
  turnTimeoutSeconds: number
  reconnectGraceSeconds: number
  challengeExpiryMinutes: number
  maxConcurrentChallenges: number
  maxSpectators: number
  allowSpectators: boolean
}

/** By what the players of a match pay and are paid. */
export type ChallengeShares = Pick<
  ChallengeSettings,
  'commissionPercent' | 'withdrawPenaltyPercent' | 'surrenderWinnerPercent' | 'surrenderLoserRefundPercent'
>

export const sharesOf = ({
  commissionPercent,
  withdrawPenaltyPercent,
  surrenderWinnerPercent,
  surrenderLoserRefundPercent,
}: ChallengeShares): ChallengeShares => ({
  commissionPercent,
  withdrawPenaltyPercent,
  surrenderWinnerPercent,
  surrenderLoserRefundPercent,
})

export interface SupportSettings {
  id: string
  gameType: string
  isEnabled: boolean
  oddsMode: 'automatic' | 'manual'
  defaultOddsPlayer1: string
  defaultOddsPlayer2: string
  minSupportAmount: string
  maxSupportAmount: string
  houseFeePercent: string
  allowInstantMatch: boolean
  instantMatchOdds: string
  winRateWeight: number
  experienceWeight: number
  streakWeight: number
}

/** What a match against the platform's AI agent costs. */
interface SoloSettings {
  mode: 'competitive' | 'friendly_fixed_fee'
  fixedFee: string
}

export const gameTypes = ['chess', 'backgammon', 'domino', 'tarneeb', 'baloot', 'languageduel']

const defaultChallengeSettings = (gameType: string): ChallengeSettings => ({
  id: `cs-${gameType}`,
  gameType,
  isEnabled: true,
  commissionPercent: '5.00',
  withdrawPenaltyPercent: '0.00',
  minStake: '1.00',
  maxStake: '1000.00',
  allowSurrender: true,
  surrenderWinnerPercent: '70.00',
  surrenderLoserRefundPercent: '30.00',
  minMovesBeforeSurrender: 0,
  allowDraw: true,
  turnTimeoutSeconds: 120,
  reconnectGraceSeconds: 60,
  challengeExpiryMinutes: 30,
  maxConcurrentChallenges: 10,
  maxSpectators: 100,
  allowSpectators: true,
})

export const supportSettings = (gameType: string): SupportSettings => ({
  id: `ss-${gameType}`,
  gameType,
  isEnabled: true,
  oddsMode: 'automatic',
  defaultOddsPlayer1: '1.80',
  defaultOddsPlayer2: '2.00',
  minSupportAmount: '1.00',
  maxSupportAmount: '500.00',
  houseFeePercent: '5.00',
  allowInstantMatch: true,
  instantMatchOdds: '1.90',
  winRateWeight: 0.5,
  experienceWeight: 0.3,
  streakWeight: 0.2,
})

/** Everything that staff set about challenges. */
export const challengeSettingsOf = worldPart(() => {
  const solo: SoloSettings = { mode: 'competitive', fixedFee: '0.00' }
  return {
    games: new Map(gameTypes.map((gameType) => [gameType, defaultChallengeSettings(gameType)])),
    supports: new Map(gameTypes.map((gameType) => [gameType, supportSettings(gameType)])),
    solo,
  }
})

/** Created with what usually holds when somebody first asks for it. */
export function settingsFor(world: World, gameType: string): ChallengeSettings {
  const { games } = challengeSettingsOf(world)
  const known = games.get(gameType)
  if (known !== undefined) return known
  if (!gameTypes.includes(gameType)) refuse(400, 'There are no challenges in this game.')
  const created = defaultChallengeSettings(gameType)
  games.set(gameType, created)
  return created
}
