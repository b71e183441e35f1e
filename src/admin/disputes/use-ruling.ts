import { disputeKeys, type Ruling, sendRuling } from '@/admin/disputes/dispute-reads'
import { adminTradesQuery, p2pStatsQuery } from '@/admin/disputes/p2p-reads'
import { useDecision } from '@/admin/shared/use-decision'
import { forgetStaffDraft } from '@/core/actions/drafts'
import type { ToastRecord } from '@/kit/toast-manager'

interface RulingOptions {
  isOver: boolean
  done: ToastRecord
  failed: string
  onClose: () => void
}

/** A ruling ends the trade or lets it go on. */
const refreshes = [...disputeKeys, adminTradesQuery.queryKey, p2pStatsQuery.queryKey]

/** The name of the text that is being written for it. */
export const rulingDraft = (disputeId: string, kind = '') => `ruling ${disputeId} ${kind}`

export const useRuling = (disputeId: string, options: RulingOptions) =>
  useDecision(
    async (ruling: Ruling) => {
      await sendRuling(disputeId, ruling)
      forgetStaffDraft(rulingDraft(disputeId))
      forgetStaffDraft(rulingDraft(disputeId, ruling.kind))
    },
    { refreshes, ...options },
  )
