/*
 * Defines two polled queries for admin reports on gifts and turns their untyped answers into typed
 * values. Both use the same window and the same interval, and their select functions read field by
 * field, so a component gets numbers, booleans and events instead of the raw answer. The table at
 * the end is plain data that gives patterns their wording, severity and kind of event.
 */
import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, type Read, readList, recordOf, textOf } from '@/core/records/read-values'

/**
 * Sits in both query keys, so another window would get its own cache entry. Neither query names a
 * queryFn, so the client's default one has to build the request from the key.
 */
const WINDOW = { windowHours: 24 }
/**
 * In milliseconds, so each report is asked for again after 30 seconds.
 */
const EVERY = 30_000

function readEvent(value: unknown) {
  if (!isRecord(value)) return undefined
  return {
    type: textOf(value.type),
    userId: textOf(value.user_id),
    /** Dollars. */
    amount: numberOf(value.amount),
    /** Empty for none. */
    reference: textOf(value.reference_id),
    createdAt: textOf(value.created_at),
  }
}

/**
 * Derived from the reader, so a field added there shows up in this type without a second edit.
 */
export type FlaggedGiftEvent = Read<typeof readEvent>

export const antiCheatQuery = queryOptions({
  queryKey: ['/api/admin/project-currency/gifts/anti-cheat', WINDOW],
  refetchInterval: EVERY,
  select: (answer: unknown) => {
    const { metrics, riskScore, recentLargeGiftEvents } = recordOf(answer)
    const counts = recordOf(metrics)
    return {
      highVelocitySenderCount: numberOf(counts.highVelocitySenderCount),
      highValueSenderCount: numberOf(counts.highValueSenderCount),
      duplicateReferenceCount: numberOf(counts.duplicateReferenceCount),
      riskScore: numberOf(riskScore),
      events: readList(recentLargeGiftEvents, readEvent),
    }
  },
})

export const giftIntegrityQuery = queryOptions({
  queryKey: ['/api/admin/project-currency/gifts/integrity', WINDOW],
  refetchInterval: EVERY,
  // Only a literal true raises the anomaly; the text 'true', the number 1 or a missing field all
  // read as false.
  select: (answer: unknown) => {
    const report = recordOf(answer)
    return { orphanReceivedCount: numberOf(report.orphanReceivedCount), hasAnomaly: report.hasAnomaly === true }
  },
})

type Severity = 'high' | 'medium'

export interface Pattern {
  name: string
  description: string
  severity: Severity
  /** The kind of events behind it. */
  filter: 'gift_sent' | 'gift_received'
}

/**
 * The satisfies clause checks each entry against Pattern, while as const keeps the exact keys and
 * literal values for code that uses the table.
 */
export const patterns = {
  velocity: {
    name: 'Gift Velocity Burst',
    description: 'Accounts sending gifts at unusually high frequency',
    severity: 'high',
    filter: 'gift_sent',
  },
  value: {
    name: 'High-Value Gift Burst',
    description: 'Abnormal gift value bursts in a short monitoring window',
    severity: 'medium',
    filter: 'gift_sent',
  },
  replay: {
    name: 'Reference Replay Signal',
    description: 'Repeated idempotency/reference signatures detected',
    severity: 'high',
    filter: 'gift_sent',
  },
  orphan: {
    name: 'Ledger Orphan Credits',
    description: 'Gift credits without matching source send transaction',
    severity: 'high',
    filter: 'gift_received',
  },
} as const satisfies Record<string, Pattern>
