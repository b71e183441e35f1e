import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { Notice } from '@/kit/notice'
import { WrittenText } from '@/kit/written-text'
import { disputeWinner, isDisputeRunning, type P2PDispute } from '@/trading/trading-records'
import { disputeStages } from '@/trading/trading-status'
import { useTradingTexts } from '@/trading/trading-texts'

/** Who got the escrow, and what was written about it; nothing while that is open. */
export function DisputeOutcome({ dispute, className }: { dispute: P2PDispute; className?: string }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const winner = disputeWinner(dispute)
  if (isDisputeRunning(dispute.status) || (!winner && dispute.resolution === '')) return null
  const amount = texts.traded(dispute.tradeAmount, dispute.currency)
  return (
    <Notice
      title={winner ? t('p2p.dispute.wentTo', { amount, name: winner }) : t('p2p.dispute.resolution')}
      className={className}
      data-testid="dispute-outcome"
    >
      {dispute.resolution && (
        <span dir="auto" className="whitespace-pre-wrap">
          <WrittenText>{dispute.resolution}</WrittenText>
        </span>
      )}
    </Notice>
  )
}

/** Where a running dispute stands; one that is over has nothing to add to its status. */
export function DisputeStage({ dispute }: { dispute: P2PDispute }) {
  return isDisputeRunning(dispute.status) ? <StatusBadge of={disputeStages} status={dispute.stage} /> : null
}
