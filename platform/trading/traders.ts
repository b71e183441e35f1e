import { hasTradingPrivileges } from '../players/badges'
import type { World } from '../world'
import { worldPart } from '../world-part'

/** What trading knows of a player beyond the account. */
interface TraderRecord {
  rating: number
  /** Before the trades that the platform still lists. */
  completedTrades: number
  country: string
  /** Staff have checked the player's papers. */
  isIdVerified: boolean
  /** Rights that staff give and take. */
  canTrade: boolean
  canCreateOffers: boolean
  /** Trades without the checks that the rules ask for. */
  isFreeOfChecks: boolean
  /** In dollars, for each calendar month; null for none. */
  monthlyLimit: number | null
}

const newcomer: TraderRecord = {
  rating: 0,
  completedTrades: 0,
  country: '',
  isIdVerified: false,
  canTrade: true,
  canCreateOffers: true,
  isFreeOfChecks: false,
  monthlyLimit: 5000,
}

const seeds: Record<string, Partial<TraderRecord>> = {
  'u-101': { rating: 4.86, completedTrades: 37, country: 'Jordan', isIdVerified: true },
  'u-102': { rating: 4.7, completedTrades: 12, country: 'Egypt', isIdVerified: true },
  'u-201': { rating: 4.97, completedTrades: 1284, country: 'Egypt', isIdVerified: true },
  'u-202': { rating: 4.8, completedTrades: 356, country: 'Spain', isIdVerified: true },
  'u-203': { rating: 4.64, completedTrades: 89, country: 'Saudi Arabia', isIdVerified: true },
  'u-207': { rating: 4.91, completedTrades: 642, country: 'Egypt', isIdVerified: true },
}

const tradersOf = worldPart(() => new Map<string, TraderRecord>())

/** The live record: change its fields in place. */
export function traderOf(world: World, userId: string): TraderRecord {
  const traders = tradersOf(world)
  const known = traders.get(userId)
  if (known !== undefined) return known
  const trader = { ...newcomer, ...seeds[userId] }
  traders.set(userId, trader)
  return trader
}

/** What a player may do in trading: as staff have set it, or as a badge grants it. */
export function tradingRightsOf(world: World, userId: string): Pick<TraderRecord, 'canTrade' | 'canCreateOffers'> {
  const { canTrade, canCreateOffers } = traderOf(world, userId)
  const isPrivileged = hasTradingPrivileges(world, userId)
  return { canTrade: canTrade || isPrivileged, canCreateOffers: canCreateOffers || isPrivileged }
}
