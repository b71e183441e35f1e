/*
 * Marks a place in a ranking, with a round medal for the first three and a plain number for the
 * rest. The medal has the given text as its accessible label, so the rank isn't lost to screen
 * readers.
 */
import { Crown, type LucideIcon, Medal, Trophy } from 'lucide-react'
import { tints } from '@/kit/tints'
import { cn } from '@/kit/cn'

/**
 * Ordered by place. The circles shrink from size-10 to size-8 inside a wrapper of fixed width
 * w-10, so the content after them lines up.
 */
const MEDALS: readonly { icon: LucideIcon; look: string; size: string }[] = [
  { icon: Crown, look: tints.amber.soft, size: 'size-10 [&_svg]:size-5' },
  { icon: Medal, look: tints.gray.soft, size: 'size-9 [&_svg]:size-5' },
  { icon: Medal, look: tints.orange.soft, size: 'size-8 [&_svg]:size-4' },
]

/** A medal for the first three places, the number for all others. */
export function RankMark({ place, children, third = Medal }: { place: number; children: string; third?: LucideIcon }) {
  // Places count from 1: place 1 reads index 0, while place 4 reads index 3, finds nothing and
  // falls to the number. So does place 0.
  const medal = MEDALS[place - 1]
  // `third` swaps the icon of the third place and leaves its colour and size. The trophy fallback
  // is never drawn, as without a medal the number appears instead.
  const Icon = place === 3 ? third : (medal?.icon ?? Trophy)
  return (
    <span className="flex w-10 shrink-0 justify-center">
      {medal ? (
        <span role="img" aria-label={children} className={cn('flex items-center justify-center rounded-full', medal.look, medal.size)}>
          <Icon aria-hidden />
        </span>
      ) : (
        <bdi className="tabular flex h-8 min-w-8 items-center justify-center rounded-full bg-muted px-1.5 text-sm font-medium">
          {children}
        </bdi>
      )}
    </span>
  )
}
