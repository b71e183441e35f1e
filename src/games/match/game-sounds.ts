/*
 * Builds the sound effects of backgammon, dominoes and the card games out of noises and tones.
 * Each of the three sets maps the name of something that happens in a game to the list of parts
 * that make up its sound. All are created with the same `isGameSoundEnabled` reader, so a single
 * stored switch stands behind them.
 */
import { noise, soundSet, tone } from '@/core/sound/sound-set'
import { storedSetting } from '@/core/storage/stored-setting'

/** One switch for the board and card games; chess has its own. */
export const { read: isGameSoundEnabled, toggle: toggleGameSound } = storedSetting('jebo-game-sounds-enabled', true)

/**
 * Winning and losing run in opposite directions: the first number of the tones climbs from 523 to
 * 1047 for `victory` and falls from 400 to 300 for `defeat`. The other two sets keep to this
 * pattern. The reader is passed as a function, so this call doesn't itself fix the setting while
 * the module loads.
 */
export const backgammonSounds = soundSet(isGameSoundEnabled, {
  diceRoll: [
    noise(0.04, 0.1),
    noise(0.04, 0.1, 40),
    noise(0.04, 0.1, 80),
    noise(0.04, 0.1, 120),
    tone(500, 0.04, 'sine', 0.08, 180),
  ],
  move: [noise(0.06, 0.08), tone(350, 0.05, 'sine', 0.06)],
  hit: [noise(0.1, 0.12), tone(220, 0.12, 'triangle', 0.1), tone(180, 0.1, 'triangle', 0.06, 60)],
  bearOff: [tone(500, 0.08, 'sine', 0.07), tone(600, 0.08, 'sine', 0.07, 70)],
  doubleOffer: [tone(660, 0.1, 'triangle', 0.08), tone(880, 0.12, 'triangle', 0.08, 100)],
  victory: [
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
  gameStart: [
    tone(330, 0.1, 'sine', 0.08),
    tone(440, 0.1, 'sine', 0.08, 100),
    tone(550, 0.15, 'sine', 0.1, 200),
  ],
  noMoves: [tone(200, 0.15, 'sawtooth', 0.06)],
})

/**
 * The sets don't share all their names. `victory`, `defeat` and `gameStart` are in all three,
 * `yourTurn` is here and in the card set but not in backgammon's, and `blocked` is only here.
 */
export const dominoSounds = soundSet(isGameSoundEnabled, {
  placeTile: [noise(0.08, 0.1), tone(300, 0.06, 'sine', 0.06)],
  drawTile: [noise(0.05, 0.06), tone(450, 0.05, 'sine', 0.05)],
  pass: [tone(250, 0.1, 'sine', 0.04)],
  blocked: [tone(300, 0.12, 'sawtooth', 0.06), tone(250, 0.12, 'sawtooth', 0.06, 100)],
  victory: [
    tone(440, 0.12, 'triangle', 0.1),
    tone(554, 0.12, 'triangle', 0.1, 100),
    tone(659, 0.12, 'triangle', 0.1, 200),
    tone(880, 0.25, 'triangle', 0.12, 300),
  ],
  defeat: [
    tone(350, 0.2, 'triangle', 0.08),
    tone(300, 0.2, 'triangle', 0.08, 150),
    tone(250, 0.3, 'triangle', 0.06, 300),
  ],
  gameStart: [
    tone(350, 0.08, 'sine', 0.07),
    tone(440, 0.08, 'sine', 0.07, 80),
    tone(525, 0.12, 'sine', 0.09, 160),
  ],
  yourTurn: [tone(600, 0.06, 'sine', 0.06), tone(800, 0.06, 'sine', 0.06, 70)],
})

/**
 * Noises and tones mix freely within a sound: `victory` and `roundEnd` list a noise after their
 * tones, `gameStart` three noises before its tone. `kaboot` is the only entry that combines
 * sawtooth and triangle tones.
 */
export const cardGameSounds = soundSet(isGameSoundEnabled, {
  playCard: [noise(0.06, 0.08), tone(400, 0.04, 'sine', 0.05)],
  trickWon: [noise(0.08, 0.06), tone(500, 0.06, 'sine', 0.06), tone(600, 0.06, 'sine', 0.06, 60)],
  bid: [tone(550, 0.04, 'sine', 0.07), tone(650, 0.04, 'sine', 0.07, 80)],
  bidPass: [tone(300, 0.08, 'sine', 0.04)],
  trumpSelected: [tone(660, 0.1, 'triangle', 0.08), tone(880, 0.12, 'triangle', 0.1, 100)],
  roundEnd: [tone(440, 0.1, 'sine', 0.07), tone(550, 0.12, 'sine', 0.07, 100), noise(0.06, 0.04, 200)],
  victory: [
    tone(523, 0.12, 'triangle', 0.1),
    tone(659, 0.12, 'triangle', 0.1, 100),
    tone(784, 0.12, 'triangle', 0.1, 200),
    tone(1047, 0.25, 'triangle', 0.12, 300),
    noise(0.1, 0.04, 500),
  ],
  defeat: [
    tone(400, 0.18, 'triangle', 0.1),
    tone(350, 0.18, 'triangle', 0.08, 140),
    tone(280, 0.25, 'triangle', 0.06, 280),
  ],
  gameStart: [
    noise(0.04, 0.06),
    noise(0.04, 0.06, 60),
    noise(0.04, 0.06, 120),
    tone(440, 0.1, 'sine', 0.08, 200),
  ],
  yourTurn: [tone(660, 0.06, 'sine', 0.06), tone(880, 0.06, 'sine', 0.06, 70)],
  kaboot: [
    tone(220, 0.15, 'sawtooth', 0.12),
    tone(330, 0.15, 'sawtooth', 0.12, 120),
    tone(440, 0.2, 'triangle', 0.14, 240),
    tone(660, 0.3, 'triangle', 0.15, 400),
    noise(0.15, 0.08, 600),
  ],
})
