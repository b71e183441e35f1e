import { plainName } from '@/core/records/person-name'
import { isRecord, numberOf, type Read, readList, readNumber, readText, recordOf, textOf as text, withId } from '@/core/records/read-values'

// Sums stay the decimal texts that the server sent: some of them are shown and sent back as they came.

export type TradeSide = 'buy' | 'sell'

const decimal = (value: unknown): string | undefined => readText(value) || undefined
const readTexts = (value: unknown): string[] => readList(value, readText)
const readSide = (value: unknown): TradeSide | undefined => (value === 'buy' || value === 'sell' ? value : undefined)

/** What a trader wants to buy or sell. */
export type P2POffer = Read<typeof readOffer>

export const readOffer = withId((offer, id) => {
  const type = readSide(offer.type)
  if (type === undefined) return undefined
  return {
    id,
    userId: text(offer.userId),
    username: text(offer.username),
    /** The maker's side: who takes an offer to sell buys. */
    type,
    /** In `currency`, like the limits. */
    amount: decimal(offer.amount),
    currency: text(offer.currency),
    /** What the price is paid in. */
    fiatCurrency: text(offer.fiatCurrency),
    /** For one unit of `currency`. */
    price: decimal(offer.price),
    minLimit: decimal(offer.minLimit),
    maxLimit: decimal(offer.maxLimit),
    /** Names of the maker's payment methods. */
    paymentMethods: readTexts(offer.paymentMethods),
    /** In minutes. */
    paymentTimeLimit: readNumber(offer.paymentTimeLimit),
    rating: numberOf(offer.rating),
    completedTrades: numberOf(offer.completedTrades),
    country: text(offer.country),
    terms: text(offer.terms),
    autoReply: text(offer.autoReply),
    /** "active", "inactive", "completed" … */
    status: text(offer.status),
    createdAt: text(offer.createdAt),
  }
})

/** One of a trader's own ways to be paid. */
export type P2PPaymentMethod = Read<typeof readOwnPaymentMethod>

export const readOwnPaymentMethod = withId((method, id) => ({
  id,
  /** "bank_transfer", "e_wallet", "crypto" or "card". */
  type: text(method.type),
  name: text(method.name),
  displayLabel: text(method.displayLabel),
  countryCode: text(method.countryCode),
  accountNumber: text(method.accountNumber),
  holderName: text(method.holderName),
  isVerified: method.isVerified === true,
}))

/** Whether a player may publish offers, and with which choices. A list that the server left out isn't an empty one. */
export type OfferEligibility = Read<typeof readEligibility>

export function readEligibility(answer: unknown) {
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

/** One trade, as one of its two sides sees it. */
export type P2PTrade = Read<typeof readTrade>

export const readTrade = withId((trade, id) => ({
  id,
  /** "pending", "paid", "confirmed", "completed", "cancelled", "disputed" … */
  status: text(trade.status),
  amount: text(trade.amount),
  /** What `amount` is in; empty where the server doesn't say. */
  currency: text(trade.currency),
  /** What the buyer pays, in `fiatCurrency`. */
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

export type P2PTradeMessage = Read<typeof readTradeMessage>

export const readTradeMessage = withId((message, id) => ({
  id,
  senderId: text(message.senderId),
  /** Empty where the server doesn't say. */
  senderName: usernameOf(message.sender) || (isRecord(message.sender) ? text(message.sender.nickname) : ''),
  isSystemMessage: message.isSystemMessage === true,
  message: text(message.message),
  attachmentUrl: readText(message.attachmentUrl) || undefined,
  createdAt: text(message.createdAt),
}))

/** One entry of the history of a trade or a dispute. */
export type P2PActivityLog = Read<typeof readActivityLog>

export const readActivityLog = withId((log, id) => ({
  id,
  action: text(log.action),
  description: text(log.description),
  descriptionAr: text(log.descriptionAr),
  createdAt: text(log.createdAt),
}))

export type P2PDispute = Read<typeof readDispute>

export const readDispute = withId((dispute, id) => ({
  id,
  /** Empty where the server doesn't say. */
  tradeId: text(dispute.tradeId),
  /** "open", "investigating", "resolved", "closed" … */
  status: text(dispute.status),
  /** "peer_negotiation", "support_review", "resolved" … */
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
  /** What staff wrote about their ruling; empty for nothing. */
  resolution: text(dispute.resolution),
  /** Who got the escrow; empty as long as nobody has. */
  winnerId: text(dispute.winnerId),
  createdAt: text(dispute.createdAt),
}))

export type P2PDisputeEvidence = Read<typeof readEvidence>

const readEvidence = withId((evidence, id) => ({
  id,
  fileName: plainName(text(evidence.fileName)),
  fileType: text(evidence.fileType),
  fileUrl: text(evidence.fileUrl),
  uploaderName: text(evidence.uploaderName),
  createdAt: text(evidence.createdAt),
  isVerified: evidence.isVerified === true,
}))

export function readDisputeDetail(answer: unknown) {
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

/** People send money to this name: where it is missing, the player's own must not stand there. */
export const tradeCounterparty = (trade: P2PTrade): string =>
  trade.counterpartyUsername || (trade.isBuyer ? trade.sellerName : trade.buyerName) || '-'

/** The side that got the escrow; nothing as long as neither has. */
export function disputeWinner({ winnerId, initiatorId, initiatorName, respondentId, respondentName }: P2PDispute): string | undefined {
  if (winnerId === '') return undefined
  return { [initiatorId]: initiatorName, [respondentId]: respondentName }[winnerId] || undefined
}

export const isDisputeRunning = (status: string): boolean => status === 'open' || status === 'investigating'

/** Until when the other side can answer: a day, as the player who files the dispute is told. */
export const answerDue = ({ createdAt }: P2PDispute): number => Date.parse(createdAt) + 24 * 3_600_000

/** The side of a dispute that isn't the player who looks at it. */
export const disputeCounterparty = (dispute: P2PDispute, userId: string | undefined): string =>
  (dispute.respondentId === userId ? dispute.initiatorName : dispute.respondentName) || '-'
