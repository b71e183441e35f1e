import { Clock, History } from 'lucide-react'
import { useState } from 'react'
import {
  conversionsQuery,
  currencyStatsQuery,
  failedTo,
  type ProjectCurrencyConversion,
} from '@/admin/access-finance/currency/currency-reads'
import { ReasonDialog } from '@/admin/shared/reason-dialog'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { formatUsd } from '@/core/money/money'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { dateIn } from '@/core/translation/format-date'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { Money } from '@/kit/money'
import { Section } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'

const momentText = (date: string) =>
  dateIn('en-US', date, { month: 'short', day: 'numeric', year: 'numeric', hour: 'numeric', minute: '2-digit' })

const user: Column<ProjectCurrencyConversion> = {
  label: 'User',
  cell: ({ displayName, username }) => (
    <span className="flex flex-col py-1.5">
      <bdi className="font-medium">{displayName}</bdi>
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
const date: Column<ProjectCurrencyConversion> = { label: 'Date', cell: ({ createdAt }) => momentText(createdAt), phone: 'text' }

const variants: Readonly<Record<string, 'default' | 'destructive'>> = { completed: 'default', rejected: 'destructive' }

const reviewer = ({ approver, status }: ProjectCurrencyConversion) =>
  approver ? `@${approver}` : status === 'completed' ? 'Automatic' : '-'

interface TableProps {
  conversions: readonly ProjectCurrencyConversion[]
  loading: boolean
}

const decided = [conversionsQuery.queryKey, currencyStatsQuery.queryKey]

/** Conversions that wait for somebody; a decision blocks the others while it is under way. */
export function PendingConversions({ conversions, loading }: TableProps) {
  const [refused, setRefused] = useState<string | null>(null)
  const approval = useApiAction((id: string) => askApi('POST', apiPath`/api/admin/project-currency/conversions/${id}/approve`), {
    refreshes: decided,
    done: 'Conversion approved',
    failed: failedTo('approve'),
  })
  const rejection = useApiAction(
    ({ id, reason }: { id: string; reason: string }) =>
      askApi('POST', apiPath`/api/admin/project-currency/conversions/${id}/reject`, { reason }),
    {
      refreshes: decided,
      done: 'Conversion rejected and balance refunded',
      failed: failedTo('reject'),
      then: () => setRefused(null),
    },
  )
  const isBusy = approval.isPending || rejection.isPending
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
        rowTestId={({ id }) => `row-conversion-${id}`}
        actions={({ id }) => (
          <span className="inline-flex gap-2">
            <Button
              size="sm"
              loading={approval.pendingInput === id}
              disabled={isBusy}
              onClick={() => approval.run(id)}
              data-testid={`button-approve-${id}`}
            >
              Approve
            </Button>
            <Button
              size="sm"
              variant="destructive"
              disabled={isBusy}
              onClick={() => setRefused(id)}
              data-testid={`button-reject-${id}`}
            >
              Reject
            </Button>
          </span>
        )}
      />
      <ReasonDialog
        open={refused !== null}
        title="Reject Conversion"
        description="The user's base currency balance will be refunded. Please provide a reason."
        reasonLabel="Rejection Reason"
        reasonPlaceholder="Enter reason for rejection..."
        reasonTestId="textarea-reject-reason"
        cancelLabel="Cancel"
        confirmLabel="Reject & Refund"
        confirmTestId="button-confirm-reject"
        variant="destructive"
        loading={rejection.isPending}
        onConfirm={(reason) => refused !== null && rejection.run({ id: refused, reason })}
        onCancel={() => setRefused(null)}
      />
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
