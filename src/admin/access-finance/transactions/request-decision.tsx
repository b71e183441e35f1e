import { Check, X } from 'lucide-react'
import { useState } from 'react'
import { approvedAmount, type DecisionDraft, type MoneyRequest } from '@/admin/access-finance/transactions/request-records'
import { alertKeys } from '@/admin/alerts/alert-reads'
import { useStandingTerms } from '@/admin/players/player-name'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { AmountField } from '@/core/money/amount-field'
import { formatUsd } from '@/core/money/money'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { isolated } from '@/core/translation/isolated'
import { Button } from '@/kit/button'
import { staysAsSent } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'
import { forgetErrors, toast } from '@/kit/toast-manager'

/** On phones label and field share a line; what is wrong stands below both. */
const besideLabel = 'max-sm:grid max-sm:grid-cols-1 max-sm:min-[20rem]:grid-cols-[6.5rem_minmax(0,1fr)] max-sm:items-center max-sm:gap-y-1 max-sm:*:[p]:col-span-full'

export interface RequestDecisionProps {
  /** Its place in the list. */
  place: number
  request: MoneyRequest
  draft: DecisionDraft | undefined
  onDraft: (id: string, part: DecisionDraft) => void
  /** `decision` says how: "Approved $40.00". */
  onDecided: (id: string, decision: string) => void
}

/** How much is approved, or why nothing is. It belongs to this request alone. */
export function RequestDecision({ place, request, draft, onDraft, onDecided }: RequestDecisionProps) {
  const { localized } = useI18n()
  const { id, player } = request
  const name = isolated(player.nickname || player.username)
  const { amount = request.amount, note = '' } = draft ?? {}
  const sum = approvedAmount(amount)
  const isTooMuch = request.type === 'withdrawal' && (sum ?? 0) > Number(request.amount)
  const isBookable = sum !== undefined && !isTooMuch
  const [isAsked, setAsked] = useState(false)
  const returned = request.type === 'withdrawal' ? formatUsd(request.amount) : ''
  const bounds = isTooMuch
    ? localized('No more can be paid out than was asked for', 'لا يمكن دفع أكثر من المبلغ المطلوب')
    : localized('Amount must be between 0.01 and 1,000,000', 'يجب أن يكون المبلغ بين 0.01 و 1,000,000')

  const standing = useStandingTerms(player.username)
  const decision = useApiAction(
    async (status: 'completed' | 'rejected') => {
      await askApi('POST', apiPath`/api/admin/transactions/${id}/process`, {
        id,
        status,
        approvedAmount: status === 'completed' ? sum : undefined,
        adminNote: note.trim() || undefined,
      })
      onDecided(id, status === 'completed' ? `${localized('Approved', 'مقبول')} ${formatUsd(sum)}` : localized('Rejected', 'مرفوض'))
      return sum
    },
    {
      terms: (status) => (status === 'completed' && request.type === 'withdrawal' ? [standing] : []),
      refreshes: [['/api/admin/transactions'], ...alertKeys],
      done: (booked, status) => {
        // The next row's answer takes its place: they would pile up over the rows that wait.
        const answer = { of: 'decisions', title: localized('Request updated', 'تم تحديث الطلب') }
        if (status === 'completed') {
          const description = localized('Transaction approved', 'تمت الموافقة على المعاملة')
          return { ...answer, description: `${description}: ${formatUsd(booked)}, ${name}` }
        }
        const description = `${localized('Transaction rejected', 'تم رفض المعاملة')}: ${formatUsd(request.amount)}, ${name}`
        const back = localized(`${returned} went back to the balance.`, `عاد ${returned} إلى الرصيد.`)
        return { ...answer, description: returned ? `${description}. ${back}` : description }
      },
      failed: { title: localized('Update failed', 'فشل التحديث') },
      lost: `${formatUsd(request.amount)}, ${name}. ${localized('No answer came. Look at the list before you try again.', 'لم يصل رد. راجع القائمة قبل المحاولة مجددًا.')}`,
    },
  )
  const approve = () => {
    forgetErrors(id)
    if (isBookable && sum > Number(request.amount)) setAsked(true)
    else if (isBookable) decision.run('completed')
    else toast({ of: id, variant: 'destructive', title: localized('Invalid amount', 'مبلغ غير صالح'), description: bounds })
  }
  return (
    <div className="flex flex-col gap-2 sm:gap-3" {...staysAsSent(decision.isSending)}>
      <FormRow
        className={besideLabel}
        label={localized('Approved Amount (USD)', 'المبلغ المعتمد (USD)')}
        htmlFor={`approved-amount-${id}`}
        error={!isBookable && amount !== '' && bounds}
        hint={
          isBookable &&
          sum !== approvedAmount(request.amount) && (
            <span className="text-warning">
              {localized(
                `${formatUsd(sum)} instead of the ${formatUsd(request.amount)} that were requested`,
                `${formatUsd(sum)} بدلًا من المبلغ المطلوب ${formatUsd(request.amount)}`,
              )}
            </span>
          )
        }
      >
        <AmountField
          id={`approved-amount-${id}`}
          value={amount}
          onValueChange={(text) => onDraft(id, { amount: text })}
          currency="USD"
          data-testid={`approved-amount-${id}`}
        />
      </FormRow>
      <FormRow
        className={besideLabel}
        label={localized('Note (optional)', 'ملاحظة (اختياري)')}
        htmlFor={`admin-note-${id}`}
      >
        <Textarea
          id={`admin-note-${id}`}
          rows={1}
          className="field-sizing-content min-h-16 max-sm:min-h-11"
          dir="auto"
          value={note}
          onChange={({ target }) => onDraft(id, { note: target.value })}
          placeholder={localized('The player reads it', 'يقرأها اللاعب')}
          data-testid={`admin-note-${id}`}
        />
      </FormRow>
      {returned && (
        <p className="text-xs text-muted-foreground">
          {localized(`Rejecting returns ${returned} to the balance.`, `الرفض يعيد ${returned} إلى الرصيد.`)}
        </p>
      )}
      {/* The request above is decided and this one moves up under the pointer: new buttons take no press at first. */}
      <div key={place} className="grid grid-cols-2 gap-2 max-[20rem]:*:flex-wrap">
        <Button
          variant="destructive"
          loading={decision.isBusy}
          onClick={() => decision.run('rejected')}
          aria-label={`${localized('Reject', 'رفض')} ${formatUsd(request.amount)}, ${name}`}
          data-testid={`reject-transaction-${id}`}
        >
          <X aria-hidden />
          {localized('Reject', 'رفض')}
        </Button>
        <Button
          loading={decision.isBusy}
          disabled={!isBookable}
          onClick={approve}
          aria-label={`${localized('Approve', 'موافقة')} ${formatUsd(sum)}, ${name}`}
          data-testid={`approve-transaction-${id}`}
        >
          <Check aria-hidden />
          {localized('Approve', 'موافقة')}
        </Button>
      </div>
      <ConfirmDialog
        open={isAsked && request.status === 'pending'}
        title={localized(`Approve ${formatUsd(sum)}?`, `هل توافق على ${formatUsd(sum)}؟`)}
        description={localized(
          `The player asked for ${formatUsd(request.amount)}. This is more.`,
          `طلب اللاعب ${formatUsd(request.amount)}، وهذا أكثر.`,
        )}
        confirmLabel={localized(`Approve ${formatUsd(sum)}`, `الموافقة على ${formatUsd(sum)}`)}
        confirmTestId={`confirm-more-${id}`}
        onConfirm={() => {
          setAsked(false)
          decision.run('completed')
        }}
        onCancel={() => setAsked(false)}
      />
    </div>
  )
}
