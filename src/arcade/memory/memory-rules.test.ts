/*
 * Plays the memory rules on plain game objects, with no page and no timers. The helpers make a
 * game that is ready for input and press pads in turn; each test then checks the verdicts together
 * with the state they leave behind. The rules change the game in place, so steps within a test
 * build on each other.
 */
import { expect, test } from 'vitest'
import { addToSeq, judgePress, type MemoryGame, openGame, payReplay, resetGame, takeHint } from './memory-rules'

/** A running game in which the player may press, with this sequence. */
function gameWith(...seq: number[]): MemoryGame {
  // `resetGame` locks the input and empties the sequence, so the overrides have to come after it.
  const game = openGame()
  resetGame(game)
  return Object.assign(game, { seq, level: seq.length, inputLocked: false })
}

function press(game: MemoryGame, ...pads: number[]) {
  return pads.map((pad) => judgePress(game, pad))
}

test('two levels answered right give 110 and 300 points', () => {
  const game = gameWith(2)
  // The press gives 10 × 1, then the level rises to 2 and adds 50 × 2: 110.
  expect(press(game, 2)).toEqual(['levelDone'])
  expect(game).toMatchObject({ level: 2, score: 110, inputLocked: true })

  Object.assign(game, { seq: [2, 2], userIdx: 0, inputLocked: false })
  // Two presses at 10 × 2 and a bonus of 50 × 3 add 190 to the 110.
  expect(press(game, 2, 2)).toEqual(['right', 'levelDone'])
  expect(game).toMatchObject({ level: 3, score: 300, longestSeq: 2 })
})

test('a mistake costs a life, the last life costs the game', () => {
  const game = gameWith(0, 1)
  // A mistake leaves `userIdx` at 1, so each 3 is compared with the same pad. `judgePress` doesn't
  // look at `inputLocked`, which lets the presses go on here.
  expect(press(game, 0, 3, 3, 3)).toEqual(['right', 'wrong', 'wrong', 'lost'])
  expect(game).toMatchObject({ lives: 0, longestSeq: 1, inputLocked: true })
})

test('in strict mode the first mistake ends the game with every life left', () => {
  const game = Object.assign(gameWith(0), { strict: true })
  expect(press(game, 1)).toEqual(['lost'])
  expect(game.lives).toBe(3)
})

test('hints and replays cost points, never below 0, and only while the player may press', () => {
  const game = Object.assign(gameWith(3, 1), { userIdx: 1, score: 65 })
  expect(takeHint(game)).toBe(1)
  expect(game).toMatchObject({ score: 35, hints: 2, userIdx: 1 })
  expect(payReplay(game)).toBe(true)
  expect(game.score).toBe(15)
  // 15 − 30 would be −15; the score stops at 0.
  takeHint(game)
  expect(game.score).toBe(0)

  game.inputLocked = true
  expect([takeHint(game), payReplay(game), game.hints]).toEqual([undefined, false, 1])
  game.inputLocked = false
  takeHint(game)
  expect([takeHint(game), game.hints]).toEqual([undefined, 0])
})

test('a new game starts from nothing and keeps the settings and the best score', () => {
  const game = Object.assign(gameWith(1, 2, 3), { score: 80, best: 500, lives: 1, hints: 0, strict: true, speed: 250, longestSeq: 2 })
  resetGame(game)
  const fresh = { seq: [], level: 1, score: 0, lives: 3, hints: 3, longestSeq: 0, playing: true, inputLocked: true }
  expect(game).toMatchObject({ ...fresh, best: 500, strict: true, speed: 250 })
  for (let count = 0; count < 200; count += 1) addToSeq(game)
  expect([...new Set(game.seq)].toSorted()).toEqual([0, 1, 2, 3])
})
