import type { UseQueryResult } from '@tanstack/react-query'
import { Swords } from 'lucide-react'
import type { ReactNode } from 'react'
import type { Challenge } from '@/challenges/challenge-records'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { GameCardSkeleton } from '@/core/parts/skeletons'
import { Card } from '@/kit/card'
import { LongList } from '@/kit/long-list'
import { ScrollArea } from '@/kit/scroll-area'

interface LobbyPanelProps {
  title: string
  /** Stands beside the title. */
  mark?: ReactNode
  read: UseQueryResult<Challenge[]>
  challenges: readonly Challenge[]
  empty: { title: string; action?: { label: string; onClick: () => void } }
  children: (challenge: Challenge, place: number) => ReactNode
}

/** One of the lobby's lists, in each of its states. */
export function LobbyPanel({ title, mark, read, challenges, empty, children }: LobbyPanelProps) {
  const { data, error, isPending, refetch } = read
  return (
    <Card className="gap-0 py-0 sm:py-0">
      <div className="flex min-h-12 flex-wrap items-center justify-between gap-2 border-b px-4 py-2">
        <h2 className="text-base font-semibold">{title}</h2>
        {mark}
      </div>
      <ScrollArea className="h-100 rounded-b-lg" aria-label={title} role="region">
        {isPending ? (
          <GameCardSkeleton count={3} className="p-4" />
        ) : data === undefined ? (
          <QueryErrorState compact error={error} onRetry={() => void refetch()} className="p-4" />
        ) : challenges.length === 0 ? (
          <EmptyState icon={Swords} {...empty} className="min-h-full" />
        ) : (
          <div className="divide-y">
            <LongList items={challenges}>{children}</LongList>
          </div>
        )}
      </ScrollArea>
    </Card>
  )
}
