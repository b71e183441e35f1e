import { useQuery } from '@tanstack/react-query'
import { disputeDetailsQuery, disputeKeys, type Ruling, sendRuling } from '@/admin/disputes/dispute-reads'
import { adminTradesQuery, p2pStatsQuery } from '@/admin/disputes/p2p-reads'
import { useDecision } from '@/admin/shared/use-decision'
import { forgetStaffDraft } from '@/core/actions/drafts'
import { useTerms } from '@/core/actions/use-terms'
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

export function useRuling(disputeId: string, options: RulingOptions) {
  const details = disputeDetailsQuery(disputeId)
  // The page says that the evidence can't be read; the escrow mustn't stay locked for it.
  const { isLoadingError: isUnreadable } = useQuery(details)
  const file = useTerms(
    details,
    // A settled one is refused by the server, in its own words.
    (read) => read && [read.dispute?.status === 'investigating', ...read.evidence.map(({ id }) => id)],
    'The status or the evidence of this dispute has changed since you opened it. Look at both before you decide.',
    { isActedOn: true },
  )
  return useDecision(
    async (ruling: Ruling) => {
      await sendRuling(disputeId, ruling)
      forgetStaffDraft(rulingDraft(disputeId))
      forgetStaffDraft(rulingDraft(disputeId, ruling.kind))
    },
    { terms: isUnreadable ? [] : [file], refreshes, ...options },
  )
}
