import { ArrowDownToLine, ArrowUpFromLine, Check, Copy, X } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import {
  approvedAmount,
  type DecisionDraft,
  type MoneyRequest,
  referenceOf,
} from '@/admin/access-finance/transactions/request-records'
import { alertKeys } from '@/admin/alerts/alert-reads'
import { PlayerName, useStandingTerms } from '@/admin/players/player-name'
import { momentText } from '@/admin/shared/moment-text'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { copyText } from '@/core/links/copy-text'
import { AmountField } from '@/core/money/amount-field'
import { formatUsd } from '@/core/money/money'
import { ConfirmDialog } from '@/core/shared/confirm-dialog'
import { StatusBadge, type StatusLooks } from '@/core/shared/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Detail, DetailList } from '@/kit/detail-list'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Textarea } from '@/kit/textarea'
import { toast } from '@/kit/toast-manager'

const approved = { text: 'Approved', textAr: 'مقبول', variant: 'success' } as const

const requestStatuses: StatusLooks = {
  pending: { text: 'Pending', textAr: 'معلق', variant: 'secondary' },
  approved,
  completed: approved,
  rejected: { text: 'Rejected', textAr: 'مرفوض', variant: 'destructive' },
}

interface DecisionProps {
  request: MoneyRequest
  draft: DecisionDraft | undefined
  onDraft: (id: string, part: DecisionDraft) => void
  onDecided: (id: string) => void
}

interface RequestRowProps extends DecisionProps {
  /** It has unread alerts. */
  isMarked: boolean
}

/** One request: who asks for what, and the decision, which belongs to this row alone. */
export function RequestRow({ isMarked, ...decision }: RequestRowProps) {
  const { localized } = useI18n()
  const { request } = decision
  const { id, type, status, amount, approvedAmount: booked, createdAt, referenceId, description, player } = request
  const isDeposit = type === 'deposit'
  const reference = referenceOf(request)
  return (
    <li
      className={cn('flex flex-col gap-4 rounded-lg border bg-card p-4 lg:flex-row', isMarked && 'border-primary bg-primary/8')}
      data-testid={`admin-transaction-${id}`}
    >
      <div className="flex min-w-0 flex-1 flex-col gap-3">
        <div className="flex flex-wrap items-start justify-between gap-3">
          <div className="min-w-0 text-sm">
            <p className="font-semibold wrap-anywhere">
              <PlayerName player={player.username}>{player.nickname || player.username}</PlayerName>
            </p>
            <p className="text-muted-foreground">
              <bdi>@{player.username}</bdi>
              {player.accountId && (
                <>
                  {' '}
                  | <bdi>{player.accountId}</bdi>
                </>
              )}
            </p>
            <p className="text-xs text-muted-foreground">{momentText(createdAt)}</p>
          </div>
          <div className="flex flex-wrap gap-1.5">
            <Badge variant={isDeposit ? 'default' : 'secondary'}>
              {isDeposit ? <ArrowDownToLine aria-hidden /> : <ArrowUpFromLine aria-hidden />}
              {isDeposit ? localized('Deposit', 'إيداع') : localized('Withdrawal', 'سحب')}
            </Badge>
            <StatusBadge of={requestStatuses} status={status} variant="outline" />
          </div>
        </div>
        <dl className="flex flex-wrap gap-x-8 gap-y-2">
          <Figure label={localized('Requested', 'المبلغ المطلوب')}>{formatUsd(amount)}</Figure>
          {Number(booked || amount) !== Number(amount) && (
            <Figure label={localized('Approved', 'المبلغ المعتمد')}>{formatUsd(booked)}</Figure>
          )}
          <Figure label={localized('Current Balance', 'الرصيد الحالي')}>{formatUsd(player.balance)}</Figure>
        </dl>
        <div className="flex flex-col gap-0.5 text-xs text-muted-foreground">
          <p className="flex flex-wrap items-center gap-x-1.5">
            {localized('Unique Reference', 'المرجع الفريد')}:{' '}
            <bdi className="font-mono wrap-anywhere text-foreground">{reference}</bdi>
            <CopyReference id={id} reference={reference} />
          </p>
          {referenceId !== '' && referenceId !== reference && (
            <p>
              {localized('Payment Ref', 'مرجع الدفع')}:{' '}
              <bdi className="font-mono wrap-anywhere text-foreground">{referenceId}</bdi>
            </p>
          )}
          {description && (
            <p className="wrap-anywhere">
              <bdi>{description}</bdi>
            </p>
          )}
        </div>
      </div>
      <div className="lg:w-80 lg:shrink-0 lg:border-s lg:ps-4">
        {status === 'pending' ? <Decision {...decision} /> : <Outcome request={request} />}
      </div>
    </li>
  )
}

function Figure({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div>
      <dt className="text-xs text-muted-foreground">{label}</dt>
      <dd className="text-base font-semibold">
        <Money>{children}</Money>
      </dd>
    </div>
  )
}

function CopyReference({ id, reference }: { id: string; reference: string }) {
  const { localized } = useI18n()
  const copy = async () => {
    if (await copyText(reference)) {
      toast({ title: localized('Copied', 'تم النسخ'), description: localized('Reference copied', 'تم نسخ الرقم المرجعي') })
    } else {
      const description = localized('Unable to copy reference', 'تعذر نسخ الرقم المرجعي')
      toast({ variant: 'destructive', title: localized('Copy failed', 'فشل النسخ'), description })
    }
  }
  return (
    <Button
      variant="ghost"
      size="icon-sm"
      onClick={() => void copy()}
      aria-label={localized('Copy reference', 'نسخ الرقم المرجعي')}
      data-testid={`copy-reference-${id}`}
    >
      <Copy className="size-4" aria-hidden />
    </Button>
  )
}

function Decision({ request, draft, onDraft, onDecided }: DecisionProps) {
  const { localized } = useI18n()
  const { id } = request
  const { amount = request.amount, note = '' } = draft ?? {}
  const sum = approvedAmount(amount)
  const isBookable = sum !== undefined
  const [isAsked, setAsked] = useState(false)
  const returned = request.type === 'withdrawal' ? formatUsd(request.amount) : ''
  const bounds = localized('Amount must be between 0.01 and 1,000,000', 'يجب أن يكون المبلغ بين 0.01 و 1,000,000')

  const standing = useStandingTerms(request.player.username)
  const decision = useApiAction(
    async (status: 'completed' | 'rejected') => {
      await askApi('POST', apiPath`/api/admin/transactions/${id}/process`, {
        id,
        status,
        approvedAmount: status === 'completed' ? sum : undefined,
        adminNote: note.trim() || undefined,
      })
      onDecided(id)
    },
    {
      terms: (status) => (status === 'completed' && request.type === 'withdrawal' ? [standing] : []),
      refreshes: [['/api/admin/transactions'], ...alertKeys],
      done: (_, status) => {
        const title = localized('Request updated', 'تم تحديث الطلب')
        if (status === 'completed') {
          const description = localized('Transaction approved', 'تمت الموافقة على المعاملة')
          return { title, description: `${description}: ${formatUsd(sum)}` }
        }
        const description = localized('Transaction rejected', 'تم رفض المعاملة')
        const back = localized(`${returned} went back to the balance.`, `عاد ${returned} إلى الرصيد.`)
        return { title, description: returned ? `${description}. ${back}` : description }
      },
      failed: { title: localized('Update failed', 'فشل التحديث') },
      lost: localized('No answer came. Look at the list before you try again.', 'لم يصل رد. راجع القائمة قبل المحاولة مجددًا.'),
    },
  )
  const approve = () => {
    if (isBookable && sum > Number(request.amount)) setAsked(true)
    else if (isBookable) decision.run('completed')
    else toast({ variant: 'destructive', title: localized('Invalid amount', 'مبلغ غير صالح'), description: bounds })
  }
  return (
    <div className="flex flex-col gap-3">
      <FormRow
        label={localized('Approved Amount (USD)', 'المبلغ المعتمد (USD)')}
        htmlFor={`approved-amount-${id}`}
        error={!isBookable && amount !== '' && bounds}
        hint={
          isBookable &&
          sum !== approvedAmount(request.amount) && (
            <span className="text-warning">
              {localized(
                `${formatUsd(amount)} instead of the ${formatUsd(request.amount)} that were requested`,
                `${formatUsd(amount)} بدلًا من المبلغ المطلوب ${formatUsd(request.amount)}`,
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
      <FormRow label={localized('Note (optional)', 'ملاحظة (اختياري)')} htmlFor={`admin-note-${id}`}>
        <Textarea
          id={`admin-note-${id}`}
          rows={2}
          dir="auto"
          value={note}
          onChange={({ target }) => onDraft(id, { note: target.value })}
          placeholder={localized('The player reads this note', 'يقرأ اللاعب هذه الملاحظة')}
          data-testid={`admin-note-${id}`}
        />
      </FormRow>
      {returned && (
        <p className="text-xs text-muted-foreground">
          {localized(`Rejecting returns ${returned} to the balance.`, `الرفض يعيد ${returned} إلى الرصيد.`)}
        </p>
      )}
      <div className="grid grid-cols-2 gap-2">
        <Button
          variant="destructive"
          loading={decision.isPending}
          onClick={() => decision.run('rejected')}
          data-testid={`reject-transaction-${id}`}
        >
          {!decision.isPending && <X aria-hidden />}
          {localized('Reject', 'رفض')}
        </Button>
        <Button loading={decision.isPending} disabled={!isBookable} onClick={approve} data-testid={`approve-transaction-${id}`}>
          <Check aria-hidden />
          {localized('Approve', 'موافقة')}
        </Button>
      </div>
      <ConfirmDialog
        open={isAsked}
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

function Outcome({ request: { status, processedAt, adminNote } }: { request: MoneyRequest }) {
  const { localized } = useI18n()
  return (
    <DetailList>
      <Detail label={localized('Final Status', 'الحالة النهائية')}>
        <StatusBadge of={requestStatuses} status={status} variant="outline" />
      </Detail>
      <Detail label={localized('Processed', 'تمت المعالجة')}>
        {processedAt ? momentText(processedAt) : localized('N/A', 'غير متاح')}
      </Detail>
      {adminNote && (
        <Detail label={localized('Admin Note', 'ملاحظة الأدمن')}>
          <span dir="auto">{adminNote}</span>
        </Detail>
      )}
    </DetailList>
  )
}
