/*
 * Runs a dispute from opening to its end and moves the trade and its escrow along with it. Opening
 * freezes the trade as disputed. The respondent may then give in, contest or call support, and
 * silence escalates by itself. It ends either by settling, which gives the escrow to one side, or
 * by closing, which puts the trade back where it stood. Both ends go through requireRunning, so a
 * dispute ends once. The records in tradingOf are changed in place, and most steps also write to
 * the log of the trade.
 */
import { randomUUID } from 'node:crypto'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { refuse } from '../refusal'
import { alertStaff, endAlerts } from '../staff/alerts'
import { traderName } from '../trading-settings/trader-settings'
import type { World } from '../world'
import { amountText, giveTimeToPay, releaseEscrow, requireTrade, returnEscrow, tell } from './trades'
import { addLog, type DisputeRecord, type EvidenceRecord, partnerOf, type TradeRecord, tradingOf } from './trading'

/**
 * The states in which a dispute can be opened; completed and cancelled trades are over.
 */
const RUNNING = ['pending', 'paid', 'confirmed']

/** For the other side; support takes over after that. */
const HOURS_TO_ANSWER = 24

/** The escrow stays where it is until the dispute is settled. */
export function openDispute(
  context: PlatformContext,
  userId: string,
  wish: Pick<DisputeRecord, 'tradeId' | 'reason' | 'description'>,
): DisputeRecord {
  const { world, clock } = context
  const trade = requireTrade(world, userId, wish.tradeId)
  // Has to come before the next test, which would call a disputed trade over.
  if (trade.status === 'disputed') refuse(409, 'There is a dispute about this trade already.')
  if (!RUNNING.includes(trade.status)) refuse(409, 'This trade is over.')
  if (!/^[a-z_]{1,40}$/.test(wish.reason)) refuse(400, 'Choose a reason.')
  // Built before the trade is changed, since statusBefore must hold the old status for
  // closeDispute to restore.
  const dispute: DisputeRecord = {
    ...wish,
    id: randomUUID(),
    initiatorId: userId,
    respondentId: partnerOf(trade, userId),
    status: 'open',
    stage: 'peer_negotiation',
    statusBefore: trade.status,
    evidence: [],
    createdAt: isoTime(clock.now()),
  }
  tradingOf(world).disputes.set(dispute.id, dispute)
  // Fires after 24 × 3,600,000 = 86,400,000 ms. The status is looked up then, so a dispute
  // answered or ended in the meantime is not escalated.
  clock.after(HOURS_TO_ANSWER * 3_600_000, () => {
    if (dispute.status === 'open') escalateDispute(context, dispute.id, { notes: 'No answer came in time.' })
  })
  // Without a deadline the trade has no time to run out of while the two sides argue.
  Object.assign(trade, { status: 'disputed', expiresAt: undefined })
  const name = traderName(world, userId)
  addLog(world, trade, 'dispute_opened', `${name} has opened a dispute.`, `فتح ${name} نزاعًا.`, name)
  tell(context, trade, dispute.respondentId, 'A dispute about your trade', 'نزاع حول صفقتك', 'notifyOnDispute')
  alertStaff(context, {
    title: 'New P2P dispute',
    message: `${name}: ${dispute.description.slice(0, 120)}`,
    severity: 'critical',
    deepLink: '/admin/disputes',
    alsoAt: ['/admin/p2p'],
    entityType: 'p2p_dispute',
    entityId: dispute.id,
  })
  return dispute
}

/**
 * Takes one answer from the respondent. Accepting settles at once for the initiator; contesting
 * and escalating both leave the escrow alone and move the dispute out of open, which blocks a
 * second answer and disarms the timer.
 */
export function answerDispute(context: PlatformContext, userId: string, id: string, action: string): DisputeRecord {
  const { world } = context
  const dispute = requireDispute(world, userId, id)
  if (dispute.respondentId !== userId) refuse(403, 'Only the other side can answer.')
  if (dispute.status !== 'open') refuse(409, 'This dispute has been answered already.')
  if (action === 'accept') return settleDispute(context, id, dispute.initiatorId)
  if (action !== 'contest' && action !== 'escalate') return refuse(400, 'Choose an answer.')
  dispute.status = 'investigating'
  // A contested dispute stays in peer_negotiation, although its status is investigating as well.
  if (action === 'escalate') dispute.stage = 'support_review'
  const trade = tradeOf(world, dispute)
  const name = traderName(world, userId)
  if (action === 'contest') addLog(world, trade, 'dispute_message', `${name} disagrees.`, `اعترض ${name}.`, name)
  else
    addLog(
      world,
      trade,
      'dispute_message',
      `${name} has asked support to decide.`,
      `طلب ${name} من الدعم أن يفصل في النزاع.`,
      name,
    )
  tell(context, trade, dispute.initiatorId, 'Your dispute was answered', 'تم الرد على نزاعك', 'notifyOnDispute')
  return dispute
}

/** The whole escrow goes to one side, whoever decided it. Staff say why. */
export function settleDispute(
  context: PlatformContext,
  id: string,
  winnerId: string,
  ruling?: { notes: string; by: string },
): DisputeRecord {
  const { world } = context
  // Keeps the escrow from being moved twice: a settled or closed dispute is refused before
  // anything changes.
  const dispute = requireRunning(world, id)
  if (winnerId !== dispute.initiatorId && winnerId !== dispute.respondentId) refuse(400, 'Choose one of the two sides.')
  const trade = tradeOf(world, dispute)
  const name = traderName(world, winnerId)
  const sides = [trade.buyerId, trade.sellerId]
  // The escrow came from the seller, so a win for the buyer releases it and a win for the seller
  // returns it.
  if (winnerId === trade.buyerId) releaseEscrow(context, trade)
  else returnEscrow(context, trade, `Settled for ${name}`, `حُسمت لصالح ${name}`, sides)
  // The winner must be set before the log entry below, because outcomeText reads winnerId from the
  // dispute.
  Object.assign(dispute, { status: 'resolved', stage: 'resolved', resolution: ruling?.notes, winnerId })
  endAlerts(world, '/admin/disputes', id)
  // Without a ruling, as when the respondent gives in, the sentence simply ends with a full stop.
  const why = ruling ? `: ${ruling.notes}` : '.'
  addLog(
    world,
    trade,
    'dispute_resolved',
    `${outcomeText(world, dispute)}${why}`,
    `انتقل ${amountText(trade)} إلى ${name}${why}`,
    ruling?.by,
  )
  for (const userId of sides) {
    if (userId === winnerId) tell(context, trade, userId, 'Dispute settled for you', 'حُسم النزاع لصالحك')
    else tell(context, trade, userId, 'Dispute settled against you', 'حُسم النزاع لصالح الطرف الآخر')
  }
  return dispute
}

/** "10.00 USD went to omar_nasser" */
export const outcomeText = (world: World, dispute: DisputeRecord): string =>
  `${amountText(tradeOf(world, dispute))} went to ${traderName(world, dispute.winnerId ?? '')}`

/**
 * Checks no user, unlike requireDispute, so callers have to make sure who may act. An unknown id
 * gives 404 and an ended dispute 409.
 */
export function requireRunning(world: World, id: string): DisputeRecord {
  const dispute = tradingOf(world).disputes.get(id) ?? refuse(404, 'There is no such dispute.')
  return isSettled(dispute) ? refuse(409, 'This dispute is settled.') : dispute
}

const isSettled = ({ status }: DisputeRecord): boolean => status === 'resolved' || status === 'closed'

/** Support looks into it before everything else. */
export function escalateDispute(context: PlatformContext, id: string, { notes, by }: { notes: string; by?: string }): void {
  const { world } = context
  const dispute = requireRunning(world, id)
  Object.assign(dispute, { status: 'investigating', stage: 'support_review' })
  // Empty notes stay an empty string, so the log line ends without a stray colon.
  const why = notes && `: ${notes}`
  addLog(world, tradeOf(world, dispute), 'dispute_escalated', `Support looks into it${why}`, `الدعم ينظر في النزاع${why}`, by)
}

/** Nobody has won: the trade goes on where it stood. */
export function closeDispute(context: PlatformContext, id: string, { notes, by }: { notes: string; by: string }): void {
  const { world } = context
  const dispute = requireRunning(world, id)
  const trade = tradeOf(world, dispute)
  // The stage is resolved here too, so status is what tells a closed dispute from a settled one.
  // No winnerId is set.
  Object.assign(dispute, { status: 'closed', stage: 'resolved', resolution: notes })
  endAlerts(world, '/admin/disputes', id)
  // A trade disputed while confirmed is confirmed again; paid stands in for a record without an
  // earlier status.
  trade.status = dispute.statusBefore ?? 'paid'
  // Opening the dispute removed the deadline, so a buyer who still has to pay is given time anew.
  if (trade.status === 'pending') giveTimeToPay(context, trade)
  addLog(world, trade, 'dispute_closed', `The dispute was closed: ${notes}`, `أُغلق النزاع: ${notes}`, by)
  for (const userId of [trade.buyerId, trade.sellerId]) tell(context, trade, userId, 'A dispute was closed', 'أُغلق نزاع')
}

/** Support has looked into the player's oldest dispute. */
export function settleOldestDispute(context: PlatformContext, userId: string, isWon: boolean): void {
  // A Map keeps the order of insertion, so the first match is the one opened earliest.
  const waiting = [...tradingOf(context.world).disputes.values()].find(
    ({ status, initiatorId, respondentId }) =>
      ['open', 'investigating'].includes(status) && [initiatorId, respondentId].includes(userId),
  )
  if (waiting === undefined) return refuse(409, 'There is no dispute to settle.')
  // A loss for this user is a win for the other side, as settling always needs a winner.
  const otherId = waiting.initiatorId === userId ? waiting.respondentId : waiting.initiatorId
  settleDispute(context, waiting.id, isWon ? userId : otherId)
}

type NewEvidence = Pick<EvidenceRecord, 'fileName' | 'fileUrl' | 'fileType' | 'fileSize' | 'description' | 'evidenceType'>

export function addEvidence(world: World, userId: string, id: string, file: NewEvidence): EvidenceRecord {
  const dispute = requireDispute(world, userId, id)
  if (isSettled(dispute)) refuse(409, 'This dispute is settled.')
  // Only a path under /uploads/ is taken, so evidence cannot point to another site.
  if (!file.fileUrl.startsWith('/uploads/')) refuse(400, 'Upload the file first.')
  const evidence = { ...file, id: randomUUID(), uploaderId: userId, isVerified: false, createdAt: isoTime(world.clock.now()) }
  // Goes into the live record, where disputeDetail finds it.
  dispute.evidence.push(evidence)
  addLog(
    world,
    tradeOf(world, dispute),
    'evidence_uploaded',
    `${traderName(world, userId)}: ${file.fileName}`,
    `${traderName(world, userId)}: ${file.fileName}`,
    traderName(world, userId),
  )
  return evidence
}

/**
 * Gives a dispute only to its two sides. Others get the same 404 as for an unknown id, so the
 * answer does not tell them that it exists.
 */
export function requireDispute(world: World, userId: string, id: string): DisputeRecord {
  const dispute = tradingOf(world).disputes.get(id)
  if (dispute === undefined || ![dispute.initiatorId, dispute.respondentId].includes(userId))
    return refuse(404, 'There is no such dispute.')
  return dispute
}

const tradeOf = (world: World, { tradeId }: DisputeRecord): TradeRecord =>
  tradingOf(world).trades.get(tradeId) ?? refuse(404, 'There is no such trade.')

export function disputeView(world: World, dispute: DisputeRecord) {
  // Evidence and the earlier status are left out of the view; disputeDetail adds the files
  // separately.
  const { evidence: _, statusBefore: __, ...record } = dispute
  const trade = tradeOf(world, dispute)
  return {
    ...record,
    tradeAmount: centsText(trade.amount),
    currency: trade.currency,
    tradeFiatAmount: centsText(trade.total),
    fiatCurrency: trade.fiatCurrency,
    initiatorName: traderName(world, dispute.initiatorId),
    respondentName: traderName(world, dispute.respondentId),
  }
}

/** A dispute with its files and the history of its trade. */
export function disputeDetail(world: World, dispute: DisputeRecord) {
  return {
    dispute: disputeView(world, dispute),
    evidence: dispute.evidence.map((file) => ({ ...file, uploaderName: traderName(world, file.uploaderId) })),
    logs: tradeOf(world, dispute).logs,
  }
}
