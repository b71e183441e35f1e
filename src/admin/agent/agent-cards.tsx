import { useIsFetching, useQuery, useQueryClient } from '@tanstack/react-query'
import { RefreshCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { AGENT, capabilitiesQuery, dataSummaryQuery, reportQuery } from '@/admin/agent/agent-reads'
import type { AgentData } from '@/admin/agent/use-agent-data'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { StatTile } from '@/kit/page'

interface AgentCardProps {
  title: ReactNode
  description?: ReactNode
  actions?: ReactNode
  children: ReactNode
}

export const AgentCard = ({ title, description, actions, children }: AgentCardProps) => (
  <Card className="min-w-0">
    <CardHeader className="flex-row flex-wrap items-start justify-between gap-3">
      <div className="flex min-w-0 flex-col gap-1">
        <CardTitle className="flex items-center gap-2">{title}</CardTitle>
        {description && <CardDescription>{description}</CardDescription>}
      </div>
      {actions}
    </CardHeader>
    <CardContent className="@container flex min-w-0 flex-col gap-4">{children}</CardContent>
  </Card>
)

const isAgentRead = ({ queryKey }: { queryKey: readonly unknown[] }) => String(queryKey[0]).startsWith(`${AGENT}/`)

/** Reads anew what the page shows of the agent, the query over its matches too. */
export function RefreshAgentButton({ data, children }: { data: AgentData; children: ReactNode }) {
  const cache = useQueryClient()
  const isReading = useIsFetching({ predicate: isAgentRead }) > 0
  const refresh = () => {
    void cache.invalidateQueries({ predicate: isAgentRead })
    data.run()
  }
  return (
    <Button variant="outline" onClick={refresh}>
      <RefreshCw className={isReading ? 'animate-spin' : undefined} aria-hidden /> {children}
    </Button>
  )
}

const SourceBadge = ({ source }: { source: string }) => (
  <Badge variant={source === 'ai-service' ? 'default' : 'secondary'}>{source === 'ai-service' ? 'ai-service' : 'fallback'}</Badge>
)

const Stamp = ({ source, generatedAt }: { source: string; generatedAt: string }) => (
  <p dir="ltr" className="text-xs text-muted-foreground">
    source: {source || '-'} · generatedAt: {generatedAt}
  </p>
)

export function ReportTiles({ words }: { words: [string, string, string, string] }) {
  const { data, error, refetch } = useQuery(reportQuery)
  if (data === undefined && error) return <QueryErrorState compact error={error} onRetry={() => void refetch()} />
  return (
    <div className="grid grid-cols-2 gap-3">
      <StatTile label={words[0]} value={data ? <SourceBadge source={data.source} /> : '–'} />
      <StatTile label={words[1]} value={data?.totalEvents ?? '–'} />
      <StatTile label={words[2]} value={data?.trackedGames ?? '–'} />
      <StatTile label={words[3]} value={data ? `${data.winRate}%` : '–'} />
    </div>
  )
}

export function CapabilitiesCard({ last }: { last: 'runtimeControl' | 'dataAnalyst' }) {
  const { data, error, refetch } = useQuery(capabilitiesQuery)
  return (
    <AgentCard title="Capabilities">
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      <div dir="ltr" className="grid grid-cols-2 gap-3">
        {(['agentName', 'privacyMode', 'autonomousLearning', last] as const).map((name) => (
          <StatTile key={name} label={<span className="wrap-anywhere">{name}</span>} value={data?.[name] ?? '-'} />
        ))}
      </div>
      <div dir="ltr" className="flex flex-wrap items-center gap-2 text-sm">
        <span className="text-muted-foreground">autonomousLearning.methods</span>
        {data?.methods.length ? (
          data.methods.map((method) => (
            <Badge key={method} variant="outline">
              {method}
            </Badge>
          ))
        ) : (
          <span>-</span>
        )}
      </div>
      {data && <Stamp {...data} />}
    </AgentCard>
  )
}

export function DataSummaryCard() {
  const { data, error, refetch } = useQuery(dataSummaryQuery)
  return (
    <AgentCard title="Data Summary">
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      <div dir="ltr" className="grid grid-cols-2 gap-3 @sm:grid-cols-3">
        {data?.figures.map(({ name, value }) => (
          <StatTile key={name} label={<span className="block truncate">{name}</span>} value={value} />
        ))}
      </div>
      {data && (
        <pre
          dir="ltr"
          tabIndex={0}
          aria-label="insights"
          className="h-32.5 overflow-auto rounded-md bg-muted p-3 text-start text-xs"
        >
          {data.details}
        </pre>
      )}
      {data && <Stamp {...data} />}
    </AgentCard>
  )
}
