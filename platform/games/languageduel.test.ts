/*
 * Checks how answers are scored, who wins a round and how a whole duel runs, calling the rules
 * directly with times passed in as plain numbers. The states come from a seeded shuffle, so that
 * the asked words repeat from run to run.
 */
import { expect, test } from 'vitest'
import { seededRandom } from '../random'
import { accuracyOf, answerOf, languageduel, type LanguageDuelState, roundWinner } from './languageduel'

/**
 * Each call begins again from the same seed, which lets a test read the right answer off a second
 * `start()`.
 */
const start = (target = 3) => languageduel.start(['a', 'b'], { random: seededRandom(1), now: 0, target })

/**
 * The 900 ms are kept as sent only where at least that much time has passed since the turn began.
 */
const answer = (state: LanguageDuelState, answerText: string, now: number) =>
  languageduel.play(state, languageduel.turn(state) ?? '', { type: 'submit_answer', answerText, responseMs: 900 }, now)

test.each([
  ['water', 'water', 100],
  [' WATER ', 'water', 100],
  ['cafe', 'café', 100],
  ['اكل', 'أَكْل', 100],
  ['watr', 'water', 80],
  ['', 'water', 0],
])('"%s" for "%s" is right by %d percent', (given, expected, accuracy) => {
  expect(accuracyOf(given, expected)).toBe(accuracy)
})

test.each([
  ['the better one', [80, 5000], [60, 100], 0],
  ['the faster one between equals', [100, 900], [100, 800], 1],
  ['nobody without a right letter', [0, 900], [0, 800], null],
])('a round goes to %s', (_, one, other, winner) => {
  const submissions = [one, other].map(([accuracy = 0, responseMs = 0]) => ({ accuracy, responseMs }))
  expect(roundWinner(submissions)).toBe(winner)
})

test('both answer a word in turn, and the answer of the first stays hidden from the second', () => {
  const answered = answer(start(), answerOf(start()), 1000)
  expect(languageduel.turn(answered)).toBe('b')
  expect(languageduel.view(answered, 'a', 1000)).toMatchObject({ mySubmission: { accuracy: 100, responseMs: 900 }, isMyTurn: false })
  expect(JSON.stringify(languageduel.view(answered, 'b', 1000))).not.toContain(answerOf(start()))
  const ended = answer(answered, 'x', 2000)
  expect(languageduel.turn(ended)).toBeNull()
  // The round ended at 2000, so its pause is over at 4500, well before 9000.
  const next = languageduel.advance?.(ended, 9000) ?? ended
  expect(languageduel.view(next, 'b', 9000)).toMatchObject({ roundNumber: 2, isMyTurn: true, scores: { a: 1, b: 0 } })
})

test('the platform plays a duel against itself until somebody has the points', () => {
  let state = start(5)
  // Steps of 3000 ms outlast the pause of 2500, so one `advance` is enough between rounds.
  for (let now = 0; languageduel.outcome(state) === null; now += 3000) {
    const player = languageduel.turn(state)
    state = player === null ? (languageduel.advance?.(state, now) ?? state) : languageduel.play(state, player, languageduel.suggest(state, player), now)
  }
  expect(languageduel.outcome(state)).toMatchObject({ reason: 'target_reached', isDraw: false })
  expect(Math.max(...state.scores)).toBe(5)
})
