import { useQuery } from '@tanstack/react-query'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'
import { DisputeOutcome } from '@/trading/disputes/dispute-outcome'
import { disputesQuery } from '@/trading/trading-reads'
import { answerDue, newestFirst, type P2PTrade } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

interface TradeDisputeProps {
  trade: P2PTrade
  /** Gets null, for the list of all, while the trade's dispute isn't known. */
  onOpen: (disputeId: string | null) => void
  className?: string
}

/** The way to the dispute that holds a trade's escrow, and what came of it. */
export function TradeDispute({ trade, onOpen, className }: TradeDisputeProps) {
  const { t } = useI18n()
  const { user } = useAuth()
  const texts = useTradingTexts()
  const isDisputed = trade.status === 'disputed'
  const mayHaveBeen = isDisputed || trade.status === 'completed' || trade.status === 'cancelled'
  const { data } = useQuery({ ...disputesQuery, enabled: mayHaveBeen })
  const [dispute] = newestFirst(data?.filter(({ tradeId }) => tradeId === trade.id))
  if (!isDisputed) return dispute ? <DisputeOutcome dispute={dispute} className={className} /> : null
  const isAsked = dispute?.status === 'open' && dispute.respondentId === user?.id
  return (
    <Notice
      tone="warning"
      className={className}
      actions={
        <Button variant="outline" onClick={() => onOpen(dispute?.id ?? null)} data-testid="button-open-trade-dispute">
          {t(isAsked ? 'p2p.dispute.respondToDispute' : 'p2p.dispute.details')}
        </Button>
      }
    >
      {t('p2p.stepDisputed', { disputes: t('p2p.disputes') })}{' '}
      {isAsked && t('p2p.dispute.answerBy', { time: texts.moment(answerDue(dispute)) })}
    </Notice>
  )
}
