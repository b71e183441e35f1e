/*
 * Draws the two lists of the payment security page: addresses by risk, and block records. The rows
 * come from the page, which owns the queries. Inspecting goes back up to it through onInspect,
 * while blocking and unblocking run here through their hooks. After such an action the queries
 * named by those hooks are refreshed, and the new rows bring the changed status and buttons with
 * them.
 */
import { RiskBadge, securityTime } from '@/admin/access-finance/payment-security/risk-badge'
import { type PaymentIpBlock, type PaymentIpUsage, riskReason } from '@/admin/access-finance/payment-security/security-reads'
import { useBlock, useUnblock } from '@/admin/access-finance/payment-security/use-blocks'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'

interface TableProps<Row> {
  /**
   * Undefined means not loaded yet, which the tables show as loading. An empty array means loaded
   * with no matches, and shows the empty text instead.
   */
  rows: readonly Row[] | undefined
  /**
   * True while the rows still belong to the previous filters, because the query keeps them as
   * placeholders until the new ones arrive.
   */
  isOutdated: boolean
  onInspect: (ipAddress: string) => void
}

/**
 * Cuts long text to one line from the md width up; narrower screens show it in full. Users of it
 * also set a title, so the cut part can still be read.
 */
const cut = 'block md:max-w-64 md:truncate'
const nothing = (text: string) => <p className="p-6 text-center text-sm text-muted-foreground">{text}</p>

/**
 * Defined outside the component because no cell needs its props. What depends on onInspect goes
 * into the table's `actions` instead.
 */
const usageColumns: Column<PaymentIpUsage>[] = [
  { label: 'IP', cell: ({ ipAddress }) => <bdi className="font-mono">{ipAddress}</bdi> },
  { label: 'Accounts', cell: ({ distinctUsers }) => distinctUsers, align: 'end' },
  { label: 'Ops', cell: ({ operationsCount }) => operationsCount, align: 'end' },
  { label: 'Types', cell: ({ operationTypesCount }) => operationTypesCount, align: 'end' },
  { label: 'Token Fails', cell: ({ tokenFailures }) => tokenFailures, align: 'end' },
  {
    label: 'Risk',
    // Shows the first reason and keeps the full list in the title, joined by '; '. With no
    // reasons, the badge stands alone.
    cell: ({ riskLevel, riskScore, riskReasons }) => (
      <span className="flex flex-col items-start gap-1 py-1.5">
        <RiskBadge level={riskLevel} score={riskScore} />
        {riskReasons.length > 0 && (
          <span className={`${cut} text-xs text-muted-foreground`} title={riskReasons.join('; ')}>
            {riskReasons[0]}
          </span>
        )}
      </span>
    ),
    phone: 'text',
  },
  { label: 'Last Seen', cell: ({ lastSeenAt }) => securityTime(lastSeenAt) },
  {
    label: 'Status',
    cell: ({ isBlocked }) => <Badge variant={isBlocked ? 'destructive' : 'outline'}>{isBlocked ? 'Blocked' : 'Allowed'}</Badge>,
    phone: 'text',
  },
]

/**
 * A component of its own because the hook can't be called inside the table's `actions` callback,
 * which runs once for each row. It also gives each row its own loading state.
 */
function BlockButton({ usage }: { usage: PaymentIpUsage }) {
  const block = useBlock()
  return (
    <Button
      size="sm"
      variant="destructive"
      loading={block.isBusy}
      onClick={() => block.run({ ipAddress: usage.ipAddress, reason: riskReason(usage) })}
      data-testid={`button-usage-block-${usage.ipAddress}`}
    >
      Block
    </Button>
  )
}

/**
 * Used by both tables, so the caller passes the test id to keep the two apart. It unblocks by
 * address, not by the id of a block record.
 */
function UnblockButton({ ipAddress, testId }: { ipAddress: string; testId: string }) {
  const unblock = useUnblock(ipAddress)
  return (
    <Button size="sm" variant="secondary" loading={unblock.isBusy} onClick={() => unblock.run()} data-testid={testId}>
      Unblock
    </Button>
  )
}

/**
 * isBlocked decides which button a row gets, so a row offers blocking or unblocking but not both.
 * The switch between them comes with refreshed rows; nothing is flipped locally.
 */
export function IpUsageTable({ rows, isOutdated, onInspect }: TableProps<PaymentIpUsage>) {
  return (
    <DataTable
      label="Payment IP Usage Intelligence"
      columns={usageColumns}
      items={rows ?? []}
      keyOf={({ ipAddress }) => ipAddress}
      loading={rows === undefined}
      isOutdated={isOutdated}
      empty={nothing('No payment IP activity found for this filter set.')}
      actions={(usage) => (
        <span className="inline-flex gap-2">
          <Button
            size="sm"
            variant="outline"
            onClick={() => onInspect(usage.ipAddress)}
            data-testid={`button-investigate-${usage.ipAddress}`}
          >
            Inspect
          </Button>
          {usage.isBlocked ? (
            <UnblockButton ipAddress={usage.ipAddress} testId={`button-usage-unblock-${usage.ipAddress}`} />
          ) : (
            <BlockButton usage={usage} />
          )}
        </span>
      )}
    />
  )
}

const blockColumns: Column<PaymentIpBlock>[] = [
  { label: 'IP', cell: ({ ipAddress }) => <bdi className="font-mono">{ipAddress}</bdi> },
  {
    label: 'Reason',
    // The reason can be free text in another script, so dir="auto" lets its own letters set the
    // direction.
    cell: ({ blockReason }) => (
      <span dir="auto" className={cut} title={blockReason}>
        {blockReason}
      </span>
    ),
    phone: 'text',
  },
  {
    label: 'Type',
    cell: ({ autoBlocked }) => (
      <Badge variant={autoBlocked ? 'destructive' : 'secondary'}>{autoBlocked ? 'Auto' : 'Manual'}</Badge>
    ),
    phone: 'text',
  },
  { label: 'Blocked At', cell: ({ blockedAt }) => securityTime(blockedAt) },
]

/**
 * Keyed by record id rather than address, so several records of one address remain separate rows.
 */
export function BlockedIpsTable({ rows, isOutdated, onInspect }: TableProps<PaymentIpBlock>) {
  return (
    <DataTable
      label="Global Payment IP Blocks"
      columns={blockColumns}
      items={rows ?? []}
      keyOf={({ id }) => id}
      loading={rows === undefined}
      isOutdated={isOutdated}
      empty={nothing('No blocked IP records for current filter.')}
      actions={({ ipAddress }) => (
        <span className="inline-flex gap-2">
          <Button
            size="sm"
            variant="outline"
            onClick={() => onInspect(ipAddress)}
            data-testid={`button-blocked-inspect-${ipAddress}`}
          >
            Inspect
          </Button>
          <UnblockButton ipAddress={ipAddress} testId={`button-unblock-${ipAddress}`} />
        </span>
      )}
    />
  )
}
