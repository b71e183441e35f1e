import { plainName } from '@/core/records/person-name'
import { isRecord, numberOf, readList, readNumber, readText, recordOf, textOf as text } from '@/core/records/read-values'

// Sums stay the decimal texts that the server sent: some of them are shown and sent back as they came.

export type TradeSide = 'buy' | 'sell'

/** What a trader wants to buy or sell. */
export interface P2POffer {
  id: string
  userId: string
  username: string
  /** The maker's side: who takes an offer to sell buys. */
  type: TradeSide
  /** In `currency`, like the limits. */
  amount?: string
  currency: string
  /** What the price is paid in. */
  fiatCurrency: string
  /** For one unit of `currency`. */
  price?: string
  minLimit?: string
  maxLimit?: string
  /** Names of the maker's payment methods. */
  paymentMethods: string[]
  /** In minutes. */
  paymentTimeLimit?: number
  rating: number
  completedTrades: number
  country: string
  terms: string
  autoReply: string
  /** "active", "inactive", "completed" … */
  status: string
  createdAt: string
}

/** One of a trader's own ways to be paid. */
export interface P2PPaymentMethod {
  id: string
  /** "bank_transfer", "e_wallet", "crypto" or "card". */
  type: string
  name: string
  displayLabel: string
  countryCode: string
  accountNumber: string
  holderName: string
  isVerified: boolean
}

/** Whether a player may publish offers, and with which choices. A list that the server left out isn't an empty one. */
export interface OfferEligibility {
  canCreateOffer: boolean
  reasons: string[]
  allowedCurrencies?: string[]
  allowedBuyCurrencies?: string[]
  allowedSellCurrencies?: string[]
  allowedPaymentTimeLimits?: number[]
  paymentMethods: P2PPaymentMethod[]
}

/** One trade, as one of its two sides sees it. */
export interface P2PTrade {
  id: string
  /** "pending", "paid", "confirmed", "completed", "cancelled", "disputed" … */
  status: string
  amount: string
  /** What `amount` is in; empty where the server doesn't say. */
  currency: string
  /** What the buyer pays, in `fiatCurrency`. */
  totalPrice?: string
  fiatCurrency: string
  paymentMethod: string
  counterpartyUsername: string
  buyerName: string
  sellerName: string
  isBuyer: boolean
  isSeller: boolean
  expiresAt?: string
  createdAt: string
}

export interface P2PTradeMessage {
  id: string
  senderId: string
  /** Empty where the server doesn't say. */
  senderName: string
  isSystemMessage: boolean
  message: string
  attachmentUrl?: string
  createdAt: string
}

/** One entry of the history of a trade or a dispute. */
export interface P2PActivityLog {
  id: string
  action: string
  description: string
  descriptionAr: string
  createdAt: string
}

export interface P2PDispute {
  id: string
  /** Empty where the server doesn't say. */
  tradeId: string
  /** "open", "investigating", "resolved", "closed" … */
  status: string
  /** "peer_negotiation", "support_review", "resolved" … */
  stage: string
  reason: string
  description: string
  tradeAmount: string
  currency: string
  tradeFiatAmount?: string
  fiatCurrency: string
  initiatorId: string
  initiatorName: string
  respondentId: string
  respondentName: string
  /** What staff wrote about their ruling; empty for nothing. */
  resolution: string
  /** Who got the escrow; empty as long as nobody has. */
  winnerId: string
  createdAt: string
}

export interface P2PDisputeEvidence {
  id: string
  fileName: string
  fileType: string
  fileUrl: string
  uploaderName: string
  createdAt: string
  isVerified: boolean
}

export interface DisputeDetail {
  dispute: P2PDispute
  evidence: P2PDisputeEvidence[]
  logs: P2PActivityLog[]
}

const decimal = (value: unknown): string | undefined => readText(value) || undefined
const readTexts = (value: unknown): string[] => readList(value, readText)

/** Reads a record that is worth nothing without its id. */
export function withId<Entry>(read: (record: Record<string, unknown>, id: string) => Entry) {
  return (value: unknown): Entry | undefined => {
    const id = isRecord(value) ? readText(value.id) : undefined
    return isRecord(value) && id ? read(value, id) : undefined
  }
}

export const readOffer = withId((offer, id): P2POffer | undefined => {
  if (offer.type !== 'buy' && offer.type !== 'sell') return undefined
  return {
    id,
    userId: text(offer.userId),
    username: text(offer.username),
    type: offer.type,
    amount: decimal(offer.amount),
    currency: text(offer.currency),
    fiatCurrency: text(offer.fiatCurrency),
    price: decimal(offer.price),
    minLimit: decimal(offer.minLimit),
    maxLimit: decimal(offer.maxLimit),
    paymentMethods: readTexts(offer.paymentMethods),
    paymentTimeLimit: readNumber(offer.paymentTimeLimit),
    rating: numberOf(offer.rating),
    completedTrades: numberOf(offer.completedTrades),
    country: text(offer.country),
    terms: text(offer.terms),
    autoReply: text(offer.autoReply),
    status: text(offer.status),
    createdAt: text(offer.createdAt),
  }
})

export const readOwnPaymentMethod = withId((method, id): P2PPaymentMethod => ({
  id,
  type: text(method.type),
  name: text(method.name),
  displayLabel: text(method.displayLabel),
  countryCode: text(method.countryCode),
  accountNumber: text(method.accountNumber),
  holderName: text(method.holderName),
  isVerified: method.isVerified === true,
}))

export function readEligibility(answer: unknown): OfferEligibility {
  const record = recordOf(answer)
  const codes = (value: unknown) => (Array.isArray(value) ? readTexts(value) : undefined)
  return {
    canCreateOffer: record.canCreateOffer === true,
    reasons: readTexts(record.reasons),
    allowedCurrencies: codes(record.allowedCurrencies),
    allowedBuyCurrencies: codes(record.allowedBuyCurrencies),
    allowedSellCurrencies: codes(record.allowedSellCurrencies),
    allowedPaymentTimeLimits: Array.isArray(record.allowedPaymentTimeLimits)
      ? readList(record.allowedPaymentTimeLimits, readNumber)
      : undefined,
    paymentMethods: readList(record.paymentMethods, readOwnPaymentMethod),
  }
}

const usernameOf = (value: unknown): string => (isRecord(value) ? text(value.username) : '')

export const readTrade = withId((trade, id): P2PTrade => ({
  id,
  status: text(trade.status),
  amount: text(trade.amount),
  currency: text(trade.currency),
  totalPrice: decimal(trade.totalPrice) ?? decimal(trade.fiatAmount),
  fiatCurrency: text(trade.fiatCurrency),
  paymentMethod: text(trade.paymentMethod),
  counterpartyUsername: text(trade.counterpartyUsername),
  buyerName: usernameOf(trade.buyer),
  sellerName: usernameOf(trade.seller),
  isBuyer: trade.isBuyer === true,
  isSeller: trade.isSeller === true,
  expiresAt: readText(trade.expiresAt) || undefined,
  createdAt: text(trade.createdAt),
}))

export const readTradeMessage = withId((message, id): P2PTradeMessage => ({
  id,
  senderId: text(message.senderId),
  senderName: usernameOf(message.sender) || (isRecord(message.sender) ? text(message.sender.nickname) : ''),
  isSystemMessage: message.isSystemMessage === true,
  message: text(message.message),
  attachmentUrl: readText(message.attachmentUrl) || undefined,
  createdAt: text(message.createdAt),
}))

export const readActivityLog = withId((log, id): P2PActivityLog => ({
  id,
  action: text(log.action),
  description: text(log.description),
  descriptionAr: text(log.descriptionAr),
  createdAt: text(log.createdAt),
}))

export const readDispute = withId((dispute, id): P2PDispute => ({
  id,
  tradeId: text(dispute.tradeId),
  status: text(dispute.status),
  stage: text(dispute.stage),
  reason: text(dispute.reason),
  description: text(dispute.description),
  tradeAmount: text(dispute.tradeAmount),
  currency: text(dispute.currency),
  tradeFiatAmount: decimal(dispute.tradeFiatAmount),
  fiatCurrency: text(dispute.fiatCurrency),
  initiatorId: text(dispute.initiatorId),
  initiatorName: text(dispute.initiatorName),
  respondentId: text(dispute.respondentId),
  respondentName: text(dispute.respondentName),
  resolution: text(dispute.resolution),
  winnerId: text(dispute.winnerId),
  createdAt: text(dispute.createdAt),
}))

const readEvidence = withId((evidence, id): P2PDisputeEvidence => ({
  id,
  fileName: plainName(text(evidence.fileName)),
  fileType: text(evidence.fileType),
  fileUrl: text(evidence.fileUrl),
  uploaderName: text(evidence.uploaderName),
  createdAt: text(evidence.createdAt),
  isVerified: evidence.isVerified === true,
}))

export function readDisputeDetail(answer: unknown): DisputeDetail | undefined {
  const dispute = isRecord(answer) ? readDispute(answer.dispute) : undefined
  if (!isRecord(answer) || dispute === undefined) return undefined
  return { dispute, evidence: readList(answer.evidence, readEvidence), logs: readList(answer.logs, readActivityLog) }
}

/** The server's order decides between records of the same moment. */
export function newestFirst<Entry extends { createdAt: string }>(records: readonly Entry[] = []): Entry[] {
  const time = ({ createdAt }: Entry) => Date.parse(createdAt) || 0
  return [...records].sort((one, other) => time(other) - time(one))
}

/** The first characters tell trades apart for people. */
export const shortId = (id: string): string => id.slice(0, 8)

// Money goes to these names: where the other side's is missing, the player's own must not stand there.

export const tradeCounterparty = (trade: P2PTrade): string =>
  trade.counterpartyUsername || (trade.isBuyer ? trade.sellerName : trade.buyerName) || '-'

/** The side that got the escrow; nothing as long as neither has. */
export function disputeWinner({ winnerId, initiatorId, initiatorName, respondentId, respondentName }: P2PDispute): string | undefined {
  if (winnerId === '') return undefined
  return { [initiatorId]: initiatorName, [respondentId]: respondentName }[winnerId] || undefined
}

export const isDisputeRunning = (status: string): boolean => status === 'open' || status === 'investigating'

/** Whoever files a dispute reads that the other side has a day to answer. */
export const answerDue = ({ createdAt }: P2PDispute): number => Date.parse(createdAt) + 24 * 3_600_000

/** The side of a dispute that isn't the player who looks at it. */
export const disputeCounterparty = (dispute: P2PDispute, userId: string | undefined): string =>
  (dispute.respondentId === userId ? dispute.initiatorName : dispute.respondentName) || '-'
