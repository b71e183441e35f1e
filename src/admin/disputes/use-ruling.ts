import { disputeKeys, type Ruling, sendRuling } from '@/admin/disputes/dispute-reads'
import { adminTradesQuery, p2pStatsQuery } from '@/admin/disputes/p2p-reads'
import { useDecision } from '@/admin/shared/use-decision'
import type { ToastRecord } from '@/kit/toast-manager'

interface RulingOptions {
  isOver: boolean
  done: ToastRecord
  failed: string
  onClose: () => void
}

/** A ruling ends the trade or lets it go on. */
const refreshes = [...disputeKeys, adminTradesQuery.queryKey, p2pStatsQuery.queryKey]

export const useRuling = (disputeId: string, options: RulingOptions) =>
  useDecision((ruling: Ruling) => sendRuling(disputeId, ruling), { refreshes, ...options })
