/*
 * Shows what the server knows about one IP address over a window of hours, read afresh through
 * investigationQuery when the address or window changes. Loading and failure are answered first,
 * so the rest can count on having data. Below that come the figures and the block verdict, then
 * the evidence and the accounts, and last two lists of recent events that share their first three
 * columns. It changes nothing itself: blocking and unblocking happen in the tables that open it.
 */
import { useQuery } from '@tanstack/react-query'
import { RiskBadge, securityTime } from '@/admin/access-finance/payment-security/risk-badge'
import { investigationQuery } from '@/admin/access-finance/payment-security/security-reads'
import { PlayerName } from '@/admin/players/player-name'
import { capitalised } from '@/core/helpers/capitalised'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { type Column, DataTable } from '@/kit/data-table'
import { Section, StatTile } from '@/kit/page'

/**
 * The fields that payment activities and token events have in common. Columns typed on these alone
 * fit both lists, though their rows carry further fields such as requestPath or status.
 */
type Named = Readonly<Record<'username' | 'createdAt' | 'operation', string>>

/**
 * These three columns stand first in both event tables, and each table adds one of its own. A
 * change here shows in both.
 */
const time: Column<Named> = { label: 'Time', cell: ({ createdAt }) => securityTime(createdAt), phone: 'text' }
const user: Column<Named> = { label: 'User', cell: ({ username }) => <bdi>{username}</bdi>, phone: 'title' }
const operation: Column<Named> = { label: 'Operation', cell: (event) => event.operation, phone: 'text' }

/**
 * A plain function rather than a component: it is called in place to give a table its `empty`
 * content, and stands in for the badges when there is no operation mix.
 */
const nothing = (text: string) => <p className="p-4 text-sm text-muted-foreground">{text}</p>

/**
 * Badge colours for the token tallies. The keys must match those of tokenCounts in
 * investigationQuery: Object.entries gives them back as plain strings, so the cast further down
 * hides a missing one from the type checker. The event list colours its statuses by a rule of its
 * own.
 */
const tokenVariants = {
  pending: 'outline',
  completed: 'outline',
  failed: 'destructive',
  cancelled: 'secondary',
  expired: 'secondary',
} as const

/** Everything known about one address within the window. */
export function IpInvestigation({ ipAddress, windowHours }: { ipAddress: string; windowHours: number }) {
  // The address and window are part of the query key, so another window means another cache entry.
  // No earlier data is kept as a placeholder, so one address's figures can't appear under
  // another's title.
  const { data, error, isPending, refetch } = useQuery(investigationQuery(ipAddress, windowHours))
  // Pending means that nothing has loaded yet. A later refetch in the background leaves the shown
  // data in place.
  if (isPending) return <p role="status">Loading investigation data...</p>
  // Past the pending state, missing data means that the read failed with nothing to fall back on.
  // If a refetch fails after an earlier success, data is still defined and stays on screen.
  if (data === undefined)
    return <QueryErrorState error={error} otherwise="No details available for this IP." onRetry={() => void refetch()} />
  // A block of null reads as Allowed. A block with an empty reason still reads as Blocked, just
  // without the reason line. Risk Evidence disappears when there are no reasons, while the other
  // lists stay and say that they are empty.
  return (
    // Nothing in it can be pressed: without a focus of its own, keys couldn't scroll it.
    <div role="region" aria-label="Investigation" tabIndex={0} className="flex flex-col gap-4">
      <div className="grid grid-cols-2 gap-3 sm:grid-cols-4">
        <StatTile label="Distinct Accounts" value={data.distinctUsers} />
        <StatTile label="Operations" value={data.operationsCount} />
        <StatTile label="Token Failures" value={data.tokenFailures} />
        <StatTile label="Risk" value={data.riskScore} hint={<RiskBadge level={data.riskLevel} />} />
      </div>
      <div className="flex flex-col gap-1 rounded-md bg-muted p-3 text-sm">
        <p className="flex flex-wrap items-center gap-x-4 gap-y-1">
          <Badge variant={data.block ? 'destructive' : 'outline'}>{data.block ? 'Blocked' : 'Allowed'}</Badge>
          <span>Recommendation: {data.recommendedAction}</span>
          <span>Window: {data.windowHours}h</span>
          <span>First Seen: {securityTime(data.firstSeenAt)}</span>
          <span>Last Seen: {securityTime(data.lastSeenAt)}</span>
        </p>
        {data.block?.reason && <p dir="auto">Block reason: {data.block.reason}</p>}
      </div>
      {data.riskReasons.length > 0 && (
        <Section title="Risk Evidence">
          <ul className="text-sm">
            {data.riskReasons.map((reason) => (
              <li key={reason}>- {reason}</li>
            ))}
          </ul>
        </Section>
      )}
      <Section title="Operation Mix">
        {data.operationsByType.length === 0 ? (
          nothing('No operation mix data in this window.')
        ) : (
          <p className="flex flex-wrap gap-2">
            {data.operationsByType.map((kind) => (
              <Badge key={kind.operation} variant="secondary">
                {kind.operation}: {kind.count}
              </Badge>
            ))}
          </p>
        )}
      </Section>
      <Section title="Accounts Using This IP">
        <DataTable
          label="Accounts Using This IP"
          columns={[
            { label: 'User', cell: ({ username }) => <PlayerName player={username} /> },
            { label: 'Nickname', cell: ({ nickname }) => <bdi>{nickname || '-'}</bdi>, phone: 'text' },
            { label: 'Account ID', cell: ({ accountId }) => <bdi className="font-mono">{accountId || '-'}</bdi>, phone: 'text' },
            { label: 'Operations', cell: ({ operationsCount }) => operationsCount, align: 'end', phone: 'end' },
            { label: 'Last Seen', cell: ({ lastSeenAt }) => securityTime(lastSeenAt) },
          ]}
          items={data.users}
          keyOf={({ userId }) => userId}
          empty={nothing('No accounts in this time window.')}
        />
      </Section>
      <div className="grid gap-6 lg:grid-cols-2 [&>*]:min-w-0">
        <Section title="Recent Payment Activity">
          <DataTable
            label="Recent Payment Activity"
            columns={[
              time,
              user,
              operation,
              {
                label: 'Path',
                // Long paths are cut to keep the column narrow, so the title carries the whole
                // path.
                cell: ({ requestPath }) => (
                  <span className="block max-w-28 truncate font-mono text-xs" title={requestPath}>
                    {requestPath}
                  </span>
                ),
              },
            ]}
            items={data.activities}
            keyOf={({ userId, createdAt, requestPath }) => `${userId} ${createdAt} ${requestPath}`}
            empty={nothing('No recent payment activity for this IP.')}
          />
        </Section>
        <Section title="Operation Token Outcomes">
          <p className="flex flex-wrap gap-2">
            {Object.entries(data.tokenCounts).map(([status, count]) => (
              <Badge key={status} variant={tokenVariants[status as keyof typeof tokenVariants]}>
                {capitalised(status)}: {count}
              </Badge>
            ))}
          </p>
          <DataTable
            label="Operation Token Outcomes"
            columns={[
              time,
              user,
              operation,
              {
                label: 'Status',
                // Failed and expired stand out in red, and other statuses get an outline:
                // 'expired' is destructive, 'completed' is not.
                cell: ({ status }) => (
                  <Badge variant={status === 'failed' || status === 'expired' ? 'destructive' : 'outline'}>{status}</Badge>
                ),
                phone: 'end',
              },
            ]}
            items={data.tokenEvents}
            keyOf={({ token, status }) => `${token} ${status}`}
            empty={nothing('No recent token events for this IP.')}
          />
        </Section>
      </div>
    </div>
  )
}
