import { useQuery, type UseQueryResult } from '@tanstack/react-query'
import { Swords } from 'lucide-react'
import { type ReactNode, useDeferredValue } from 'react'
import { challengeGamesQuery, type ChallengeGame } from '@/challenges/challenge-games'
import type { Challenge } from '@/challenges/challenge-records'
import { type ChallengeFilter, filterChallengeList, noFilter } from '@/challenges/lists/challenge-filter'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { ListCard } from '@/kit/list'

interface ChallengeListProps {
  read: UseQueryResult<Challenge[]>
  filter: ChallengeFilter
  onFilter: (filter: ChallengeFilter) => void
  skeleton: ReactNode
  empty: { title: string; action?: { label: string; onClick: () => void } }
  children: (challenges: readonly Challenge[], games: readonly ChallengeGame[]) => ReactNode
}

/** A list that follows the page's filter, in each of its states. */
export function ChallengeList({ read, filter, onFilter, skeleton, empty, children }: ChallengeListProps) {
  const { t } = useI18n()
  const { data: games = [] } = useQuery(challengeGamesQuery)
  const { data, error, isPending, refetch } = read
  // React draws a deferred list in slices: a slow phone answers to taps in between.
  const all = useDeferredValue(data)
  if (isPending || (data !== undefined && all === undefined)) return skeleton
  if (all === undefined) return <QueryErrorState compact error={error} onRetry={() => void refetch()} />
  const shown = filterChallengeList(all, filter, games)
  if (shown.length > 0) return children(shown, games)
  const clear = { label: t('challenges.clearFilter'), onClick: () => onFilter(noFilter) }
  return (
    <ListCard>
      <EmptyState icon={Swords} title={empty.title} action={all.length > 0 ? clear : empty.action} />
    </ListCard>
  )
}
