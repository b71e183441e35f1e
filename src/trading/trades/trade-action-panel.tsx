import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { apiPath } from '@/core/api/api-path'
import { paymentOperationRequest } from '@/core/api/payment-operation-request'
import { readJson } from '@/core/api/read-json'
import { readErrorBody } from '@/core/api/request-failure'
import { sendApiRequest } from '@/core/api/send-api-request'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { forgetDraft, useDraft, useReloadedState } from '@/core/actions/drafts'
import { latinDigits } from '@/core/helpers/latin-digits'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Detail } from '@/kit/detail-list'
import { Input } from '@/kit/input'
import { Money } from '@/kit/money'
import { WrittenText } from '@/kit/written-text'
import { EscrowConfirmation } from '@/trading/escrow-confirmation'
import { type TradeAction, tradeActions } from '@/trading/trades/trade-rules'
import { TradeSteps } from '@/trading/trades/trade-steps'
import { tradeQuery } from '@/trading/trading-reads'
import { type P2PTrade, tradeCounterparty } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

interface TradeNotes {
  paymentReference: string
  reason: string
}

function request(id: string, action: TradeAction, notes: TradeNotes, signal?: AbortSignal): Promise<Response> {
  const paymentReference = notes.paymentReference.trim() || undefined
  const reason = notes.reason.trim() || undefined
  switch (action) {
    case 'pay':
      return paymentOperationRequest('POST', apiPath`/api/p2p/trades/${id}/pay`, { paymentReference }, 'p2p_trade_pay', signal)
    case 'confirm':
      return paymentOperationRequest('POST', apiPath`/api/p2p/trades/${id}/confirm`, {}, 'p2p_trade_confirm', signal)
    case 'complete':
      return sendApiRequest('POST', apiPath`/api/p2p/trades/${id}/complete`, undefined, { signal })
    case 'cancel':
      return sendApiRequest('POST', apiPath`/api/p2p/trades/${id}/cancel`, { reason }, { signal })
  }
}

/** What a trade has become. */
const results = {
  pay: 'p2p.tradeProcessing',
  confirm: 'p2p.tradeProcessing',
  complete: 'p2p.tradeCompleted',
  cancel: 'p2p.tradeCancelled',
} as const satisfies Record<TradeAction, string>

/** What the player's side can do now. Whatever moves the escrow asks first. */
export function TradeActionPanel({ trade }: { trade: P2PTrade }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const cache = useQueryClient()
  const reasonName = `trade ${trade.id} reason`
  const [paymentReference, setPaymentReference] = useReloadedState(`trade ${trade.id} reference`, '')
  const [reason, setReason] = useDraft(reasonName, '')
  const [question, ask] = useState<{ action: 'complete' | 'cancel'; status: string } | null>(null)
  const [isLeftToDispute, leaveToDispute] = useState(false)
  const offered = tradeActions(trade).filter((name) => name !== 'cancel' || !isLeftToDispute || trade.status === 'pending')
  // The seller is asked about cancelling an unpaid trade, and the buyer pays: the question closes.
  const asked = question?.status === trade.status ? question.action : null
  const askFor = (action: 'complete' | 'cancel') => {
    ask({ action, status: trade.status })
    // It may have been paid since the last poll.
    void cache.invalidateQueries({ queryKey: tradeQuery(trade.id).queryKey, exact: true })
  }

  const action = usePaymentAction(
    async (name: TradeAction, signal) => {
      const answer = await request(trade.id, name, { paymentReference, reason }, signal)
      if (name === 'cancel') forgetDraft(reasonName)
      return readJson(answer)
    },
    {
      refreshes: [['/api/p2p/my-trades'], ['/api/p2p/trades', trade.id], ['/api/p2p/offers']],
      lost: t('p2p.statusUncertain'),
      done: (_answer, name) => ({ title: t('common.success'), description: t(results[name]) }),
      then: () => ask(null),
      // Once the buyer has paid, the server may leave the escrow to a dispute.
      onFailure: (error) => {
        if (readErrorBody(error).errorCode !== 'DISPUTE_INSTEAD') return
        leaveToDispute(true)
        ask(null)
      },
    },
  )
  const isBusy = action.isBusy
  const isUnderWay = (name: TradeAction) => isBusy && action.pendingInput === name
  const total = <Money>{texts.money(trade.totalPrice, trade.fiatCurrency)}</Money>

  return (
    <section aria-label={t('common.actions')} className="flex flex-col gap-3 rounded-lg border p-4">
      <TradeSteps status={trade.status} />
      <NextStep trade={trade} />
      {offered.includes('pay') && (
        <div className="flex flex-col gap-2 sm:flex-row">
          <Input
            value={paymentReference}
            onChange={(event) => setPaymentReference(latinDigits(event.target.value))}
            placeholder={t('transactions.paymentReference')}
            aria-label={t('transactions.paymentReference')}
            dir="ltr"
            className="rtl:text-right"
            data-testid="input-payment-reference"
          />
          <Button
            loading={isUnderWay('pay')}
            disabled={isBusy}
            onClick={() => action.run('pay')}
            data-testid="button-trade-action-pay"
          >
            {t('p2p.iHavePaid')}: {total}
          </Button>
        </div>
      )}
      {offered.includes('confirm') && (
        <Button
          loading={isUnderWay('confirm')}
          disabled={isBusy}
          onClick={() => action.run('confirm')}
          data-testid="button-trade-action-confirm"
        >
          {t('common.confirm')}: {total}
        </Button>
      )}
      {offered.includes('complete') && (
        <Button disabled={isBusy} onClick={() => askFor('complete')} data-testid="button-trade-action-complete">
          {t('p2p.release')}: <Money>{texts.traded(trade.amount, trade.currency)}</Money>
        </Button>
      )}
      {offered.includes('cancel') && (
        <div className="flex flex-col gap-2 sm:flex-row">
          <Input
            value={reason}
            onChange={(event) => setReason(event.target.value)}
            placeholder={t('p2p.dispute.reason')}
            aria-label={t('p2p.dispute.reason')}
            dir="auto"
            data-testid="input-trade-cancel-reason"
          />
          <Button
            variant="destructive"
            disabled={isBusy}
            onClick={() => askFor('cancel')}
            data-testid="button-trade-action-cancel"
          >
            {t('common.cancel')}
          </Button>
        </div>
      )}
      {asked !== null && (
        <TradeQuestion
          trade={trade}
          action={asked}
          loading={action.isSending}
          onConfirm={() => action.run(asked)}
          onCancel={() => ask(null)}
        />
      )}
    </section>
  )
}

/** The buttons alone don't say what has to happen outside of the platform. */
function NextStep({ trade }: { trade: P2PTrade }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const total = texts.money(trade.totalPrice, trade.fiatCurrency)
  const name = tradeCounterparty(trade)
  const method = trade.paymentMethod || '-'
  const disputes = t('p2p.disputes')
  const deadline = trade.expiresAt ? ` ${t('p2p.payBefore', { time: texts.hour(trade.expiresAt) })}` : ''
  const sentences: Readonly<Record<string, string>> = {
    'pending buyer': t('p2p.stepPay', { total, name, method, button: t('p2p.iHavePaid') }) + deadline,
    'pending seller': t('p2p.stepAwaitPayment', { total, name, method }) + deadline,
    'paid buyer': t('p2p.stepPaymentSent', { name, disputes }),
    'paid seller': t('p2p.stepCheckPayment', { name, total, button: t('common.confirm') }),
    'confirmed buyer': t('p2p.stepReleaseNext', { name }),
    'confirmed seller': t('p2p.stepRelease', { name, button: t('p2p.release') }),
  }
  const side = trade.isBuyer ? 'buyer' : trade.isSeller && 'seller'
  const sentence = sentences[`${trade.status} ${side}`]
  if (!sentence) return null
  return (
    <p className="text-sm wrap-anywhere text-muted-foreground">
      <WrittenText>{sentence}</WrittenText>
    </p>
  )
}

interface TradeQuestionProps {
  trade: P2PTrade
  action: 'complete' | 'cancel'
  loading: boolean
  onConfirm: () => void
  onCancel: () => void
}

function TradeQuestion({ trade, action, ...question }: TradeQuestionProps) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const sum = texts.traded(trade.amount, trade.currency)
  const total = texts.money(trade.totalPrice, trade.fiatCurrency)
  const name = tradeCounterparty(trade)
  if (action === 'complete') {
    return (
      <EscrowConfirmation
        {...question}
        title={t('p2p.releaseQuestion')}
        sum={sum}
        receiver={name}
        verb={`${t('p2p.release')}:`}
        warning={t('p2p.releaseWarning', { total })}
      >
        <Detail label={t('p2p.youWerePaid')}>
          <Money>{total}</Money>
        </Detail>
      </EscrowConfirmation>
    )
  }
  const isPaid = trade.status === 'paid'
  const isAwaited = trade.isSeller && trade.status === 'pending' && trade.expiresAt
  const due = isAwaited ? `${t('p2p.payBefore', { time: texts.hour(trade.expiresAt) })} ` : ''
  const warning = isPaid
    ? t('p2p.cancelPaidWarning', { name, total })
    : due + t(trade.isBuyer ? 'p2p.cancelBuyerWarning' : 'p2p.cancelWarning')
  return (
    <EscrowConfirmation
      {...question}
      title={t('p2p.cancelQuestion')}
      sum={sum}
      receiver={trade.isSeller ? t('common.you') : name}
      verb={t('p2p.cancelAndReturn')}
      variant="destructive"
      warning={warning}
    >
      {isPaid && <Detail label={t('common.status')}>{t('p2p.markedAsPaid')}</Detail>}
    </EscrowConfirmation>
  )
}
