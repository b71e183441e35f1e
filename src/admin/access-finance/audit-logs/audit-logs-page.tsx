/*
 * Lists admin audit entries under a filter for the action and a limit on their number. The two
 * selections are the page's own state and feed the query; its answer supplies both the counters at
 * the top and the rows below. Each row looks up its icon, label and tint from the action, so the
 * page itself knows little about single actions. Loading, failure, an empty answer and a filled
 * one each have their own display.
 */
import { useQuery } from '@tanstack/react-query'
import { Clock, FileSearch } from 'lucide-react'
import { useState } from 'react'
import {
  type AdminAuditLogEntry,
  auditActionCatalog,
  auditLogQuery,
  lookOf,
} from '@/admin/access-finance/audit-logs/audit-records'
import { EnglishPage } from '@/admin/shared/page-language'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { dateIn } from '@/core/translation/format-date'
import { Badge } from '@/kit/badge'
import { IconTile } from '@/kit/icon-tile'
import { ListCard, ListSkeleton } from '@/kit/list'
import { Page, PageHeader, Section, StatTile, StatTiles } from '@/kit/page'
import { ScrollArea } from '@/kit/scroll-area'
import { Select } from '@/kit/select'
import { EmptyPanel } from '@/kit/states'
import { tints } from '@/kit/tints'

/**
 * The value 'all' is a marker for no filter: auditLogQuery replaces it with undefined before it
 * enters the query key. The other choices keep the order of the catalog.
 */
const actions = [
  { value: 'all', label: 'All Actions' },
  ...auditActionCatalog.map(({ action, label }) => ({ value: action, label })),
]
/**
 * Kept as text because the same string is the select's value, its label and the limit passed to
 * the query.
 */
const limits = ['25', '50', '100', '200'].map((limit) => ({ value: limit, label: limit }))

/**
 * Each test runs over the entries that were fetched, so the figures follow the current filter and
 * limit and don't cover the whole log. The groups overlap: a 'user_ban' entry counts under Total
 * Entries and User Actions, while 'reward_sent' counts under the total alone.
 */
const counters: { label: string; counts: (action: string) => boolean }[] = [
  { label: 'Total Entries', counts: () => true },
  { label: 'Logins', counts: (action) => action === 'login' },
  { label: 'User Actions', counts: (action) => action.startsWith('user_') },
  { label: 'Settings Changes', counts: (action) => ['settings_update', 'section_toggle', 'theme_change'].includes(action) },
]

const toTheSecond = { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit', second: '2-digit' } as const

/**
 * Keeps the first eight characters, so 'a1b2c3d4e5f6' reads 'a1b2c3d4...'. The result is for
 * display and can't be used to look anything up.
 */
const shortId = (id: string) => `${id.slice(0, 8)}...`

/** What members of staff have done, and why. */
export default function AuditLogsPage() {
  const [action, setAction] = useState('all')
  const [limit, setLimit] = useState('50')
  // Both selections are part of the query key, so changing either one starts a new request. The
  // query keeps the previous data as a placeholder, so the old rows stay up meanwhile and
  // isPending is true only when there is nothing to show yet.
  const { data, error, isPending, refetch } = useQuery(auditLogQuery(action, limit))
  // A failed poll with data still at hand leaves the list in place; the error panel needs an error
  // and no data. The tiles show a dash until data exists, so that a zero means a real count. The
  // scroll area takes keyboard focus, so the list can be scrolled without a mouse.
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          icon={FileSearch}
          title="Audit Logs"
          description="Track all admin actions and changes"
          actions={
            <>
              <Select
                value={action}
                onValueChange={setAction}
                options={actions}
                placeholder="Filter by action"
                aria-label="Filter by action"
                className="w-52"
              />
              <Select
                value={limit}
                onValueChange={setLimit}
                options={limits}
                placeholder="Limit"
                aria-label="Limit"
                className="w-24"
              />
            </>
          }
        />
        <StatTiles>
          {counters.map(({ label, counts }) => (
            <StatTile key={label} label={label} value={data ? data.filter((entry) => counts(entry.action)).length : '–'} />
          ))}
        </StatTiles>
        <Section title="Activity Log">
          {isPending && <ListSkeleton rows={5} />}
          {error && !data && (
            <ListCard>
              <QueryErrorState error={error} onRetry={() => void refetch()} />
            </ListCard>
          )}
          {data && (
            <ListCard>
              {data.length === 0 ? (
                <EmptyPanel icon={FileSearch} title="No audit logs found" />
              ) : (
                <ScrollArea className="max-h-[600px]" role="region" aria-label="Activity Log" tabIndex={0}>
                  <ul className="divide-y">
                    {data.map((entry) => (
                      <EntryRow key={entry.id} entry={entry} />
                    ))}
                  </ul>
                </ScrollArea>
              )}
            </ListCard>
          )}
        </Section>
      </Page>
    </EnglishPage>
  )
}

/**
 * Optional parts are tested for truthiness, so an empty string leaves no blank line or stray
 * separator. The entity id is nested inside the entity type and appears only together with it.
 * Details are an array, which is truthy even when empty, so their length is tested instead.
 */
function EntryRow({ entry }: { entry: AdminAuditLogEntry }) {
  const { action, entityType, entityId, reason, details, createdAt, ipAddress, adminId } = entry
  // An action outside the catalog still gets a look here, so the row needs no case of its own for
  // it.
  const { icon: Icon, label, tint } = lookOf(action)
  return (
    <li className="flex gap-3 px-4 py-3 text-sm">
      <IconTile className={tints[tint].soft}>
        <Icon className="size-5" aria-hidden />
      </IconTile>
      <div className="flex min-w-0 flex-col gap-1">
        <p className="flex flex-wrap items-center gap-2">
          <Badge variant="outline">{label}</Badge>
          {entityType && (
            <span className="text-muted-foreground">
              {entityType}
              {entityId && `: ${shortId(entityId)}`}
            </span>
          )}
        </p>
        {reason && (
          <p dir="auto" className="wrap-anywhere">
            {reason}
          </p>
        )}
        {details.length > 0 && <p className="font-mono text-xs wrap-anywhere text-muted-foreground">{details.join(', ')}</p>}
        <p className="flex flex-wrap items-center gap-x-3 gap-y-1 text-xs text-muted-foreground">
          <span className="inline-flex items-center gap-1">
            <Clock className="size-3.5" aria-hidden /> {dateIn('en-US', createdAt, toTheSecond)}
          </span>
          {ipAddress && <span className="font-mono">{ipAddress}</span>}
          <span>Admin: {shortId(adminId)}</span>
        </p>
      </div>
    </li>
  )
}
