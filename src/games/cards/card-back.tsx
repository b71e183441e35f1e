import styles from '@/games/cards/cards.module.css'
import { cn } from '@/kit/cn'

/** The back of a card; its width comes from the class, its height follows. */
export function CardBack({ className }: { className?: string }) {
  return <span aria-hidden="true" className={cn(styles.card, styles.back, className)} />
}
