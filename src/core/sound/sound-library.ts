/*
 * Describes the interface's sounds as plain data: each name leads to a list of notes with
 * frequency, length, waveform, loudness and delay. Nothing is played here; the types come from the
 * synth. The names callers may use are derived from the table, so adding an entry is enough to
 * make a new sound known.
 */
import type { Note, Waveform } from '@/core/sound/synth'

/**
 * The delay counts from the start of the whole sound, not from the note before, so notes can
 * follow, overlap or leave a gap. In success, notes of 0.09 start at 0, 0.09 and 0.18: each begins
 * as the last one ends, and the sound is over at 0.18 + 0.14 = 0.32. In win, the first note lasts
 * 0.1 but the second starts at 0.08, so they overlap by 0.02. In draw, 0.12 is followed by a start
 * at 0.18, a pause of 0.06. Left out, the delay is 0, as for opening notes.
 */
function note(frequency: number, duration: number, waveform: Waveform, gain: number, delay = 0): Note {
  return { frequency, duration, waveform, gain, delay }
}

/** The interface's sounds: notes with the same delay sound together. */
export const soundLibrary = {
  click: [note(800, 0.04, 'sine', 0.15)],
  success: [
    note(523, 0.09, 'sine', 0.2),
    note(659, 0.09, 'sine', 0.22, 0.09),
    note(784, 0.14, 'sine', 0.24, 0.18),
  ],
  error: [note(330, 0.12, 'square', 0.1), note(220, 0.18, 'square', 0.12, 0.12)],
  notification: [
    note(880, 0.06, 'sine', 0.2),
    note(1320, 0.1, 'sine', 0.18, 0.08),
    note(1100, 0.14, 'sine', 0.12, 0.2),
  ],
  coin: [
    note(1400, 0.04, 'sine', 0.15),
    note(1800, 0.04, 'sine', 0.18, 0.04),
    note(2200, 0.04, 'sine', 0.15, 0.08),
    note(2600, 0.06, 'sine', 0.12, 0.12),
  ],
  reward: [
    note(523, 0.1, 'sine', 0.2),
    note(659, 0.1, 'sine', 0.2, 0.1),
    note(784, 0.1, 'sine', 0.22, 0.2),
    note(1047, 0.22, 'sine', 0.25, 0.3),
  ],
  win: [
    note(523, 0.1, 'sine', 0.2),
    note(659, 0.1, 'sine', 0.2, 0.08),
    note(784, 0.1, 'sine', 0.22, 0.16),
    note(1047, 0.12, 'sine', 0.24, 0.24),
    note(1319, 0.2, 'sine', 0.22, 0.32),
    note(2093, 0.3, 'sine', 0.08, 0.32),
  ],
  lose: [
    note(400, 0.15, 'triangle', 0.15),
    note(350, 0.15, 'triangle', 0.13, 0.15),
    note(300, 0.15, 'triangle', 0.11, 0.3),
    note(200, 0.3, 'triangle', 0.1, 0.45),
  ],
  draw: [note(440, 0.12, 'sine', 0.15), note(440, 0.15, 'sine', 0.12, 0.18)],
  move: [note(600, 0.04, 'sine', 0.1)],
  capture: [note(400, 0.05, 'square', 0.1), note(800, 0.07, 'square', 0.12, 0.05)],
  check: [note(880, 0.07, 'sine', 0.18), note(660, 0.07, 'sine', 0.16, 0.07), note(880, 0.1, 'sine', 0.2, 0.14)],
  countdown: [note(440, 0.08, 'sine', 0.2)],
  turn: [note(660, 0.05, 'sine', 0.15), note(880, 0.07, 'sine', 0.17, 0.05)],
  message: [
    note(740, 0.06, 'sine', 0.14),
    note(988, 0.08, 'sine', 0.12, 0.07),
    note(1480, 0.06, 'sine', 0.06, 0.07),
  ],
  challenge: [
    note(523, 0.1, 'sawtooth', 0.1),
    note(784, 0.1, 'sawtooth', 0.12, 0.1),
    note(1047, 0.14, 'sine', 0.18, 0.2),
    note(784, 0.1, 'sine', 0.14, 0.34),
  ],
  support: [
    note(698, 0.1, 'sine', 0.2),
    note(880, 0.1, 'sine', 0.22, 0.12),
    note(1175, 0.16, 'sine', 0.2, 0.24),
  ],
  chat_incoming: [
    note(1047, 0.04, 'sine', 0.2),
    note(1319, 0.06, 'sine', 0.18, 0.06),
    note(1568, 0.04, 'sine', 0.1, 0.06),
  ],
  transaction_alert: [
    note(2000, 0.03, 'sine', 0.2),
    note(3000, 0.06, 'sine', 0.15, 0.03),
    note(1500, 0.04, 'triangle', 0.12, 0.06),
    note(2500, 0.15, 'sine', 0.08, 0.1),
  ],
  security_alert: [
    note(880, 0.08, 'square', 0.12),
    note(660, 0.08, 'square', 0.12, 0.1),
    note(880, 0.08, 'square', 0.14, 0.2),
    note(660, 0.08, 'square', 0.14, 0.3),
    note(990, 0.12, 'square', 0.1, 0.4),
  ],
  promo_chime: [
    note(784, 0.06, 'sine', 0.15),
    note(988, 0.06, 'sine', 0.17, 0.06),
    note(1175, 0.06, 'sine', 0.19, 0.12),
    note(1568, 0.06, 'sine', 0.21, 0.18),
    note(2093, 0.12, 'sine', 0.18, 0.24),
    note(1568, 0.08, 'sine', 0.1, 0.3),
  ],
  level_up: [
    note(523, 0.06, 'sine', 0.2),
    note(587, 0.06, 'sine', 0.2, 0.05),
    note(659, 0.06, 'sine', 0.22, 0.1),
    note(784, 0.06, 'sine', 0.22, 0.15),
    note(880, 0.06, 'sine', 0.24, 0.2),
    note(1047, 0.18, 'sine', 0.26, 0.25),
    note(1319, 0.18, 'sine', 0.15, 0.25),
    note(1568, 0.18, 'sine', 0.1, 0.25),
  ],
  pop_bubble: [note(1200, 0.03, 'sine', 0.18), note(600, 0.05, 'sine', 0.1, 0.03)],
  urgent_alarm: [
    note(1000, 0.08, 'sawtooth', 0.12),
    note(800, 0.08, 'sawtooth', 0.14, 0.1),
    note(1000, 0.08, 'sawtooth', 0.12, 0.2),
    note(800, 0.08, 'sawtooth', 0.14, 0.3),
    note(1200, 0.15, 'sawtooth', 0.1, 0.4),
  ],
} satisfies Record<string, readonly Note[]>

/**
 * The table uses satisfies instead of a type annotation: its entries are checked, yet its keys
 * stay known one by one. Annotated as a Record, it would make this type a plain string, and a
 * misspelt name would pass the type check. Renaming an entry changes this union with it.
 */
export type SoundName = keyof typeof soundLibrary
