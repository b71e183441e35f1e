/*
 * Leads the player from choosing a trade and a reason, through files and details, to a summary
 * that has to be confirmed before it is sent. The draft lives with the owner: each step reports
 * its change through `onChange` and gets the new draft back as a prop. `submit` gathers the draft
 * into a `Filing`, the payment action passes that to `fileDispute`, and a success shows a toast,
 * reports files that weren't sent and closes the wizard. The list of earlier disputes is fixed at
 * the first attempt, so that a repeated one can recognise a dispute that was already filed.
 */
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { useBackCloses } from '@/kit/back-closes'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardFooter, CardHeader, CardTitle } from '@/kit/card'
import { Checkbox } from '@/kit/checkbox'
import { cn } from '@/kit/cn'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { toast } from '@/kit/toast-manager'
import { WrittenText } from '@/kit/written-text'
import type { DisputeReason } from '@/trading/disputes/dispute-reasons'
import { EvidenceStep, FileIcon } from '@/trading/disputes/evidence-step'
import { type DisputeClaim, type FiledDispute, fileDispute } from '@/trading/disputes/file-dispute'
import { ReasonStep } from '@/trading/disputes/reason-step'
import type { P2PDispute, P2PTrade } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

/**
 * The index is the draft's `step`, so the order matters. The labels also serve as React keys and
 * have to differ. The counter's "/3" and the conditions on `step` in the wizard are written out
 * and have to follow any change in length.
 */
const steps = [
  { label: 'p2p.dispute.stepReason', title: 'p2p.dispute.selectReason', description: 'p2p.dispute.selectReasonDesc' },
  { label: 'p2p.dispute.stepEvidence', title: 'p2p.dispute.uploadEvidence', description: 'p2p.dispute.uploadEvidenceDesc' },
  { label: 'p2p.dispute.stepConfirm', title: 'p2p.dispute.confirmSubmit', description: 'p2p.dispute.confirmSubmitDesc' },
] as const

/**
 * All that one attempt needs, fixed when it is started, so a later change of the draft doesn't
 * alter a request that is under way.
 */
interface Filing {
  claim: DisputeClaim
  files: readonly File[]
  /**
   * Undefined if the player's disputes weren't known at submission; then no dispute counts as new.
   */
  earlier: readonly P2PDispute[] | undefined
}

/** A dispute that is being written. */
export interface DisputeDraft {
  /**
   * Index into `steps`, from 0 to 2.
   */
  step: number
  /**
   * Trade and reason are null until chosen. Step 0 doesn't let the player go on without both, and
   * the last step draws its summary only when both are there.
   */
  trade: P2PTrade | null
  reason: DisputeReason | null
  files: readonly File[]
  details: string
  /**
   * The tick under the summary; the submit button stays disabled without it.
   */
  isTrue: boolean
  /** The player's disputes before the first attempt: after a lost answer, one that isn't among them is this one. */
  earlier?: readonly P2PDispute[]
}

/**
 * Has no `earlier`, so a draft begun from it takes the list of disputes as known at its first
 * submission.
 */
export const emptyDispute: DisputeDraft = { step: 0, trade: null, reason: null, files: [], details: '', isTrue: false }

interface DisputeWizardProps {
  draft: DisputeDraft
  /**
   * Gets only the changed fields, and the owner has to merge them: `{ step: 1 }` must leave trade,
   * files and details as they were.
   */
  onChange: (part: Partial<DisputeDraft>) => void
  /** The player's disputes, once they are known. */
  disputes: readonly P2PDispute[] | undefined
  onClose: () => void
  /**
   * Called when the dispute was filed but some of its files were not sent; `onClose` follows right
   * after, so the owner has to keep what it needs from `filed`.
   */
  onUnsent: (filed: FiledDispute) => void
}

/** Files a dispute in three steps; going between them keeps everything, closing forgets it. */
export function DisputeWizard({ draft, onChange, disputes, onClose, onUnsent }: DisputeWizardProps) {
  const { t } = useI18n()
  const { user } = useAuth()
  const { step, trade, reason, files, details, isTrue } = draft
  const setStep = (next: number) => onChange({ step: next })
  // Runs one attempt. The third argument tells `fileDispute` which dispute may be taken for this
  // one: it has the same reason, the player isn't its respondent, and it wasn't there before the
  // first attempt.
  const file = ({ claim, files, earlier }: Filing) => {
    // With earlier ids d1 and d2, d3 is new and d2 is not. An empty list makes every dispute new.
    // An unknown list makes none new, because `undefined === true` is false, so an old dispute
    // can't be mistaken for this one.
    const isNew = ({ id }: P2PDispute) => earlier?.every((dispute) => dispute.id !== id) === true
    return fileDispute(
      claim,
      files,
      (dispute) => dispute.reason === claim.reason && dispute.respondentId !== user?.id && isNew(dispute),
    )
  }
  const filing = usePaymentAction(file, {
    refreshes: [['/api/p2p/disputes'], ['/api/p2p/my-trades']],
    lost: t('p2p.dispute.keptForRetry'),
    // The order counts: unsent files are handed over before `onClose` lets the draft go.
    done: (filed) => {
      toast({ title: t('p2p.dispute.submitted'), description: t('p2p.dispute.submittedDesc') })
      if (filed.unsent.length > 0) onUnsent(filed)
      // Not in `then`, which is left out when the player has gone to another tab: the draft has to go all the same.
      onClose()
      // The toast above already carries the title and the description, so there is no further text
      // to return.
      return null
    },
    hasFiles: true,
  })
  // Back walks through the wizard before it leaves it: from step 2 to 1, to 0, and only then does
  // it close.
  useBackCloses(true, () => {
    // While the request is on its way Back does nothing, just as the cancel and back buttons are
    // disabled, so the draft is still there if the answer gets lost.
    if (filing.isSending) return
    if (step > 0) setStep(step - 1)
    else onClose()
  })
  // An index outside the table falls back to the first step's texts, which also frees `shown` from
  // undefined.
  const shown = steps[step] ?? steps[0]

  // The check narrows both types from null; the button is only reachable with a summary on screen
  // or a draft lacking one of them, and in the latter case nothing is sent.
  function submit() {
    if (!trade || !reason) return
    // The default applies only while the draft has no list. Say the first attempt starts with [d1]
    // and its answer is lost, though d2 was filed. By the retry `disputes` may be [d1, d2], but
    // the draft still holds [d1], so d2 counts as new and can be recognised.
    const { earlier = disputes } = draft
    // Stored for a retry. The same value goes straight into `run` below, since the draft of this
    // render doesn't change any more.
    onChange({ earlier })
    filing.run({ claim: { tradeId: trade.id, reason, description: details }, files, earlier })
  }

  // Each step has its own way forward: the first needs a trade and a reason, the second asks for
  // nothing, as files and details may stay empty, and the third needs the tick. Files refused in
  // the second step are reported through the payment action's `refuse`.
  return (
    <div className="flex flex-col gap-4">
      <div className="flex items-center gap-3">
        <Button variant="ghost" disabled={filing.isSending} onClick={onClose} data-testid="button-close-dispute-wizard">
          {t('common.cancel')}
        </Button>
        <h2 className="min-w-0 flex-1 text-base font-semibold">{t('p2p.dispute.fileDispute')}</h2>
        <Badge variant="secondary">
          <bdi>{step + 1}/3</bdi>
        </Badge>
      </div>
      <StepIndicator step={step} />
      <Card>
        <CardHeader>
          <CardTitle>{t(shown.title)}</CardTitle>
          <CardDescription>{t(shown.description)}</CardDescription>
        </CardHeader>
        <CardContent className="flex flex-col gap-4">
          {step === 0 && (
            <ReasonStep
              trade={trade}
              onTrade={(chosen) => onChange({ trade: chosen })}
              reason={reason}
              onReason={(chosen) => onChange({ reason: chosen })}
            />
          )}
          {step === 1 && (
            <EvidenceStep
              files={files}
              onFiles={(chosen) => onChange({ files: chosen })}
              onRefused={filing.refuse}
              details={details}
              onDetails={(typed) => onChange({ details: typed })}
            />
          )}
          {step === 2 && trade && reason && (
            <>
              <Summary trade={trade} reason={reason} details={details} files={files} />
              <label htmlFor="acknowledge" className="flex items-start gap-3 text-sm">
                <Checkbox
                  id="acknowledge"
                  checked={isTrue}
                  disabled={filing.isSending}
                  onCheckedChange={(isChecked) => onChange({ isTrue: isChecked })}
                  data-testid="checkbox-acknowledge"
                />
                {t('p2p.dispute.acknowledgement')}
              </label>
            </>
          )}
        </CardContent>
        <CardFooter className="justify-end">
          {step > 0 && (
            <Button variant="outline" disabled={filing.isSending} onClick={() => setStep(step - 1)}>
              {t('common.back')}
            </Button>
          )}
          {step === 0 && (
            <Button disabled={!trade || !reason} onClick={() => setStep(1)} data-testid="button-next-step">
              {t('common.next')}
            </Button>
          )}
          {step === 1 && (
            <Button onClick={() => setStep(2)} data-testid="button-next-step-2">
              {t('common.next')}
            </Button>
          )}
          {step === 2 && (
            <Button disabled={!isTrue} loading={filing.isSending} onClick={submit} data-testid="button-submit-dispute">
              {t(filing.isSending ? 'p2p.dispute.submitting' : 'p2p.dispute.submitDispute')}
            </Button>
          )}
        </CardFooter>
      </Card>
    </div>
  )
}

/**
 * Marks steps up to the current one as reached. At `step` 1 the circles 1 and 2 are filled and so
 * is the line between them, while circle 3 and its line stay grey. Only the current step carries
 * `aria-current`.
 */
function StepIndicator({ step }: { step: number }) {
  const { t } = useI18n()
  // Each item but the first draws the line back to its predecessor. The circle's radius is 1rem
  // and the line stops 1.25rem from either centre, which leaves a gap of 0.25rem at both ends;
  // hence the width of 100% less 2.5rem. `end` instead of `right` keeps this correct in
  // right-to-left text.
  return (
    <ol className="flex items-start">
      {steps.map(({ label }, place) => (
        <li
          key={label}
          aria-current={place === step ? 'step' : undefined}
          className="relative flex flex-1 flex-col items-center gap-1.5"
        >
          {place > 0 && (
            <span
              aria-hidden
              className={cn(
                'absolute end-[calc(50%+1.25rem)] top-4 h-0.5 w-[calc(100%-2.5rem)] bg-border',
                place <= step && 'bg-primary',
              )}
            />
          )}
          <span
            className={cn(
              'flex size-8 items-center justify-center rounded-full bg-muted text-sm font-semibold text-muted-foreground',
              place <= step && 'bg-primary text-primary-foreground',
            )}
          >
            {place + 1}
          </span>
          <span className={cn('text-center text-xs text-muted-foreground', place <= step && 'font-medium text-foreground')}>
            {t(label)}
          </span>
        </li>
      ))}
    </ol>
  )
}

interface SummaryProps {
  trade: P2PTrade
  reason: DisputeReason
  details: string
  files: readonly File[]
}

/**
 * Shows the draft as it will be sent, without changing it. Details are left out when empty,
 * whereas missing files are stated in words. The files' keys are their places, since two files can
 * have the same name and the list isn't edited here.
 */
function Summary({ trade, reason, details, files }: SummaryProps) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  return (
    <div className="flex flex-col gap-5">
      <section>
        <h4 className="text-sm font-semibold">{t('p2p.dispute.tradeInfo')}</h4>
        <DetailList>
          <Detail label={t('p2p.dispute.tradeAmount')}>
            <Money>{texts.traded(trade.amount, trade.currency)}</Money>
          </Detail>
          <Detail label={t('p2p.dispute.fiatAmount')}>
            <Money>{texts.money(trade.totalPrice, trade.fiatCurrency)}</Money>
          </Detail>
          <Detail label={t('p2p.dispute.counterparty')}>
            <bdi>{trade.counterpartyUsername}</bdi>
          </Detail>
        </DetailList>
      </section>
      <section className="flex flex-col gap-1 text-sm">
        <h4 className="font-semibold">{t('p2p.dispute.disputeReason')}</h4>
        <p className="font-medium">{t(`p2p.dispute.reason.${reason}`)}</p>
        <p className="text-muted-foreground">{t(`p2p.dispute.reason.${reason}_desc`)}</p>
        {details !== '' && (
          <>
            <p className="mt-2 text-muted-foreground">{t('p2p.dispute.additionalDetails')}</p>
            <p dir="auto" className="whitespace-pre-wrap wrap-anywhere">
              <WrittenText>{details}</WrittenText>
            </p>
          </>
        )}
      </section>
      {files.length > 0 && (
        <section className="flex flex-col gap-2">
          <h4 className="text-sm font-semibold">
            {t('p2p.dispute.evidence')} ({files.length})
          </h4>
          <ul className="flex flex-wrap gap-2">
            {files.map((file, place) => (
              <li key={place} className="flex max-w-full items-center gap-2 rounded-full bg-muted px-3 py-1 text-xs">
                <FileIcon type={file.type} className="size-4 shrink-0" />
                <span dir="auto" className="truncate">
                  {file.name}
                </span>
              </li>
            ))}
          </ul>
        </section>
      )}
      {files.length === 0 && <p className="text-sm text-muted-foreground">{t('p2p.dispute.noEvidence')}</p>}
    </div>
  )
}
