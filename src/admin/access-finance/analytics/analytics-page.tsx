import { useQuery } from '@tanstack/react-query'
import { ArrowDown, ArrowUp, TrendingUp } from 'lucide-react'
import type { ReactNode } from 'react'
import { EnglishPage } from '@/admin/shared/page-language'
import { isRecord, numberOf, readList, recordOf, textOf } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { ListCard } from '@/kit/list'
import { ListRow, Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'

const sampleGames = [
  { name: 'Slots', plays: 1245, revenue: 5420 },
  { name: 'Blackjack', plays: 890, revenue: 3200 },
  { name: 'Roulette', plays: 756, revenue: 2890 },
  { name: 'Poker', plays: 543, revenue: 2100 },
  { name: 'Dice', plays: 432, revenue: 1560 },
]

const sampleBehavior = { newUsers: 45, returningUsers: 320, churnRate: '2.3%', conversionRate: '12.5%' }

const sampleTimeline = [
  { time: '10:45 AM', text: 'New user registered', type: 'user' },
  { time: '10:42 AM', text: 'Deposit of $500 processed', type: 'transaction' },
  { time: '10:38 AM', text: 'Game session started - Blackjack', type: 'game' },
  { time: '10:35 AM', text: 'Withdrawal request submitted', type: 'transaction' },
  { time: '10:30 AM', text: 'Support ticket opened', type: 'support' },
  { time: '10:25 AM', text: 'User won $1,200 jackpot', type: 'win' },
]

function readGame(game: unknown) {
  if (!isRecord(game)) return undefined
  return { name: textOf(game.name), plays: numberOf(game.plays), revenue: numberOf(game.revenue) }
}

function readAnalytics(answer: unknown) {
  const { dailyActiveUsers, avgSessionDuration, dailyRevenue, gamesPlayedToday, popularGames, userBehavior } = recordOf(answer)
  return {
    dailyActiveUsers: numberOf(dailyActiveUsers),
    avgSessionDuration: textOf(avgSessionDuration) || '0m',
    dailyRevenue: numberOf(dailyRevenue),
    gamesPlayedToday: numberOf(gamesPlayedToday),
    popularGames: Array.isArray(popularGames) ? readList(popularGames, readGame) : null,
    userBehavior: isRecord(userBehavior)
      ? {
          newUsers: numberOf(userBehavior.newUsers),
          returningUsers: numberOf(userBehavior.returningUsers),
          churnRate: textOf(userBehavior.churnRate),
          conversionRate: textOf(userBehavior.conversionRate),
        }
      : null,
  }
}

type Analytics = ReturnType<typeof readAnalytics>

const SampleMark = () => <Badge variant="warning">Sample data</Badge>

/** How the platform does today. What no figures stand behind is marked as a sample. */
export default function AnalyticsPage() {
  const { data, error, isPending, refetch } = useQuery({ queryKey: ['/api/admin/analytics'], select: readAnalytics })
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Analytics Dashboard" description="Platform performance and user behavior insights" />
        {isPending && (
          <div role="status" aria-label="Loading..." className="grid grid-cols-2 gap-3 lg:grid-cols-4">
            {['a', 'b', 'c', 'd'].map((key) => (
              <Skeleton key={key} className="h-28 rounded-lg" />
            ))}
          </div>
        )}
        {error && !data && (
          <ListCard>
            <QueryErrorState error={error} onRetry={() => void refetch()} />
          </ListCard>
        )}
        {data && <Figures analytics={data} />}
      </Page>
    </EnglishPage>
  )
}

function Figures({ analytics }: { analytics: Analytics }) {
  const { popularGames, userBehavior } = analytics
  const { newUsers, returningUsers, churnRate, conversionRate } = userBehavior ?? sampleBehavior
  return (
    <>
      <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
        <Metric title="Daily Active Users" change="+12%">
          {analytics.dailyActiveUsers}
        </Metric>
        <Metric title="Avg Session Duration" change="+5%">
          {analytics.avgSessionDuration}
        </Metric>
        <Metric title="Daily Revenue" change="+8%">
          ${analytics.dailyRevenue.toLocaleString()}
        </Metric>
        <Metric title="Games Played Today" change="-3%">
          {analytics.gamesPlayedToday}
        </Metric>
      </div>
      <div className="grid gap-4 lg:grid-cols-2">
        <Panel title="Popular Games" description="Top performing games by plays and revenue" isSample={popularGames === null}>
          <ol className="divide-y">
            {(popularGames ?? sampleGames).map(({ name, plays, revenue }, index) => (
              <li key={name}>
                <ListRow
                  media={<span className="tabular w-8 shrink-0 font-semibold text-muted-foreground">#{index + 1}</span>}
                  title={name}
                  description={`${plays} plays`}
                  end={
                    <span className="text-end">
                      <span className="tabular block font-semibold">${revenue}</span>
                      <span className="block text-xs text-muted-foreground">revenue</span>
                    </span>
                  }
                  className="px-0"
                />
              </li>
            ))}
          </ol>
        </Panel>
        <Panel title="User Behavior" description="Key metrics about user activity" isSample={userBehavior === null}>
          <dl className="grid grid-cols-2 gap-3">
            <Behavior
              label="New Users"
              value={newUsers}
              tag={
                <Badge>
                  <TrendingUp aria-hidden /> Today
                </Badge>
              }
            />
            <Behavior label="Returning Users" value={returningUsers} tag={<Badge variant="secondary">Active</Badge>} />
            <Behavior label="Churn Rate" value={churnRate} tag={<Badge variant="outline">Monthly</Badge>} />
            <Behavior
              label="Conversion Rate"
              value={conversionRate}
              tag={
                <Badge>
                  <TrendingUp aria-hidden /> Good
                </Badge>
              }
            />
          </dl>
        </Panel>
      </div>
      <Panel title="Activity Timeline" description="Recent platform activity" isSample>
        <ul className="divide-y">
          {sampleTimeline.map(({ time, text, type }) => (
            <li key={time} className="flex min-h-11 items-center gap-3 py-2 text-sm">
              <span className="tabular w-20 shrink-0 text-muted-foreground">{time}</span>
              <span className="size-2 shrink-0 rounded-full bg-primary" aria-hidden />
              <span className="min-w-0 flex-1">{text}</span>
              <Badge variant="outline">{type}</Badge>
            </li>
          ))}
        </ul>
      </Panel>
    </>
  )
}

/** The change against the day before isn't measured: it is a sample in every answer. */
function Metric({ title, change, children }: { title: string; change: string; children: ReactNode }) {
  const isUp = change.startsWith('+')
  const Arrow = isUp ? ArrowUp : ArrowDown
  return (
    <div className="flex min-w-0 flex-col gap-1 rounded-lg border bg-card p-4">
      <span className="text-sm text-muted-foreground">{title}</span>
      <span className="tabular text-lg font-semibold">{children}</span>
      <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
        <span
          className={cn('tabular flex items-center gap-1 text-xs font-medium', isUp ? 'text-success' : 'text-destructive-text')}
        >
          <Arrow className="size-3.5" aria-hidden /> {change}
        </span>
        <SampleMark />
      </span>
    </div>
  )
}

interface PanelProps {
  title: string
  description: string
  isSample: boolean
  children: ReactNode
}

function Panel({ title, description, isSample, children }: PanelProps) {
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex flex-wrap items-center justify-between gap-2">
          {title} {isSample && <SampleMark />}
        </CardTitle>
        <CardDescription>{description}</CardDescription>
      </CardHeader>
      <CardContent>{children}</CardContent>
    </Card>
  )
}

function Behavior({ label, value, tag }: { label: string; value: string | number; tag: ReactNode }) {
  return (
    <div className="flex flex-col items-start gap-1 rounded-lg bg-muted p-3">
      <dt className="text-sm text-muted-foreground">{label}</dt>
      <dd className="flex flex-col items-start gap-2">
        <span className="tabular text-lg font-semibold">{value}</span>
        {tag}
      </dd>
    </div>
  )
}
