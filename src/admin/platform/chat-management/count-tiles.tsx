import type { UseQueryResult } from '@tanstack/react-query'
import { numberOf } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { cn } from '@/kit/cn'
import type { Icon } from '@/kit/icon-slot'
import { StatTile } from '@/kit/page'

interface CountTilesProps {
  read: UseQueryResult<Record<string, unknown>>
  counts: readonly (readonly [name: string, label: string, icon?: Icon])[]
  className: string
}

export function CountTiles({ read: { data, error, refetch }, counts, className }: CountTilesProps) {
  if (data === undefined && error) return <QueryErrorState compact error={error} onRetry={() => void refetch()} />
  return (
    <div className={cn('grid grid-cols-2 gap-3', className)}>
      {counts.map(([name, label, icon]) => (
        <StatTile key={name} icon={icon} label={label} value={data ? numberOf(data[name]) : '–'} />
      ))}
    </div>
  )
}
