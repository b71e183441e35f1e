/*
 * Lets the respondent accept, contest or escalate a dispute through one shared request. Contesting
 * and escalating send at once, while accepting first opens the escrow confirmation and sends from
 * there. After a successful answer the confirmation closes, and a contest also calls
 * `onContested`, which `DisputeView` uses to open the evidence dialog. `DisputeView` shows this
 * card only to the respondent and only while the status is 'open'.
 */
import { CircleCheck, Headset, type LucideIcon, ShieldX } from 'lucide-react'
import { useState } from 'react'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { useI18n } from '@/core/translation/i18n-provider'
import type { TranslationKey } from '@/core/translation/english'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Spinner } from '@/kit/spinner'
import { EscrowConfirmation } from '@/trading/escrow-confirmation'
import { answerDue, type P2PDispute } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

/**
 * These words go to the server as they are, in the body's `action`, and also form the buttons'
 * test ids, such as "button-accept-dispute".
 */
type Answer = 'accept' | 'contest' | 'escalate'

/**
 * One button is drawn per row, in this order. The click handler singles out 'accept', so a new row
 * would send its action without asking first.
 */
const answers: readonly { action: Answer; icon: LucideIcon; title: TranslationKey; text: TranslationKey }[] = [
  { action: 'accept', icon: CircleCheck, title: 'p2p.dispute.acceptDispute', text: 'p2p.dispute.acceptDisputeDesc' },
  { action: 'contest', icon: ShieldX, title: 'p2p.dispute.contestDispute', text: 'p2p.dispute.contestDisputeDesc' },
  { action: 'escalate', icon: Headset, title: 'p2p.dispute.escalateToSupport', text: 'p2p.dispute.escalateDesc' },
]

/** The respondent's three ways to answer. Accepting gives the escrow away, so it asks first. */
export function DisputeAnswer({ dispute, onContested }: { dispute: P2PDispute; onContested: () => void }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  // Says only whether the confirmation is open. Nothing is sent when it turns true; the request
  // waits for `onConfirm`.
  const [isAccepting, setAccepting] = useState(false)
  // All three answers share this one action, so while one is busy every button is disabled and a
  // second, different answer can't be started from the card.
  const response = usePaymentAction(
    (action: Answer, signal) => sendApiRequest('POST', apiPath`/api/p2p/disputes/${dispute.id}/respond`, { action }, { signal }),
    {
      refreshes: [['/api/p2p/disputes'], ['/api/p2p/my-trades']],
      lost: t('p2p.dispute.noAnswer'),
      done: t('common.success'),
      // Receives the action that was run, since the same callback serves all three. Closing the
      // confirmation is harmless after 'contest' or 'escalate', where it was never opened.
      then: (_, action) => {
        setAccepting(false)
        if (action === 'contest') onContested()
      },
    },
  )
  // The time limit in the header comes from `answerDue`. The confirmation is a sibling of the
  // buttons and names the traded sum and its receiver: the initiator, or the general word for a
  // counterparty if that name is empty.
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.dispute.respondToDispute')}</CardTitle>
        <CardDescription>
          {t('p2p.dispute.respondDesc')}{' '}
          <span className="font-medium text-foreground" data-testid="text-answer-due">
            {t('p2p.dispute.answerBy', { time: texts.moment(answerDue(dispute)) })}
          </span>
        </CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-3">
        <div className="grid gap-2 md:grid-cols-3">
          {answers.map(({ action, icon: Icon, title, text }) => (
            <button
              key={action}
              type="button"
              disabled={response.isBusy}
              onClick={() => (action === 'accept' ? setAccepting(true) : response.run(action))}
              className="flex flex-col items-start gap-1 rounded-md border p-4 text-start text-sm transition-colors duration-150 hover:bg-muted active:bg-accent disabled:cursor-not-allowed disabled:opacity-50"
              data-testid={`button-${action}-dispute`}
            >
              <Icon className="mb-1 size-5 text-muted-foreground" aria-hidden />
              <span className="font-medium">{t(title)}</span>
              <span className="text-muted-foreground">{t(text)}</span>
            </button>
          ))}
        </div>
        {response.isBusy && <Spinner className="self-center" aria-label={t('common.loading')} />}
      </CardContent>
      {isAccepting && (
        <EscrowConfirmation
          title={t('p2p.dispute.acceptDispute')}
          sum={texts.traded(dispute.tradeAmount, dispute.currency)}
          receiver={dispute.initiatorName || t('p2p.dispute.counterparty')}
          verb={t('p2p.dispute.acceptAndGiveUp')}
          variant="destructive"
          warning={t('p2p.dispute.acceptWarning')}
          loading={response.isSending}
          onConfirm={() => response.run('accept')}
          onCancel={() => setAccepting(false)}
        />
      )}
    </Card>
  )
}
