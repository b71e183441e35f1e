/*
 * Defines the sounds of a chess game as short lists of tones and noises, along with the stored
 * setting that switches them. soundSet receives the function that reads the setting, not a value
 * read once at load.
 */
import { noise, soundSet, tone } from '@/core/sound/sound-set'
import { storedSetting } from '@/core/storage/stored-setting'

export const { read: isChessSoundEnabled, toggle: toggleChessSound } = storedSetting('jebo-chess-sounds-enabled', true)

/**
 * The keys are also the names that chessMoveSound may return, through keyof typeof chessSounds, so
 * renaming one that it uses fails the type check there.
 */
export const chessSounds = soundSet(isChessSoundEnabled, {
  move: [noise(0.08, 0.12), tone(400, 0.06, 'sine', 0.06)],
  capture: [noise(0.12, 0.18), tone(250, 0.1, 'triangle', 0.1), tone(200, 0.08, 'triangle', 0.06, 50)],
  check: [tone(880, 0.12, 'square', 0.08), tone(1100, 0.1, 'square', 0.06, 80)],
  checkmate: [
    tone(523, 0.15, 'triangle', 0.1),
    tone(659, 0.15, 'triangle', 0.1, 120),
    tone(784, 0.15, 'triangle', 0.1, 240),
    tone(1047, 0.3, 'triangle', 0.12, 360),
  ],
  defeat: [
    tone(400, 0.2, 'triangle', 0.1),
    tone(350, 0.2, 'triangle', 0.1, 150),
    tone(300, 0.3, 'triangle', 0.08, 300),
  ],
  draw: [tone(440, 0.2, 'sine', 0.08), tone(440, 0.3, 'sine', 0.06, 250)],
  gameStart: [tone(330, 0.1, 'sine', 0.08), tone(440, 0.1, 'sine', 0.08, 100), tone(550, 0.15, 'sine', 0.1, 200)],
  lowTime: [tone(1000, 0.06, 'square', 0.05)],
  castle: [noise(0.06, 0.1), tone(500, 0.08, 'sine', 0.06), noise(0.06, 0.1, 80)],
  promote: [
    tone(440, 0.1, 'triangle', 0.08),
    tone(660, 0.1, 'triangle', 0.08, 80),
    tone(880, 0.15, 'triangle', 0.1, 160),
  ],
})
