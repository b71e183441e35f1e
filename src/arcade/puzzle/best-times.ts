import { game } from './puzzle-game'

const bestKey = () => `jebo-pz-best-${game.cols}x${game.rows}${game.rotate ? '-r' : ''}`

/** The best time of this size and mode in ms, 0 when there is none. */
export function loadBest(): number {
  try {
    const stored: unknown = JSON.parse(localStorage.getItem(bestKey()) ?? 'null')
    const ms = stored && typeof stored === 'object' && 'ms' in stored ? Number(stored.ms) : 0
    return Number.isFinite(ms) && ms > 0 ? ms : 0
  } catch {
    return 0
  }
}

export function saveBest(ms: number): void {
  try {
    localStorage.setItem(bestKey(), JSON.stringify({ ms }))
  } catch {
    // The time was shown; it just isn't kept.
  }
}
