import { randomUUID } from 'node:crypto'
import { isoTime } from '../clock'
import { centsText, ledgerOf } from '../ledger'
import { uploadsOf } from '../uploads/uploads'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { seededStatement } from './seed-evidence'
import { seedOffers, seedTrades } from './seeds'

// Amounts and totals are whole hundredths of their currency.

export interface OfferRecord {
  id: string
  userId: string
  /** The maker's side. */
  type: 'buy' | 'sell'
  /** What is left of it. */
  amount: number
  currency: string
  price: number
  fiatCurrency: string
  minLimit: number
  maxLimit: number
  paymentMethods: string[]
  /** Which of the maker's own accounts these are: two can be of one method. */
  accountIds?: string[]
  /** In minutes. */
  paymentTimeLimit: number
  country: string
  terms: string
  autoReply: string
  status: 'active' | 'inactive' | 'completed' | 'cancelled'
  createdAt: string
}

export interface TradeRecord {
  id: string
  offerId: string
  buyerId: string
  sellerId: string
  status: 'pending' | 'paid' | 'confirmed' | 'completed' | 'cancelled' | 'disputed'
  amount: number
  currency: string
  total: number
  fiatCurrency: string
  paymentMethod: string
  paymentReference?: string
  /** Until when the buyer can pay. */
  expiresAt?: string
  createdAt: string
  /** Of completed and cancelled ones. */
  endedAt?: string
  messages: TradeMessage[]
  logs: TradeLog[]
}

export interface TradeMessage {
  id: string
  /** Absent for the platform's own messages. */
  senderId?: string
  message: string
  attachmentUrl?: string
  attachmentType?: string
  createdAt: string
}

export interface TradeLog {
  id: string
  action: string
  description: string
  descriptionAr: string
  /** Who did it; absent for the platform itself. */
  username?: string
  createdAt: string
}

export interface DisputeRecord {
  id: string
  tradeId: string
  initiatorId: string
  respondentId: string
  reason: string
  description: string
  status: 'open' | 'investigating' | 'resolved' | 'closed'
  stage: 'peer_negotiation' | 'support_review' | 'resolved'
  resolution?: string
  /** Who got the escrow. */
  winnerId?: string
  /** What the trade goes back to when the dispute is closed. */
  statusBefore?: TradeRecord['status']
  evidence: EvidenceRecord[]
  createdAt: string
}

export interface EvidenceRecord {
  id: string
  uploaderId: string
  fileName: string
  fileUrl: string
  fileType: string
  fileSize: number
  description: string
  evidenceType: string
  isVerified: boolean
  verifiedAt?: string
  verifiedByName?: string
  createdAt: string
}

/** Everything that is traded, by id. */
export const tradingOf = worldPart((world) => {
  const now = world.clock.now()
  const { trades, disputes } = seedTrades(now)
  uploadsOf(world).set('account-statement', seededStatement)
  for (const trade of trades.filter(({ status }) => status === 'disputed')) {
    const escrow = dollarsFor(world, trade.amount, trade.currency)
    const ledger = ledgerOf(world)
    ledger.move(trade.sellerId, escrow, { type: 'deposit', reference: 'before-trading' })
    ledger.hold(trade.sellerId, escrow, { type: 'sale', reference: trade.id })
  }
  const byId = <Entry extends { id: string }>(entries: Entry[]) => new Map(entries.map((entry) => [entry.id, entry]))
  return {
    offers: byId(seedOffers(now)),
    trades: byId(trades),
    disputes: byId(disputes),
    /** How long somebody can't sell what they have just bought. */
    freezeHours: 24,
    /** Whether seeded people trade by themselves. */
    isLively: true,
  }
})

export const tradesOf = (world: World, userId: string): TradeRecord[] =>
  [...tradingOf(world).trades.values()].filter(({ buyerId, sellerId }) => buyerId === userId || sellerId === userId)

/** The buyer for the seller, and the other way round. */
export const partnerOf = ({ buyerId, sellerId }: TradeRecord, userId: string): string => (buyerId === userId ? sellerId : buyerId)

/** Cents for hundredths of a currency. Escrow is worked out once, when it is held. */
export function dollarsFor(world: World, amount: number, currency: string): number {
  const rate = world.rateOf(currency)
  return rate > 0 ? Math.round(amount / rate) : 0
}

export function addLog(
  world: World,
  trade: TradeRecord,
  action: string,
  description: string,
  descriptionAr: string,
  username?: string,
): void {
  trade.logs.push({ id: randomUUID(), action, description, descriptionAr, username, createdAt: isoTime(world.clock.now()) })
}

export function addMessage(world: World, trade: TradeRecord, message: Omit<TradeMessage, 'id' | 'createdAt'>): TradeMessage {
  const added = { ...message, id: randomUUID(), createdAt: isoTime(world.clock.now()) }
  trade.messages.push(added)
  return added
}

/** Until when what somebody bought of a currency stays frozen, with the sums. */
export function frozenPurchases(world: World, userId: string, currency: string) {
  const { trades, freezeHours } = tradingOf(world)
  return [...trades.values()]
    .filter((trade) => trade.buyerId === userId && trade.status === 'completed' && trade.currency === currency)
    .map(({ amount, endedAt = '' }) => ({ amount, until: Date.parse(endedAt) + freezeHours * 3_600_000 }))
    .filter(({ until }) => until > world.clock.now())
}

/** What of the balance may be withdrawn or sold, in cents, and a sentence on what is frozen, for refusals. */
export function freeFunds(world: World, userId: string): { cents: number; frozenNote: string } {
  const bought = world.settings.currencies.map(({ code }) => {
    const purchases = frozenPurchases(world, userId, code)
    const amount = purchases.reduce((sum, purchase) => sum + purchase.amount, 0)
    return { cents: dollarsFor(world, amount, code), until: Math.min(...purchases.map(({ until }) => until)) }
  })
  const frozen = bought.reduce((sum, { cents }) => sum + cents, 0)
  const cents = Math.max(0, ledgerOf(world).balanceOf(userId) - frozen)
  if (frozen === 0) return { cents, frozenNote: '' }
  const next = isoTime(Math.min(...bought.map(({ until }) => until)))
  const moment = next.slice(0, 16).replace('T', ' ')
  return { cents, frozenNote: ` $${centsText(frozen)} are frozen; the next release is at ${moment} UTC.` }
}

/** Hundredths of a currency that somebody could sell now. */
export const sellable = (world: World, userId: string, currency: string): number =>
  Math.round(freeFunds(world, userId).cents * world.rateOf(currency))
