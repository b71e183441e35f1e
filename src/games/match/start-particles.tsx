import { useState } from 'react'
import styles from '@/games/match/game-start-cinematic.module.css'

const PARTICLES = 40
const COLOURS = ['#60a5fa', '#a78bfa', '#f472b6', '#fbbf24', '#34d399', '#22d3ee']

const between = (low: number, high: number) => low + Math.random() * (high - low)

function scatter() {
  return Array.from({ length: PARTICLES }, () => {
    const size = between(2, 6)
    return {
      left: `${between(0, 100)}%`,
      top: `${between(0, 100)}%`,
      width: size,
      height: size,
      background: COLOURS[Math.floor(between(0, COLOURS.length))],
      rotate: `${between(0, 360)}deg`,
      animationDelay: `${between(0, 2)}s`,
      animationDuration: `${between(2, 5)}s`,
    }
  })
}

export function StartParticles() {
  const [particles] = useState(scatter)
  return particles.map((style, index) => <span key={index} className={styles.particle} style={style} />)
}
