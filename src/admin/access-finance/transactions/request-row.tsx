import { ArrowDownToLine, ArrowUpFromLine, Copy } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { RequestDecision, type RequestDecisionProps } from '@/admin/access-finance/transactions/request-decision'
import { type MoneyRequest, referenceOf } from '@/admin/access-finance/transactions/request-records'
import { PlayerName } from '@/admin/players/player-name'
import { momentText } from '@/admin/shared/moment-text'
import { copyText } from '@/core/links/copy-text'
import { formatUsd } from '@/core/money/money'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { toast } from '@/kit/toast-manager'
import { WrittenText } from '@/kit/written-text'

const approved = { text: 'Approved', textAr: 'مقبول', variant: 'success' } as const

const requestStatuses: StatusLooks = {
  pending: { text: 'Pending', textAr: 'معلق', variant: 'secondary' },
  approved,
  completed: approved,
  rejected: { text: 'Rejected', textAr: 'مرفوض', variant: 'destructive' },
}

interface RequestRowProps extends RequestDecisionProps {
  /** It has unread alerts. */
  isMarked: boolean
  /** These two are set once the request has left the list. */
  inert?: boolean
  'data-left'?: string
}

/** One request: who asks for what, and what has become of it. */
export function RequestRow({ isMarked, inert, 'data-left': outcome, ...decision }: RequestRowProps) {
  const { localized } = useI18n()
  const { request } = decision
  const { id, type, status, amount, approvedAmount: booked, createdAt, referenceId, description, player } = request
  const isDeposit = type === 'deposit'
  const reference = referenceOf(request)
  const isOpen = status === 'pending'
  // A decided request keeps its height: a colleague decides it, and the next one's buttons would move under a pointer that waits.
  const [keepsHeight] = useState(isOpen)
  return (
    <li
      inert={inert}
      data-left={outcome}
      className={cn('flex flex-col gap-3 rounded-lg border bg-card p-3 sm:gap-4 sm:p-4 lg:flex-row', isMarked && 'border-primary bg-primary/8')}
      data-testid={`admin-transaction-${id}`}
    >
      <div className="flex min-w-0 flex-1 flex-col gap-2 sm:gap-3">
        <div className="text-sm">
          <div className="flex flex-wrap items-start justify-between gap-x-3 gap-y-1">
            <p className="min-w-0 font-semibold wrap-anywhere">
              <PlayerName player={player.username}>{player.nickname || player.username}</PlayerName>
            </p>
            <div className="flex flex-wrap gap-1.5">
              <Badge variant={isDeposit ? 'default' : 'secondary'}>
                {isDeposit ? <ArrowDownToLine aria-hidden /> : <ArrowUpFromLine aria-hidden />}
                {isDeposit ? localized('Deposit', 'إيداع') : localized('Withdrawal', 'سحب')}
              </Badge>
              <StatusBadge of={requestStatuses} status={status} variant="outline" />
            </div>
          </div>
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
        <dl className="flex flex-wrap gap-x-8 gap-y-2">
          <Figure label={localized('Requested', 'المبلغ المطلوب')}>{formatUsd(amount)}</Figure>
          {Number(booked || amount) !== Number(amount) && (
            <Figure label={localized('Approved', 'المبلغ المعتمد')}>{formatUsd(booked)}</Figure>
          )}
          <Figure label={localized('Current Balance', 'الرصيد الحالي')}>{formatUsd(player.balance)}</Figure>
        </dl>
        <div className="flex flex-wrap gap-x-4 gap-y-0.5 text-xs text-muted-foreground sm:flex-col">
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
              <bdi>
                <WrittenText>{description}</WrittenText>
              </bdi>
            </p>
          )}
        </div>
      </div>
      <div className="grid grid-cols-1 *:[grid-area:1/1] lg:w-80 lg:shrink-0 lg:border-s lg:ps-4">
        {(isOpen || keepsHeight) && (
          <div className={cn(!isOpen && 'invisible')}>
            <RequestDecision {...decision} />
          </div>
        )}
        {!isOpen && <Outcome request={request} />}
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
      className="-my-2.5"
      onClick={() => void copy()}
      aria-label={localized('Copy reference', 'نسخ الرقم المرجعي')}
      data-testid={`copy-reference-${id}`}
    >
      <Copy className="size-4" aria-hidden />
    </Button>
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
          <span dir="auto">
            <WrittenText>{adminNote}</WrittenText>
          </span>
        </Detail>
      )}
    </DetailList>
  )
}
