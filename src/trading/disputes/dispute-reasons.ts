/*
 * Holds the reasons for a dispute, grouped by category and each with its icon, and derives the
 * type of the allowed ids from the same table. The wizard's draft and summary use that type, so
 * table and type can't drift apart.
 */
import {
  Ban,
  Bug,
  CircleHelp,
  Clock,
  CreditCard,
  Lock,
  MessageCircleOff,
  MessageSquareWarning,
  Scale,
  ShieldAlert,
  TrendingDown,
  TrendingUp,
  Undo2,
  UserX,
  Users,
} from 'lucide-react'

/** What a dispute can be about. Its texts are "p2p.dispute.reason." and the id, and the same with "_desc". */
export const disputeReasonTable = [
  {
    category: 'payment',
    reasons: [
      { id: 'no_payment', icon: Ban },
      { id: 'underpaid', icon: TrendingDown },
      { id: 'overpaid', icon: TrendingUp },
      { id: 'payment_pending', icon: Clock },
      { id: 'wrong_payment_method', icon: CreditCard },
    ],
  },
  {
    category: 'release',
    reasons: [
      { id: 'crypto_not_released', icon: Lock },
      { id: 'wrong_amount_released', icon: Scale },
    ],
  },
  {
    category: 'conduct',
    reasons: [
      { id: 'unresponsive', icon: MessageCircleOff },
      { id: 'abusive', icon: MessageSquareWarning },
      { id: 'suspected_fraud', icon: ShieldAlert },
    ],
  },
  {
    category: 'compliance',
    reasons: [
      { id: 'name_mismatch', icon: UserX },
      { id: 'third_party_payment', icon: Users },
      { id: 'chargeback_threat', icon: Undo2 },
    ],
  },
  {
    category: 'other',
    reasons: [
      { id: 'system_error', icon: Bug },
      { id: 'other', icon: CircleHelp },
    ],
  },
] as const

/**
 * Reads the union of ids out of the table: 'no_payment' | 'underpaid' and so on. It depends on `as
 * const`; without that each id would widen to string and any text would pass as a reason.
 */
export type DisputeReason = (typeof disputeReasonTable)[number]['reasons'][number]['id']
