/*
 * Draws up to three overlapping tile backs for a hidden hand and writes the full count beside them
 * when there are more.
 */
import styles from '@/games/domino/domino.module.css'
import { cn } from '@/kit/cn'

const MOST_SHOWN = 3
const WIDTH = 24
const SHIFT = 5

/** The tiles of somebody else, seen from behind. */
export function TileBackStack({ count }: { count: number }) {
  // A count of 7 shows 3 backs in 24 + 5 * 2 = 34 pixels, with `x7` beside them.
  const shown = Math.min(count, MOST_SHOWN)
  if (shown <= 0) return null
  return (
    <span dir="ltr" aria-hidden className="flex items-center gap-1">
      <span className="relative h-12" style={{ width: WIDTH + SHIFT * (shown - 1) }}>
        {Array.from({ length: shown }, (_, place) => (
          <span key={place} className={cn('absolute inset-y-0 w-6', styles.back)} style={{ left: SHIFT * place }} />
        ))}
      </span>
      {count > MOST_SHOWN && <span className="tabular text-xs font-semibold">x{count}</span>}
    </span>
  )
}
