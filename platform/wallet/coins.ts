/*
 * Turns dollars into project coins under limits that staff set. A conversion starts as pending:
 * convert checks the limits, holds the dollars in the ledger and stores the record;
 * decideConversion then either releases the hold and pays out coins, or gives the dollars back.
 * With automatic approval convert calls it itself, otherwise the record waits. The conversion id
 * ties together the record, the ledger hold and the staff alert.
 */
import { randomUUID } from 'node:crypto'
import { centsText, ledgerOf, toCents, wholeCents } from '../ledger'
import { refuse } from '../refusal'
import { endAlerts } from '../staff/alerts'
import type { World } from '../world'
import { worldPart } from '../world-part'

interface ConversionRecord {
  id: string
  userId: string
  status: 'pending' | 'completed' | 'rejected'
  /**
   * The full sum taken from the player; the fee is part of it and not added on top.
   */
  dollarCents: number
  /** Hundredths of a coin, after the fee. */
  coinCents: number
  /** Of the dollars. */
  feeCents: number
  createdAt: string
  /** The member of staff who decided it; nobody where it went by itself. */
  approverId?: string
}

export const coinsOf = worldPart((world) => ({
  /** As staff keep them: sums and rates are decimal texts. */
  settings: {
    isActive: true,
    currencyName: 'QD Coin',
    currencySymbol: 'j',
    exchangeRate: '10.00',
    approvalMode: 'automatic' as 'automatic' | 'manual',
    minConversionAmount: '1.00',
    maxConversionAmount: '1000.00',
    /** 0 for none, as for the largest conversion. */
    dailyConversionLimitPerUser: '5000.00',
    dailyConversionLimitPlatform: '100000.00',
    conversionCommissionRate: '0.02',
    useInGames: true,
    useInP2P: true,
    allowEarnedBalance: true,
  },
  /** Stakes and gifts are paid in coins only. */
  isOnlyForPlay: false,
  /** Newest first. */
  conversions: seeds.map(({ hoursAgo, ...seed }): ConversionRecord => ({
    ...seed,
    createdAt: new Date(world.clock.now() - hoursAgo * 3_600_000).toISOString(),
  })),
}))

/**
 * The sums follow the default settings: 1000 cents at rate 10 less 2% give 1000 × 10 × 0.98 = 9800
 * coin cents, with a fee of 20. Keep the newest first, as the list is built in this order.
 */
const seeds = [
  { id: 'cv-1', userId: 'u-101', status: 'completed' as const, dollarCents: 1000, coinCents: 9800, feeCents: 20, hoursAgo: 29 },
  {
    id: 'cv-2',
    userId: 'u-101',
    status: 'rejected' as const,
    dollarCents: 5000,
    coinCents: 49_000,
    feeCents: 100,
    hoursAgo: 120,
  },
]

export function conversionsOf(world: World, userId: string) {
  return coinsOf(world)
    .conversions.filter((conversion) => conversion.userId === userId)
    .map(conversionAnswer)
}

/**
 * What the player gets to see; the fee and the approver are left out.
 */
export function conversionAnswer({ id, status, dollarCents, coinCents, createdAt }: ConversionRecord) {
  return { id, status, baseCurrencyAmount: centsText(dollarCents), netAmount: centsText(coinCents), createdAt }
}

/** Every conversion of the last day that wasn't refused. */
export function convertedToday(world: World): ConversionRecord[] {
  // A sliding window of 24 hours, not a calendar day. Times from toISOString share one format in
  // UTC, so comparing them as text compares them as times. Pending conversions count too, so
  // waiting ones use up the limit.
  const since = new Date(world.clock.now() - 86_400_000).toISOString()
  return coinsOf(world).conversions.filter(({ createdAt, status }) => createdAt > since && status !== 'rejected')
}

/**
 * Counts dollars before the fee. With a limit of 5000.00 and $4900.00 used, another $100.00 still
 * fits and $100.01 is refused. A limit of 0 switches the check off.
 */
function requireRoom(cents: number, earlier: readonly ConversionRecord[], limit: string, name: string): void {
  const used = earlier.reduce((sum, { dollarCents }) => sum + dollarCents, 0)
  const most = toCents(Number(limit))
  if (most > 0 && used + cents > most) refuse(400, `${name} is $${limit}; $${centsText(used)} are used.`)
}

/** Takes the dollars at once; the coins come at once too, unless staff approve conversions by hand. */
export function convert(world: World, userId: string, dollarCents: number): ConversionRecord {
  const { settings, conversions } = coinsOf(world)
  if (!settings.isActive) refuse(403, 'The coin is not available now.')
  if (dollarCents < toCents(Number(settings.minConversionAmount)))
    refuse(400, `Convert at least $${settings.minConversionAmount}.`)
  const most = toCents(Number(settings.maxConversionAmount))
  if (most > 0 && dollarCents > most) refuse(400, `Convert $${settings.maxConversionAmount} at most.`)
  // Read before the new record is stored, or its own sum would count twice against the limits.
  const today = convertedToday(world)
  requireRoom(
    dollarCents,
    today.filter((each) => each.userId === userId),
    settings.dailyConversionLimitPerUser,
    'Your daily limit',
  )
  requireRoom(dollarCents, today, settings.dailyConversionLimitPlatform, 'The daily limit of the platform')
  // Dollar cents times the rate give hundredths of a coin directly, since both units have two
  // decimals. The commission is taken off here and stored separately in feeCents.
  const coins = dollarCents * Number(settings.exchangeRate) * (1 - Number(settings.conversionCommissionRate))
  const conversion: ConversionRecord = {
    id: randomUUID(),
    userId,
    status: 'pending',
    dollarCents,
    coinCents: wholeCents(coins),
    feeCents: Math.round(dollarCents * Number(settings.conversionCommissionRate)),
    createdAt: new Date(world.clock.now()).toISOString(),
  }
  // The hold comes before the record is stored, so if it throws, no conversion is left in the
  // list. Its reference is the id by which decideConversion later finds it.
  ledgerOf(world).hold(userId, dollarCents, { type: 'conversion', reference: conversion.id })
  conversions.unshift(conversion)
  // decideConversion searches the list, so the record has to be in it by now. It changes this same
  // object, which is why the returned conversion already says completed.
  if (settings.approvalMode === 'automatic') decideConversion(world, conversion.id, 'completed')
  return conversion
}

export function decideConversion(
  world: World,
  id: string,
  status: 'completed' | 'rejected',
  approverId?: string,
): ConversionRecord {
  const conversion = coinsOf(world).conversions.find((known) => known.id === id) ?? refuse(404, 'There is no such conversion.')
  // Guards against paying out the coins, or giving back the dollars, a second time.
  if (conversion.status !== 'pending') refuse(409, 'This conversion has been decided already.')
  const { userId, coinCents } = conversion
  const ledger = ledgerOf(world)
  if (status === 'completed') {
    ledger.release(id)
    ledger.move(userId, coinCents, { type: 'conversion', reference: id, account: 'coins' })
  } else {
    ledger.giveBack(id)
  }
  endAlerts(world, '/admin/currency', id)
  // Updates the record in the list itself and returns it. The approver stays undefined when no
  // member of staff is given.
  return Object.assign(conversion, { status, approverId })
}

export function decideOldestConversion(world: World, userId: string, status: 'completed' | 'rejected'): void {
  // The list runs from newest to oldest, so the last match is the oldest one waiting. If none
  // waits, nothing happens.
  const waiting = coinsOf(world).conversions.findLast((known) => known.userId === userId && known.status === 'pending')
  if (waiting !== undefined) decideConversion(world, waiting.id, status)
}

/**
 * Splits the coin balance into bought and earned. With 98.00 bought and 5.00 earned, spending 3.00
 * leaves 100.00: 98.00 purchased and 2.00 earned. Spending 10.00 leaves 93.00, all of it
 * purchased.
 */
export function coinWalletOf(world: World, userId: string) {
  const ledger = ledgerOf(world)
  const total = ledger.balanceOf(userId, 'coins')
  const bought = ledger
    .movementsOf(userId, 'coins')
    .filter(({ type }) => type === 'conversion')
    .reduce((sum, { cents }) => sum + cents, 0)
  // What was earned is spent first.
  const purchased = Math.min(total, bought)
  return { totalBalance: centsText(total), purchasedBalance: centsText(purchased), earnedBalance: centsText(total - purchased) }
}
