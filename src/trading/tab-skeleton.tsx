import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Skeleton } from '@/kit/skeleton'

/** Stands in place of a tab; each block has the height of what will come. */
export function TabSkeleton({ blocks }: { blocks: readonly string[] }) {
  const { t } = useI18n()
  return (
    <div role="status" aria-label={t('common.loading')} className="flex flex-col gap-4">
      {blocks.map((height, place) => (
        <Skeleton key={place} className={cn('w-full rounded-lg', height)} />
      ))}
    </div>
  )
}
