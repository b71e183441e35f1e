import type { ReactNode } from 'react'
import styles from '@/games/cards/cards.module.css'
import { isRedSuit, type PlayingCard } from '@/games/cards/cards'
import { SUIT_SHAPES } from '@/games/cards/suit-shapes'
import { cn } from '@/kit/cn'

interface CardFaceProps {
  card: PlayingCard
  /** What the card is called, where nothing around it says so. */
  label?: string
  className?: string
}

/** The headwear above the suit tells the picture cards apart at a glance. */
const HEADWEAR: Readonly<Record<string, ReactNode>> = {
  K: <path d="M43 62 39 41l10 8 10-15 10 15 10-8-4 21Z M43 65h32v5H43Z" />,
  Q: (
    <>
      <path d="M43 62c0-8-2-12-5-17 5 1 9 3 11 7 2-6 6-9 10-11 4 2 8 5 10 11 2-4 6-6 11-7-3 5-5 9-5 17Z M43 65h32v5H43Z" />
      <circle cx="59" cy="36" r="3.5" />
    </>
  ),
  J: <path d="M43 62c0-9 6-14 15-14 2 0 4 0 6 1 1-8 7-14 17-16 0 10-4 17-11 20 3 2 5 5 5 9Z M43 65h32v5H43Z" />,
}

function Rank({ rank }: { rank: string }) {
  return (
    <text x="22" y="38" className={styles.rank} data-wide={rank.length > 1 || undefined}>
      {rank}
    </text>
  )
}

/** The face of a card; its width comes from the class, its height follows. */
export function CardFace({ card, label, className }: CardFaceProps) {
  const suit = SUIT_SHAPES[card.suit]
  const headwear = HEADWEAR[card.rank]
  return (
    <span className={cn(styles.card, isRedSuit(card.suit) && styles.red, className)}>
      <svg viewBox="0 0 100 140" {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}>
        <Rank rank={card.rank} />
        <path d={suit} transform="translate(9 45) scale(0.8)" />
        {headwear && <g className={styles.headwear}>{headwear}</g>}
        <path d={suit} transform={headwear ? 'translate(41 73) scale(1.1)' : 'translate(36 52) scale(1.45)'} />
        <g transform="rotate(180 50 70) translate(5 5) scale(0.6)">
          <Rank rank={card.rank} />
        </g>
      </svg>
    </span>
  )
}
