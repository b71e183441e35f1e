/*
 * Plays the sounds of the game as short plain tones and makes the device vibrate. Each effect
 * sounds its tones at once through `tone` or staggers them through `later`.
 */
import { playSound } from '../shared/game-audio'
import type { SnakeSave } from './save'

export type Sounds = ReturnType<typeof createSounds>

export function createSounds(save: SnakeSave) {
  function tone(frequency: number, seconds = 0.1, wave: OscillatorType = 'square', volume = 0.08) {
    // The setting is read when a tone is due, so muting also silences one already planned.
    if (!save.muted) playSound({ frequency, duration: 1000 * seconds, wave, gain: volume, fades: true })
  }

  const later = (delay: number, ...sound: Parameters<typeof tone>) => setTimeout(tone, delay, ...sound)

  return {
    sfxEat(value: number) {
      // A fruit worth 100 gives 600 and then 800 hertz: richer fruits sound higher.
      tone(400 + 2 * value, 0.08)
      later(50, 600 + 2 * value, 0.1)
    },
    sfxKill() {
      tone(150, 0.2, 'sawtooth', 0.12)
      later(100, 100, 0.3, 'sawtooth', 0.1)
    },
    sfxDie() {
      tone(300, 0.15, 'sawtooth', 0.1)
      later(100, 200, 0.2, 'sawtooth')
    },
    sfxPU() {
      tone(600, 0.1, 'sine', 0.1)
      later(80, 900, 0.12, 'sine')
    },
    sfxFreeze() {
      tone(1200, 0.2, 'sine')
      tone(800, 0.3, 'sine', 0.06)
    },
    sfxDash() {
      tone(200, 0.06, 'sawtooth', 0.12)
      tone(400, 0.1, 'sine')
    },
    // Notes start 80 ms apart and last 120 ms, so neighbours overlap.
    sfxTier: () => [600, 800, 1000, 1200].forEach((note, index) => later(80 * index, note, 0.12, 'sine', 0.1)),
    sfxWin: () => [523, 659, 784, 1047].forEach((note, index) => later(110 * index, note, 0.18, 'sine', 0.1)),
    sfxShield: () => tone(200, 0.2, 'triangle'),
    sfxCount: () => tone(440, 0.15, 'sine'),
    sfxStart: () => tone(880, 0.2, 'sine', 0.12),
  }
}

export function haptic(duration = 50) {
  try {
    navigator.vibrate?.(duration)
  } catch {
    // Not every device can.
  }
}
