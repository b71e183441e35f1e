import type { ComponentProps } from 'react'
import styles from '@/games/cards/cards.module.css'
import { cn } from '@/kit/cn'

/** The felt is dark in both themes, and so are the colours of all that lies on it. */
export function CardTable({ className, ...props }: ComponentProps<'div'>) {
  return <div className={cn('dark text-foreground forced-color-adjust-none sideways:[zoom:0.68]', styles.felt, className)} {...props} />
}
