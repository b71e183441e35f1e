/*
 * Measures played time as finished stretches in `elapsed` plus the running one since `t0`, and
 * shows it four times a second.
 */
import { element } from '../shared/element'
import { game } from './puzzle-game'
import { fmt } from './puzzle-rules'

const TICK = 250

let tick: ReturnType<typeof setInterval> | undefined

export const playedTime = () => game.elapsed + (game.t0 ? performance.now() - game.t0 : 0)

export function tickTimer(): void {
  element('time').textContent = fmt(playedTime())
}

export function startTimer(): void {
  clearInterval(tick)
  game.t0 = performance.now()
  tick = setInterval(tickTimer, TICK)
}

export function pauseTimer(): void {
  if (!game.t0) return
  // The stretch is added before `t0` becomes 0, or `playedTime` would leave it out.
  game.elapsed = playedTime()
  game.t0 = 0
  clearInterval(tick)
}

export function resetTimer(): void {
  clearInterval(tick)
  game.t0 = 0
  game.elapsed = 0
  tickTimer()
}
