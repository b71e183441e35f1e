import { useState } from 'react'
import styles from '@/games/cards/cards.module.css'

const COLORS = [
  '#f44336',
  '#e91e63',
  '#9c27b0',
  '#673ab7',
  '#3f51b5',
  '#2196f3',
  '#4caf50',
  '#ffeb3b',
  '#ff9800',
  '#00bcd4',
]

const randomPiece = () => ({
  left: `${Math.random() * 100}%`,
  animationDelay: `${Math.random() * 2}s`,
  animationDuration: `${2 + Math.random() * 3}s`,
  rotate: `${Math.random() * 360}deg`,
})

/** `colors` tells how many of them take turns. */
export function Confetti({ count, colors }: { count: number; colors: number }) {
  const [pieces] = useState(() => Array.from({ length: count }, randomPiece))
  return (
    <div aria-hidden className="pointer-events-none absolute inset-0 z-50 overflow-hidden">
      {pieces.map((piece, index) => (
        <span key={index} className={styles.piece} style={{ ...piece, background: COLORS[index % colors] }} />
      ))}
    </div>
  )
}
