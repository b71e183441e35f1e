export const PAD_COUNT = 4
const REPLAY_COST = 20
const HINT_COST = 30

export interface MemoryGame {
  seq: number[]
  /** How many pads of the sequence were repeated in the current pass. */
  userIdx: number
  level: number
  score: number
  best: number
  lives: number
  maxLives: number
  hints: number
  maxHints: number
  strict: boolean
  soundOn: boolean
  playing: boolean
  inputLocked: boolean
  /** How long a pad is lit during playback, in ms. */
  speed: number
  longestSeq: number
}

export function openGame(): MemoryGame {
  return {
    seq: [],
    userIdx: 0,
    level: 1,
    score: 0,
    best: 0,
    lives: 3,
    maxLives: 3,
    hints: 3,
    maxHints: 3,
    strict: false,
    soundOn: true,
    playing: false,
    inputLocked: true,
    speed: 400,
    longestSeq: 0,
  }
}

export function resetGame(game: MemoryGame): void {
  const { maxLives: lives, maxHints: hints } = game
  Object.assign(game, { seq: [], userIdx: 0, level: 1, score: 0, lives, hints, longestSeq: 0 })
  Object.assign(game, { playing: true, inputLocked: true })
}

export function addToSeq(game: MemoryGame): void {
  game.seq.push(Math.floor(Math.random() * PAD_COUNT))
}

/** What a press was: one of many, the last one of its level, a mistake, or the mistake that ends the game. */
export type Verdict = 'right' | 'levelDone' | 'wrong' | 'lost'

export function judgePress(game: MemoryGame, pad: number): Verdict {
  if (pad !== game.seq[game.userIdx]) return judgeMistake(game)
  game.userIdx += 1
  game.score += 10 * game.level
  game.longestSeq = Math.max(game.longestSeq, game.userIdx)
  if (game.userIdx < game.seq.length) return 'right'
  game.inputLocked = true
  game.level += 1
  game.score += 50 * game.level
  return 'levelDone'
}

function judgeMistake(game: MemoryGame): Verdict {
  game.inputLocked = true
  if (game.strict) return 'lost'
  game.lives -= 1
  return game.lives > 0 ? 'wrong' : 'lost'
}

const canAct = (game: MemoryGame) => game.playing && !game.inputLocked
const pay = (game: MemoryGame, cost: number) => (game.score = Math.max(0, game.score - cost))

/** Answers whether the sequence may be shown again. */
export function payReplay(game: MemoryGame): boolean {
  if (!canAct(game)) return false
  pay(game, REPLAY_COST)
  return true
}

/** The pad that comes next, as long as hints are left. */
export function takeHint(game: MemoryGame): number | undefined {
  if (!canAct(game) || game.hints === 0) return undefined
  game.hints -= 1
  pay(game, HINT_COST)
  return game.seq[game.userIdx]
}
