import type { ComponentProps } from 'react'
import styles from '@/games/cards/cards.module.css'
import { cn } from '@/kit/cn'

/** What a table may take of the screen, in its own measure; `--around-table` is the room of what belongs in sight with it. */
const room = [
  '[--table-room:calc(100dvh-var(--frame-top,0px)-var(--tab-bar,0px)-var(--around-table,7.25rem))]',
  'sideways:[zoom:0.68] sideways:[--table-room:calc((100dvh-var(--frame-top,0px)-var(--tab-bar,0px)-var(--around-table,3.5rem))/0.68)]',
]

/** The felt is dark in both themes, and so are the colours of all that lies on it. A press on it turns the keys to the table. */
export function CardTable({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      tabIndex={-1}
      className={cn('dark text-foreground outline-none forced-color-adjust-none', room, styles.felt, className)}
      {...props}
    />
  )
}
