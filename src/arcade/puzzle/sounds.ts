/*
 * Plays the puzzle's short tones while sound is on: one for a placed tile, two rising for a win.
 */
import { playSound } from '../shared/game-audio'
import { game } from './puzzle-game'

function beep(frequency: number, duration: number, gain = 0.03): void {
  if (game.soundOn) playSound({ frequency, duration, wave: 'triangle', gain })
}

export const sfxPlace = () => beep(880, 80, 0.04)

export function sfxWin(): void {
  beep(660, 120)
  setTimeout(() => beep(990, 140), 160)
}
