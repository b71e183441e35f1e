import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { apiPath } from '@/core/api/api-path'
import { paymentOperationRequest } from '@/core/api/payment-operation-request'
import { readJson } from '@/core/api/read-json'
import { sendApiRequest } from '@/core/api/send-api-request'
import { usePaymentAction } from '@/core/money/use-payment-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Detail } from '@/kit/detail-list'
import { Input } from '@/kit/input'
import { Money } from '@/kit/money'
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

/** What the player's side can do now. Whatever moves the escrow asks first. */
/** What a trade has become. */
const results = {
  pay: 'p2p.tradeProcessing',
  confirm: 'p2p.tradeProcessing',
  complete: 'p2p.tradeCompleted',
  cancel: 'p2p.tradeCancelled',
} as const satisfies Record<TradeAction, string>

export function TradeActionPanel({ trade }: { trade: P2PTrade }) {
  const { t, localized } = useI18n()
  const texts = useTradingTexts()
  const cache = useQueryClient()
  const [paymentReference, setPaymentReference] = useState('')
  const [reason, setReason] = useState('')
  const [question, ask] = useState<{ action: 'complete' | 'cancel'; status: string } | null>(null)
  const offered = tradeActions(trade)
  // Who wanted to cancel an unpaid trade hasn't answered for one that was paid meanwhile.
  const asked = question?.status === trade.status ? question.action : null
  const askFor = (action: 'complete' | 'cancel') => {
    ask({ action, status: trade.status })
    // It may have been paid since the last poll.
    void cache.invalidateQueries({ queryKey: tradeQuery(trade.id).queryKey, exact: true })
  }

  const action = usePaymentAction(
    async (name: TradeAction, signal) => readJson(await request(trade.id, name, { paymentReference, reason }, signal)),
    {
      refreshes: [['/api/p2p/my-trades'], ['/api/p2p/trades', trade.id], ['/api/p2p/offers']],
      lost: localized(
        'No answer came. Look at the status of this trade before you try again.',
        'لم يصل رد. راجع حالة هذه الصفقة قبل أن تحاول مرة أخرى.',
      ),
      done: (_answer, name) => ({ title: t('common.success'), description: t(results[name]) }),
      then: () => {
        setReason('')
        ask(null)
      },
    },
  )
  const isBusy = action.isPending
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
            onChange={(event) => setPaymentReference(event.target.value)}
            placeholder={t('transactions.paymentReference')}
            aria-label={t('transactions.paymentReference')}
            dir="auto"
            data-testid="input-payment-reference"
          />
          <Button
            loading={isUnderWay('pay')}
            disabled={isBusy}
            onClick={() => action.run('pay')}
            data-testid="button-trade-action-pay"
          >
            {t('p2p.tradeProcessing')} {total}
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
          {t('common.confirm')} {total}
        </Button>
      )}
      {offered.includes('complete') && (
        <Button disabled={isBusy} onClick={() => askFor('complete')} data-testid="button-trade-action-complete">
          {t('p2p.tradeCompleted')}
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
          loading={isBusy}
          onConfirm={() => action.run(asked)}
          onCancel={() => ask(null)}
        />
      )}
    </section>
  )
}

/** Keeps a sum or a name in order inside of a sentence of the other direction. */
const apart = (text: string) => `\u2068${text}\u2069`

/** The buttons alone don't say what has to happen outside of the platform. */
function NextStep({ trade }: { trade: P2PTrade }) {
  const { t, localized } = useI18n()
  const texts = useTradingTexts()
  const total = apart(texts.money(trade.totalPrice, trade.fiatCurrency))
  const name = apart(tradeCounterparty(trade))
  const method = apart(trade.paymentMethod || '-')
  const time = apart(texts.hour(trade.expiresAt))
  const by = trade.expiresAt ? localized(` by ${time}`, ` قبل ${time}`) : ''
  const disputes = t('p2p.disputes')
  const disputed = localized(
    `The escrow waits until the dispute is settled. You find it under “${disputes}”.`,
    `يبقى الضمان محجوزًا حتى يُحسم النزاع. تجده ضمن «${disputes}».`,
  )
  const texted: Record<string, string | false> = {
    'pending buyer': localized(
      `Pay ${total} to ${name}${by} with ${method}, then press “${t('p2p.tradeProcessing')}”.`,
      `ادفع ${total} إلى ${name}${by} عبر ${method}، ثم اضغط «${t('p2p.tradeProcessing')}».`,
    ),
    'pending seller': localized(
      `Write in the chat where you want to be paid. ${name} has to pay ${total}${by} with ${method}.`,
      `اكتب في المحادثة أين تريد استلام المبلغ. على ${name} أن يدفع ${total}${by} عبر ${method}.`,
    ),
    'paid buyer': localized(
      `Waiting for ${name} to see your payment. If nothing happens, file a dispute under “${disputes}”.`,
      `بانتظار أن يتحقق ${name} من دفعتك. إذا لم يحدث شيء، فافتح نزاعًا ضمن «${disputes}».`,
    ),
    'paid seller': localized(
      `${name} says that ${total} is paid. Press “${t('common.confirm')}” once it has reached your account.`,
      `يقول ${name} إنه دفع ${total}. اضغط «${t('common.confirm')}» بعد وصول المبلغ إلى حسابك.`,
    ),
    'confirmed buyer': localized(
      `${name} has your payment and releases the escrow next.`,
      `استلم ${name} دفعتك، وسيحرر الضمان الآن.`,
    ),
    'confirmed seller': localized(
      `You have the payment. Press “${t('p2p.tradeCompleted')}” to release the escrow to ${name}.`,
      `استلمت الدفعة. اضغط «${t('p2p.tradeCompleted')}» لتحرير الضمان إلى ${name}.`,
    ),
    'disputed buyer': disputed,
    'disputed seller': disputed,
  }
  const side = trade.isBuyer ? 'buyer' : trade.isSeller && 'seller'
  const text = texted[`${trade.status} ${side}`]
  return text ? <p className="text-sm wrap-anywhere text-muted-foreground">{text}</p> : null
}

interface TradeQuestionProps {
  trade: P2PTrade
  action: 'complete' | 'cancel'
  loading: boolean
  onConfirm: () => void
  onCancel: () => void
}

function TradeQuestion({ trade, action, ...question }: TradeQuestionProps) {
  const { t, localized } = useI18n()
  const texts = useTradingTexts()
  const sum = texts.traded(trade.amount, trade.currency)
  const total = texts.money(trade.totalPrice, trade.fiatCurrency)
  const name = tradeCounterparty(trade)
  if (action === 'complete') {
    return (
      <EscrowConfirmation
        {...question}
        title={localized('Release the escrow?', 'تحرير الضمان؟')}
        sum={sum}
        receiver={name}
        verb={localized('Release', 'تحرير')}
        warning={localized(
          `Only go on if ${apart(total)} is in your account. This can't be undone.`,
          `لا تتابع إلا إذا وصل ${apart(total)} إلى حسابك. لا يمكن التراجع عن ذلك.`,
        )}
      >
        <Detail label={localized('You were paid', 'المبلغ المدفوع لك')}>
          <Money>{total}</Money>
        </Detail>
      </EscrowConfirmation>
    )
  }
  const isPaid = trade.status === 'paid'
  const warning = isPaid
    ? localized(
        `${apart(name)} has marked this trade as paid. If ${apart(total)} hasn't arrived, open a dispute instead of cancelling.`,
        `أكد ${apart(name)} أنه دفع قيمة هذه الصفقة. إذا لم يصل ${apart(total)} فافتح نزاعًا بدلًا من الإلغاء.`,
      )
    : trade.isBuyer
      ? localized(
          "Don't cancel if you have paid already: you would get nothing for it.",
          'لا تُلغِ الصفقة إذا كنت قد دفعت: لن تحصل على شيء مقابل ذلك.',
        )
      : localized("The trade ends here. This can't be undone.", 'تنتهي الصفقة هنا. لا يمكن التراجع عن ذلك.')
  return (
    <EscrowConfirmation
      {...question}
      title={localized('Cancel this trade?', 'إلغاء هذه الصفقة؟')}
      sum={sum}
      receiver={trade.isSeller ? t('common.you') : name}
      verb={localized('Cancel and return', 'إلغاء وإرجاع')}
      variant="destructive"
      warning={warning}
    >
      {isPaid && <Detail label={t('common.status')}>{localized('Marked as paid by the buyer', 'أكد المشتري الدفع')}</Detail>}
    </EscrowConfirmation>
  )
}
