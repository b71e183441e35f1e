/*
 * Keeps the trading preferences and the trading name of each user, one record per user and world.
 * A record is made on first request from defaults and seeds and then shared, so callers see each
 * other's changes. Name lookups go through the same records, which means that asking for a name
 * can create one.
 */
import { worldPart } from '../world-part'
import type { World } from '../world'

interface TraderSettings {
  p2pUsername: string
  /** Until the one change of the name is spent. */
  canChangeP2PUsername: boolean
  autoReplyEnabled: boolean
  autoReplyMessage: string
  tradeLimits: { minBuy: number; maxBuy: number; minSell: number; maxSell: number }
  preferredCurrencies: string[]
  notifyOnTrade: boolean
  notifyOnDispute: boolean
  notifyOnMessage: boolean
}

const seeds: Record<string, Partial<TraderSettings>> = {
  'u-101': {
    autoReplyEnabled: true,
    autoReplyMessage: 'Hello! I answer within five minutes between 10 and 23 o’clock.',
    preferredCurrencies: ['USD', 'EGP'],
  },
  'u-201': { p2pUsername: 'huda_exchange', canChangeP2PUsername: false },
}

export const isTraderName = (name: string): boolean => /^[a-z0-9_]{4,24}$/.test(name)

/** Until traders choose one, they trade under the name of their account, if nobody else does. */
function firstName(world: World, userId: string): string {
  const username = world.users.get(userId)?.username ?? ''
  // Looks only at records that exist already; the user's own is not stored yet at this point.
  const isFree = [...allSettings(world).values()].every(({ p2pUsername }) => p2pUsername !== username)
  // The fallback keeps the digits of the id and fills up with ones: u-101 becomes trader_1101.
  return isTraderName(username) && isFree ? username : `trader_${userId.replace(/\D/g, '').padStart(4, '1')}`
}

const allSettings = worldPart(() => new Map<string, TraderSettings>())

/** The live record: change its fields in place. */
export function traderSettingsOf(world: World, userId: string): TraderSettings {
  const settings = allSettings(world)
  const known = settings.get(userId)
  if (known !== undefined) return known
  // The seeds are spread last and win over the defaults, so u-201 starts as huda_exchange with the
  // change of name spent.
  const added = {
    p2pUsername: firstName(world, userId),
    canChangeP2PUsername: true,
    autoReplyEnabled: false,
    autoReplyMessage: '',
    tradeLimits: { minBuy: 10, maxBuy: 1000, minSell: 10, maxSell: 1000 },
    preferredCurrencies: ['USD'],
    notifyOnTrade: true,
    notifyOnDispute: true,
    notifyOnMessage: true,
    ...seeds[userId],
  }
  settings.set(userId, added)
  return added
}

/** Stands in offers, trades and disputes. */
export const traderName = (world: World, userId: string): string =>
  world.users.has(userId) ? traderSettingsOf(world, userId).p2pUsername : ''

/**
 * Goes through all users rather than the stored records, so that a name nobody has loaded yet
 * counts as well. The user's own name is no conflict.
 */
export const isNameTaken = (world: World, name: string, userId: string): boolean =>
  [...world.users.keys()].some((id) => id !== userId && traderSettingsOf(world, id).p2pUsername === name)
