/*
 * Runs the payment security console: it holds the filters, reads the mode, the overview, the
 * blocks and the IP usage, and hands the rows to two tables. The filters feed the query keys, so
 * changing one fetches a matching list while the earlier rows stay up as placeholders. Either
 * table can name an address to inspect, which opens the investigation dialog for the same window.
 * Changing the mode or blocking an address goes through actions that name the query keys to
 * refresh, so the page passes no results around by hand.
 */
import { useQuery } from '@tanstack/react-query'
import { RotateCw, ShieldBan } from 'lucide-react'
import { useState } from 'react'
import { IpInvestigation } from '@/admin/access-finance/payment-security/ip-investigation'
import {
  blockedIpsQuery,
  countFrom,
  ipUsageQuery,
  SECURITY_PATH,
  securityModeQuery,
  securityOverviewQuery,
} from '@/admin/access-finance/payment-security/security-reads'
import { BlockedIpsTable, IpUsageTable } from '@/admin/access-finance/payment-security/security-tables'
import { useBlock } from '@/admin/access-finance/payment-security/use-blocks'
import { EnglishPage } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { recordOf } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useRestingText } from '@/core/helpers/use-resting-text'
import { Button } from '@/kit/button'
import { Card, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Chip } from '@/kit/filter-bar'
import { Form } from '@/kit/form'
import { ListCard } from '@/kit/list'
import { Page, PageHeader, Section, StatTile, StatTiles } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { Select } from '@/kit/select'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

/**
 * Values are hours written as text, because the select's state is a string: 7d is 7 × 24 = '168'
 * and 30d is '720'. The page starts at '72', which has to stay among them for the select to show a
 * choice.
 */
const windows = [
  { value: '24', label: '24h' },
  { value: '72', label: '72h' },
  { value: '168', label: '7d' },
  { value: '720', label: '30d' },
]

/**
 * Reads the mode by itself instead of taking a prop. The caption and the page use the same query
 * key, so all three share one cache entry and change together.
 */
function ModeButton() {
  const { data: mode } = useQuery(securityModeQuery)
  const isNotifyOnly = mode === 'notify_only'
  // Takes the mode to switch to. The overview key leaves out the window, so by prefix matching it
  // covers the figures of every window, not just the one on screen.
  const change = useApiAction((next: string) => askApi('PATCH', `${SECURITY_PATH}/config`, { mode: next }), {
    refreshes: [securityModeQuery.queryKey, [`${SECURITY_PATH}/overview`]],
    // The message follows the mode in the server's answer, not the one that was asked for.
    done: (answer) => ({
      title: 'Payment security mode updated',
      description:
        recordOf(answer).mode === 'auto_block'
          ? 'Automatic blocking is now ON.'
          : 'Notify-only mode is ON. Manual blocking remains available.',
    }),
  })
  // Disabled until the mode is known. With mode undefined, isNotifyOnly is false, so a click would
  // ask for 'notify_only' without knowing what is set now.
  return (
    <Button
      variant={isNotifyOnly ? 'outline' : 'default'}
      loading={change.isBusy}
      disabled={mode === undefined}
      onClick={() => change.run(isNotifyOnly ? 'auto_block' : 'notify_only')}
      data-testid="button-toggle-payment-security-mode"
    >
      {isNotifyOnly ? 'Switch to Auto Block' : 'Switch to Notify Only'}
    </Button>
  )
}

function ModeCaption() {
  const { data: mode } = useQuery(securityModeQuery)
  // The keys must cover both values that securityModeQuery can select, or the lookup below no
  // longer type-checks. Until the mode arrives, a dash stands in its place.
  const names = { notify_only: 'Notify Only (manual decisions)', auto_block: 'Auto Block + Manual' }
  return <span data-testid="payment-security-mode-caption">Mode: {mode ? names[mode] : '–'}</span>
}

/**
 * Serves twice: as the text the reason field starts with, and as what is sent when that field is
 * left blank. A manual block therefore goes out with a reason in either case.
 */
const USUAL_REASON = 'Manual payment fraud block'

function ManualBlock() {
  const [ipAddress, setIpAddress] = useState('')
  const [reason, setReason] = useState(USUAL_REASON)
  // What follows a block is clearing the address alone. The reason stays, so several addresses can
  // be blocked for the same cause without typing it again.
  const block = useBlock(() => setIpAddress(''))
  return (
    <Card className="@container">
      <CardHeader>
        <CardTitle>Manual Global IP Block</CardTitle>
        <CardDescription>
          Immediately block a suspicious IP from deposit, withdraw, conversion, and P2P payment operations.
        </CardDescription>
      </CardHeader>
      <Form
        className="grid items-end gap-4 px-4 sm:px-5 @2xl:grid-cols-[1fr_2fr_auto]"
        onSubmit={() => block.run({ ipAddress: ipAddress.trim(), reason: reason.trim() || USUAL_REASON })}
      >
        <TextFormRow
          id="manual-ip"
          label="IP Address"
          placeholder="e.g. 203.0.113.18"
          value={ipAddress}
          onValueChange={setIpAddress}
          data-testid="input-manual-ip"
        />
        <TextFormRow
          id="manual-reason"
          label="Reason"
          placeholder="fraud ring / account farming / abuse pattern"
          value={reason}
          onValueChange={setReason}
          data-testid="input-manual-reason"
        />
        <Button
          type="submit"
          variant="destructive"
          loading={block.isSending}
          disabled={ipAddress.trim() === ''}
          data-testid="button-manual-block-ip"
        >
          <ShieldBan aria-hidden /> Block IP
        </Button>
      </Form>
    </Card>
  )
}

/**
 * A read counts as failed when it has an error and nothing to show. A failed refetch over rows
 * that had already loaded gives false, so those rows stay visible instead of giving way to an
 * error.
 */
const hasFailed = ({ error, data }: { error: Error | null; data?: unknown }) => error !== null && data === undefined

/** Where payments come from, how risky that is, and which addresses may not pay. */
export default function PaymentSecurityPage() {
  const [search, setSearch] = useState('')
  // The field shows `search` as it is typed, while the queries and their keys take `wanted`.
  // Passing `search` to them would make a new cache entry and request for each keystroke.
  const wanted = useRestingText(search)
  const [hours, setHours] = useState('72')
  const [flaggedOnly, setFlaggedOnly] = useState(true)
  const [activeOnly, setActiveOnly] = useState(true)
  // The address under investigation, set by the Inspect buttons of both tables. Null means the
  // dialog is closed.
  const [inspected, setInspected] = useState<string | null>(null)
  const [tab, setTab] = useState('usage')
  // Turns the select's text into a number of at least 1. Text that gives 0 or NaN falls back to
  // 72: '168' gives 168, '' gives 72, and '-5' gives 1.
  const windowHours = Math.max(1, Number(hours) || 72)

  // Kept out of `reads` below: a failed mode has its own compact error and retry, and doesn't hide
  // the tables.
  const mode = useQuery(securityModeQuery)
  const overview = useQuery(securityOverviewQuery(windowHours))
  // Both lists are read here, whichever tab is open. Switching tabs needs no new request, and the
  // tiles can fall back on either list.
  const blocked = useQuery(blockedIpsQuery(activeOnly, wanted))
  const usage = useQuery(ipUsageQuery(windowHours, flaggedOnly, wanted))
  const reads = [overview, blocked, usage]
  // Refetches the overview and both lists together. A refetch resolves even when its request
  // fails, unless told to throw, so the dropped promise hides nothing: errors arrive through the
  // query results.
  const refresh = () => void Promise.all(reads.map(({ refetch }) => refetch()))
  // One error card speaks for the three reads. If several failed, the first in the order overview,
  // blocks, usage gives the message, and its retry asks for them all again.
  const failed = reads.find(hasFailed)
  const figures = overview.data
  // Prefers the server's count, and ?? lets a count of 0 stand. Without one, it counts the loaded
  // usage rows from the score upwards, so the bands overlap: scores of 85, 62 and 40 give 1 for
  // 80, 2 for 60 and 3 for 35. That count covers the rows the current filters let through. With no
  // rows loaded either, it is a dash.
  const risky = (count: number | undefined, score: number) => count ?? (usage.data ? countFrom(usage.data, score) : '–')

  // A table is left out while its own read has failed. It would otherwise get undefined rows,
  // which it takes for loading, and would seem to wait beside the error card. The dialog gets the
  // page's windowHours, so its figures cover the same span as the usage row it was opened from.
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          title="Payment Security IP Control"
          description={
            <>
              Smarter multi-account monitoring, risk scoring, and stronger global payment IP block controls. <ModeCaption />
            </>
          }
          actions={
            <>
              <ModeButton />
              <Button variant="outline" onClick={refresh} data-testid="button-refresh-ip-security">
                <RotateCw aria-hidden /> Refresh
              </Button>
            </>
          }
        />
        {hasFailed(mode) && <QueryErrorState compact error={mode.error} onRetry={() => void mode.refetch()} />}
        {failed && (
          <ListCard>
            <QueryErrorState error={failed.error} onRetry={refresh} />
          </ListCard>
        )}
        <StatTiles>
          <StatTile
            label="Active Blocks"
            value={figures ? (figures.activeBlocks ?? blocked.data?.length ?? '–') : '–'}
            hint={`Auto: ${figures?.autoBlocks ?? '–'} • Manual: ${figures?.manualBlocks ?? '–'}`}
          />
          <StatTile label="Distinct Accounts" value={figures?.uniqueAccounts ?? '–'} hint={`IPs: ${figures?.uniqueIps ?? '–'}`} />
          <StatTile label="Payment Operations" value={figures?.operationsCount ?? '–'} hint={`Window: ${windowHours}h`} />
          <StatTile
            label="Risk Snapshot"
            value={`Critical: ${risky(figures?.criticalRiskIps, 80)}`}
            hint={`High: ${risky(figures?.highRiskIps, 60)} • Medium+: ${risky(figures?.mediumRiskIps, 35)}`}
          />
        </StatTiles>
        <ManualBlock />
        <div className="flex flex-wrap items-center gap-3">
          <SearchField
            value={search}
            onValueChange={setSearch}
            placeholder="Search by IP or block reason"
            data-testid="input-search-ip-security"
          />
          <Select
            value={hours}
            onValueChange={setHours}
            options={windows}
            placeholder="Window"
            aria-label="Window"
            className="w-28"
            triggerTestId="select-window-hours"
          />
          <Chip selected={flaggedOnly} onClick={() => setFlaggedOnly(!flaggedOnly)} data-testid="button-toggle-flagged-only">
            Flagged Only
          </Chip>
          <Chip selected={activeOnly} onClick={() => setActiveOnly(!activeOnly)} data-testid="button-toggle-active-only-blocks">
            Active Blocks
          </Chip>
        </div>
        <Tabs value={tab} onValueChange={setTab}>
          <TabsList>
            <TabsTrigger value="usage">IP Risk Intelligence</TabsTrigger>
            <TabsTrigger value="blocks">Global Block Control</TabsTrigger>
          </TabsList>
          <TabsContent value="usage">
            <Section
              title="Payment IP Usage Intelligence"
              description="Multi-account correlation, operation diversity, token-failure tracking, and risk recommendations."
            >
              {!hasFailed(usage) && <IpUsageTable rows={usage.data} isOutdated={usage.isPlaceholderData} onInspect={setInspected} />}
            </Section>
          </TabsContent>
          <TabsContent value="blocks">
            <Section
              title="Global Payment IP Blocks"
              description="Active and historical block records for all payment-sensitive operations."
            >
              {!hasFailed(blocked) && <BlockedIpsTable rows={blocked.data} isOutdated={blocked.isPlaceholderData} onInspect={setInspected} />}
            </Section>
          </TabsContent>
        </Tabs>
        <RecordDialog
          record={inspected}
          keyOf={(ipAddress) => ipAddress}
          onClose={() => setInspected(null)}
          title={(ipAddress) => (
            <>
              IP Investigation: <bdi className="font-mono">{ipAddress}</bdi>
            </>
          )}
          description="Deep visibility into account overlap, operation patterns, and token outcomes for this IP."
          className="max-w-5xl"
        >
          {(ipAddress) => <IpInvestigation ipAddress={ipAddress} windowHours={windowHours} />}
        </RecordDialog>
      </Page>
    </EnglishPage>
  )
}
