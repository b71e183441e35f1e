import type { UseQueryResult } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { coins, type LeaderboardRow, type LeaderboardSection } from '@/admin/games-promotions/free-play/free-play-reads'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TitledCard } from '@/kit/card'

const boards = {
  daily: {
    title: 'Daily Activity Leaderboard',
    text: 'Top users by daily free rewards claims in selected window',
    unit: 'claims',
    empty: 'No data in this range',
  },
  ads: { title: 'Ads Activity Leaderboard', text: '', unit: 'ad interactions', empty: 'No ads activity data' },
  referral: {
    title: 'Referral Leaderboard',
    text: 'Select a referrer to open deep analytics and update commission',
    unit: 'referrals',
    empty: 'No referral data',
  },
  games: { title: 'Games Activity Leaderboard', text: '', unit: 'game actions', empty: 'No game activity data' },
}

interface ActivityLeaderboardProps {
  section: LeaderboardSection
  board: UseQueryResult<LeaderboardRow[]>
  action?: (row: LeaderboardRow) => ReactNode
}

export function ActivityLeaderboard({ section, board, action }: ActivityLeaderboardProps) {
  const { title, text, unit, empty } = boards[section]
  const { data, error, refetch } = board
  return (
    <TitledCard title={title} description={text}>
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data === undefined && !error && <p className="text-sm text-muted-foreground">Loading {section} leaderboard...</p>}
      {data?.length === 0 && <p className="text-sm text-muted-foreground">{empty}</p>}
      {data && data.length > 0 && <RankedList rows={data} unit={unit} action={action} />}
    </TitledCard>
  )
}

interface RankedListProps {
  rows: readonly LeaderboardRow[]
  unit: string
  action?: (row: LeaderboardRow) => ReactNode
}

export const RankedList = ({ rows, unit, action }: RankedListProps) => (
  <ol className="flex flex-col divide-y">
    {rows.map((row, index) => (
      <li key={row.userId} className="flex min-h-14 items-center gap-3 py-2 text-sm">
        <div className="min-w-0 flex-1">
          <p className="truncate font-medium">
            #{index + 1} <bdi>{row.name}</bdi>
          </p>
          <p className="truncate text-xs text-muted-foreground">@{row.username}</p>
        </div>
        <div className="tabular text-end">
          <p>
            {row.count} {unit}
          </p>
          <p className="text-success">{coins(row.earned)}</p>
        </div>
        {action?.(row)}
      </li>
    ))}
  </ol>
)
