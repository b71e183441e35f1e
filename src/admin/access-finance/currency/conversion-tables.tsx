import { Clock, History } from 'lucide-react'
import { useState } from 'react'
import {
  conversionsQuery,
  currencyStatsQuery,
  type ProjectCurrencyConversion,
} from '@/admin/access-finance/currency/currency-reads'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { alertKeys } from '@/admin/alerts/alert-reads'
import { PlayerName, useStandingTerms } from '@/admin/players/player-name'
import { momentText } from '@/admin/shared/moment-text'
import { READ_BY_PLAYER, ReasonDialog } from '@/admin/shared/reason-dialog'
import { LOST_DECISION, useDecision } from '@/admin/shared/use-decision'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { formatUsd } from '@/core/money/money'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { forgetStaffDraft } from '@/core/actions/drafts'
import { isolated } from '@/core/translation/isolated'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { Money } from '@/kit/money'
import { Section } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'

const user: Column<ProjectCurrencyConversion> = {
  label: 'User',
  cell: ({ displayName, username }) => (
    <span className="flex flex-col py-1.5">
      <span>
        <PlayerName player={username} className="font-medium">
          {displayName}
        </PlayerName>
      </span>
      <bdi className="text-xs text-muted-foreground">@{username}</bdi>
    </span>
  ),
}
const base: Column<ProjectCurrencyConversion> = {
  label: 'Base Amount',
  cell: ({ baseCurrencyAmount }) => <Money>{formatUsd(baseCurrencyAmount)}</Money>,
  align: 'end',
  phone: 'end',
}
const net: Column<ProjectCurrencyConversion> = {
  label: 'Net',
  cell: ({ netAmount }) => <ProjectCurrencyAmount amount={netAmount} />,
  align: 'end',
  phone: 'end',
}
const date: Column<ProjectCurrencyConversion> = { label: 'Date', cell: ({ createdAt }) => momentText(createdAt, 'en-US'), phone: 'text' }

const variants: Readonly<Record<string, 'default' | 'destructive'>> = { completed: 'default', rejected: 'destructive' }

const reviewer = ({ approver, status }: ProjectCurrencyConversion) =>
  approver ? `@${approver}` : status === 'completed' ? 'Automatic' : '-'

export const isUndecided = ({ status }: ProjectCurrencyConversion): boolean => status === 'pending'

interface TableProps {
  /** All that were loaded. */
  conversions: readonly ProjectCurrencyConversion[]
  loading: boolean
}

const decisionKeys = [conversionsQuery.queryKey, currencyStatsQuery.queryKey, ...alertKeys]

interface DecisionProps {
  conversion: ProjectCurrencyConversion
  onDecided: () => void
}

/** Names the conversion in a button's label: a screen reader reads the button without its row. */
const askedIn = ({ baseCurrencyAmount, username }: ProjectCurrencyConversion) =>
  `${formatUsd(baseCurrencyAmount)}, ${isolated(username)}`

function ApproveButton({ conversion, onDecided }: DecisionProps) {
  const { id, username } = conversion
  const standing = useStandingTerms(username)
  const approval = useApiAction(() => askApi('POST', apiPath`/api/admin/project-currency/conversions/${id}/approve`), {
    terms: [standing],
    refreshes: decisionKeys,
    done: { title: 'Conversion approved', description: askedIn(conversion) },
    failed: { title: 'Failed to approve' },
    then: onDecided,
    lost: LOST_DECISION,
  })
  return (
    <Button
      size="sm"
      loading={approval.isBusy}
      onClick={() => approval.run()}
      aria-label={`Approve ${askedIn(conversion)}`}
      data-testid={`button-approve-${id}`}
    >
      Approve
    </Button>
  )
}

interface RejectDialogProps extends DecisionProps {
  isOver: boolean
  onClose: () => void
}

function RejectDialog({ conversion, isOver, onDecided, onClose }: RejectDialogProps) {
  const { id, baseCurrencyAmount, username } = conversion
  const draft = `refused conversion ${id}`
  const rejection = useDecision(
    async (reason: string) => {
      await askApi('POST', apiPath`/api/admin/project-currency/conversions/${id}/reject`, { reason })
      forgetStaffDraft(draft)
      onDecided()
    },
    {
      refreshes: decisionKeys,
      done: {
        title: 'Conversion rejected and balance refunded',
        description: `${formatUsd(baseCurrencyAmount)} went back to ${username}.`,
      },
      failed: 'Failed to reject',
      isOver,
      onClose,
    },
  )
  return (
    <ReasonDialog
      open
      draft={draft}
      title="Reject Conversion"
      description={`${askedIn(conversion)}: The user's base currency balance will be refunded. Please provide a reason.`}
      reasonLabel="Rejection Reason"
      reasonPlaceholder="Enter reason for rejection..."
      reasonHint={READ_BY_PLAYER}
      reasonTestId="textarea-reject-reason"
      cancelLabel="Cancel"
      confirmLabel="Reject & Refund"
      confirmTestId="button-confirm-reject"
      variant="destructive"
      loading={rejection.isSending}
      onConfirm={rejection.run}
      onCancel={onClose}
    />
  )
}

/** Conversions that wait for somebody. */
export function PendingConversions({ conversions, loading }: TableProps) {
  const [refused, setRefused] = useState<ProjectCurrencyConversion | null>(null)
  // The list holds the newest hundred: one that has left it may still be pending.
  const { status = 'pending' } = conversions.find(({ id }) => id === refused?.id) ?? {}
  const marks = useAlertMarks('/admin/currency', 'conversion')
  return (
    <Section title="Pending Conversions" description="Review and approve/reject pending conversion requests">
      <DataTable
        label="Pending Conversions"
        columns={[
          user,
          base,
          net,
          { label: 'Commission', cell: ({ commissionAmount }) => <Money>{formatUsd(commissionAmount)}</Money>, align: 'end' },
          date,
        ]}
        items={conversions.filter(isUndecided)}
        keyOf={({ id }) => id}
        stay="lookup"
        loading={loading}
        empty={<EmptyPanel icon={Clock} title="No pending conversions" />}
        marked={({ id }) => marks.isMarked(id)}
        rowTestId={({ id }) => `row-conversion-${id}`}
        actions={(conversion) => (
          <span className="inline-flex gap-2 max-sm:flex-col">
            <ApproveButton conversion={conversion} onDecided={() => marks.markRead(conversion.id)} />
            <Button
              size="sm"
              variant="destructive"
              onClick={() => setRefused(conversion)}
              aria-label={`Reject ${askedIn(conversion)}`}
              data-testid={`button-reject-${conversion.id}`}
            >
              Reject
            </Button>
          </span>
        )}
      />
      {refused && (
        <RejectDialog
          key={refused.id}
          conversion={refused}
          isOver={status !== 'pending'}
          onDecided={() => marks.markRead(refused.id)}
          onClose={() => setRefused(null)}
        />
      )}
    </Section>
  )
}

export function ConversionHistory({ conversions, loading }: TableProps) {
  return (
    <Section title="Conversion History" description="All conversion requests and their outcomes">
      <DataTable
        label="Conversion History"
        columns={[
          user,
          base,
          net,
          {
            label: 'Status',
            cell: ({ status }) => <Badge variant={variants[status] ?? 'secondary'}>{status}</Badge>,
            phone: 'end',
          },
          date,
          { label: 'Reviewed By', cell: (conversion) => <bdi>{reviewer(conversion)}</bdi>, phone: 'text' },
        ]}
        items={conversions}
        keyOf={({ id }) => id}
        loading={loading}
        empty={<EmptyPanel icon={History} title="No conversion history" />}
        rowTestId={({ id }) => `row-history-${id}`}
      />
    </Section>
  )
}
