import { Clock, History } from 'lucide-react'
import { useState } from 'react'
import {
  conversionsQuery,
  currencyStatsQuery,
  type ProjectCurrencyConversion,
} from '@/admin/access-finance/currency/currency-reads'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { alertKeys } from '@/admin/alerts/alert-reads'
import { PlayerName } from '@/admin/players/player-name'
import { momentText } from '@/admin/shared/moment-text'
import { ReasonDialog } from '@/admin/shared/reason-dialog'
import { LOST_DECISION, useDecision } from '@/admin/shared/use-decision'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { formatUsd } from '@/core/money/money'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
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

interface TableProps {
  conversions: readonly ProjectCurrencyConversion[]
  loading: boolean
}

const decided = [conversionsQuery.queryKey, currencyStatsQuery.queryKey, ...alertKeys]

function ApproveButton({ id }: { id: string }) {
  const approval = useApiAction(() => askApi('POST', apiPath`/api/admin/project-currency/conversions/${id}/approve`), {
    refreshes: decided,
    done: 'Conversion approved',
    failed: { title: 'Failed to approve' },
    lost: LOST_DECISION,
  })
  return (
    <Button size="sm" loading={approval.isBusy} onClick={() => approval.run()} data-testid={`button-approve-${id}`}>
      Approve
    </Button>
  )
}

interface RejectDialogProps {
  conversion: ProjectCurrencyConversion
  isOver: boolean
  onClose: () => void
}

function RejectDialog({ conversion, isOver, onClose }: RejectDialogProps) {
  const { id, baseCurrencyAmount, username } = conversion
  const rejection = useDecision(
    (reason: string) => askApi('POST', apiPath`/api/admin/project-currency/conversions/${id}/reject`, { reason }),
    {
      refreshes: decided,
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
      title="Reject Conversion"
      description="The user's base currency balance will be refunded. Please provide a reason."
      reasonLabel="Rejection Reason"
      reasonPlaceholder="Enter reason for rejection..."
      reasonTestId="textarea-reject-reason"
      cancelLabel="Cancel"
      confirmLabel="Reject & Refund"
      confirmTestId="button-confirm-reject"
      variant="destructive"
      loading={rejection.isBusy}
      onConfirm={rejection.run}
      onCancel={onClose}
    />
  )
}

/** Conversions that wait for somebody. */
export function PendingConversions({ conversions, loading }: TableProps) {
  const [refused, setRefused] = useState<ProjectCurrencyConversion | null>(null)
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
        items={conversions}
        keyOf={({ id }) => id}
        loading={loading}
        empty={<EmptyPanel icon={Clock} title="No pending conversions" />}
        marked={({ id }) => marks.isMarked(id)}
        rowTestId={({ id }) => `row-conversion-${id}`}
        actions={(conversion) => (
          <span className="inline-flex gap-2">
            <ApproveButton id={conversion.id} />
            <Button
              size="sm"
              variant="destructive"
              onClick={() => setRefused(conversion)}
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
          isOver={!conversions.some(({ id }) => id === refused.id)}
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
