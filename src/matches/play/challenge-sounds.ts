/*
 * Gives each event of the room one synthesised tone, so no audio files are needed. Pitch tells the
 * outcome: a win glides up from 400 to 800, a loss down from 300 to 150.
 */
import { soundSet } from '@/core/sound/sound-set'
import { playTone, type Note } from '@/core/sound/synth'
import type { RoomSound } from '@/matches/room/player-room-state'

/**
 * Wraps a tone as a sequence of one step that starts at once. The tone is made only when `play` is
 * called, not while the set is being built.
 */
const one = (tone: Note) => [{ at: 0, play: () => playTone(tone) }]

/** Always on: only the boards' own sounds have a switch. */
export const challengeSounds = soundSet<RoomSound>(() => true, {
  move: one({ waveform: 'sine', frequency: 400, duration: 0.08, gain: 0.3 }),
  capture: one({ waveform: 'sawtooth', frequency: 200, duration: 0.15, gain: 0.25 }),
  check: one({ waveform: 'square', frequency: 600, glidesTo: 800, duration: 0.12, gain: 0.2 }),
  cardPlay: one({ waveform: 'triangle', frequency: 300, duration: 0.06, gain: 0.25 }),
  diceRoll: one({ waveform: 'sawtooth', frequency: 150, duration: 0.25, gain: 0.15 }),
  draw: one({ waveform: 'triangle', frequency: 350, duration: 0.15, gain: 0.2 }),
  gameWin: one({ waveform: 'sine', frequency: 400, glidesTo: 800, duration: 0.5, gain: 0.35 }),
  gameLose: one({ waveform: 'sine', frequency: 300, glidesTo: 150, duration: 0.4, gain: 0.25 }),
})
