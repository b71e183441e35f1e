/*
 * Pairs the statuses of offers, trades and disputes with a translation key and a badge variant.
 * The keys must match the status texts in the records letter by letter, and `satisfies` checks the
 * shape while keeping those keys as literal types.
 */
import type { StatusLooks } from '@/core/parts/status-badge'

export const offerStatuses = {
  active: { label: 'p2p.statusActive', variant: 'success' },
  inactive: { label: 'p2p.statusInactive', variant: 'secondary' },
  completed: { label: 'p2p.statusCompleted', variant: 'info' },
} satisfies StatusLooks

/**
 * Paid and confirmed share label and variant, so their badges look alike.
 */
export const tradeStatuses = {
  pending: { label: 'p2p.tradePending', variant: 'secondary' },
  paid: { label: 'p2p.tradeProcessing', variant: 'info' },
  confirmed: { label: 'p2p.tradeProcessing', variant: 'info' },
  completed: { label: 'p2p.tradeCompleted', variant: 'success' },
  cancelled: { label: 'p2p.tradeCancelled', variant: 'destructive' },
  disputed: { label: 'p2p.tradeDisputed', variant: 'warning' },
} satisfies StatusLooks

/**
 * isDisputeRunning counts open and investigating as running, resolved and closed not.
 */
export const disputeStatuses = {
  open: { label: 'p2p.dispute.status.open', variant: 'destructive' },
  investigating: { label: 'p2p.dispute.status.investigating', variant: 'warning' },
  resolved: { label: 'p2p.dispute.status.resolved', variant: 'success' },
  closed: { label: 'p2p.dispute.status.closed', variant: 'secondary' },
} satisfies StatusLooks

/** Of running disputes. */
export const disputeStages = {
  peer_negotiation: { label: 'p2p.dispute.stage.peer_negotiation', variant: 'secondary' },
  support_review: { label: 'p2p.dispute.stage.support_review', variant: 'info' },
} satisfies StatusLooks
