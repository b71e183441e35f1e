import type { ComponentProps } from 'react'
import styles from '@/games/cards/cards.module.css'
import { cn } from '@/kit/cn'

/** The height that a table may have, in its own zoomed pixels; `--around-table` is the height of what stays in sight with it. */
const room = [
  '[--table-room:calc(100dvh-var(--frame-top,0px)-var(--tab-bar,0px)-var(--around-table,7.25rem))]',
  'sideways:[zoom:0.68] sideways:[--table-room:calc((100dvh-var(--frame-top,0px)-var(--tab-bar,0px)-var(--around-table,3.5rem))/0.68)]',
]

/** Dark in both themes, with all that lies on it. A press gives it the focus, and with it the keys. */
export function CardTable({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      tabIndex={-1}
      // Players who move at the table may not pull the page along: it would leave the hand below the screen.
      className={cn('dark text-foreground outline-none forced-color-adjust-none [overflow-anchor:none]', room, styles.felt, className)}
      {...props}
    />
  )
}
