/*
 * Checks the rules of matches and of the save without any page. Rounds come from the real
 * `initRound`, and the tests then set lives, scores and kills by hand to reach the state they
 * need. The expected numbers pin down rewards, ranking, coins and the handling of damaged saves.
 */
import { describe, expect, test } from 'vitest'
import { ARENAS, SKINS } from './data'
import { bookMatch, bookRound, checkRoundEnd, coinsFor, createMatch, isMatchOver, rankMatch } from './match'
import { initRound } from './round'
import { chooseSkin, equippedSkin, parseSave } from './save'

const createArena = (playerCount: number, totalRounds: number) => createMatch({ playerCount, totalRounds, arena: 0 })
const roundOf = (players: number) => initRound(players, ARENAS[0], players === 1, 0)

// A match ends early once someone has won more than half of its rounds: two of three, three of
// five. The last row ends without any winner because all rounds are played.
test.each([
  { rounds: 1, played: 1, wins: [0, 0], over: true },
  { rounds: 3, played: 2, wins: [1, 1], over: false },
  { rounds: 3, played: 2, wins: [0, 2], over: true },
  { rounds: 5, played: 3, wins: [2, 1], over: false },
  { rounds: 5, played: 3, wins: [3, 0], over: true },
  { rounds: 3, played: 3, wins: [0, 0], over: true },
])('after $played of $rounds rounds won $wins times', ({ rounds, played, wins, over }) => {
  expect(isMatchOver({ ...createArena(2, rounds), currentRound: played, roundWins: wins })).toBe(over)
})

test('a lone survivor is rewarded, a draw and a solo death are not', () => {
  const match = createArena(3, 3)
  const { snakes } = roundOf(3)
  // Holds the very snakes changed below, so each death is seen by the next check.
  const round = { ...roundOf(3), snakes }
  snakes[0]!.alive = false
  expect(checkRoundEnd(match, round)).toBe(false)
  snakes[2]!.alive = false
  expect(checkRoundEnd(match, round)).toBe(true)
  // Snake 1 is the last one alive and gets one round win and 500 points.
  expect([match.roundWins, snakes[1]!.score]).toEqual([[0, 1, 0], 500])
  // With nobody left the round is over as well, but no win is added.
  snakes[1]!.alive = false
  expect(checkRoundEnd(match, round)).toBe(true)
  expect(match.roundWins).toEqual([0, 1, 0])

  const solo = roundOf(1)
  // In solo mode one living snake is no survivor yet; the round goes on until it dies.
  expect(checkRoundEnd(createMatch('solo'), solo)).toBe(false)
  solo.snakes[0]!.alive = false
  expect(checkRoundEnd(createMatch('solo'), solo)).toBe(true)
  expect(solo.snakes[0]!.score).toBe(0)
})

// In the first row round wins outrank the 900 points, and the score decides between the two
// winners. In the second, the equal scores of 300 leave players 1 and 2 in their order.
test.each([
  { wins: [0, 1, 1], scores: [900, 100, 300], order: [2, 1, 0] },
  { wins: [0, 0, 0], scores: [100, 300, 300], order: [1, 2, 0] },
])('$wins round wins and scores of $scores', ({ wins, scores, order }) => {
  const { snakes } = roundOf(3)
  snakes.forEach((snake, idx) => (snake.score = scores[idx]!))
  expect(rankMatch({ ...createArena(3, 3), roundWins: wins }, snakes).map(({ idx }) => idx)).toEqual(order)
})

test('coins, high score and counters', () => {
  const save = parseSave(null)
  const { snakes } = roundOf(2)
  Object.assign(snakes[0]!, { score: 250, kills: 1 })
  Object.assign(snakes[1]!, { score: 700, kills: 3 })
  bookRound(save, snakes)
  // Kills of all players add up to 4 and the best score is kept; coins are not touched before the
  // match is booked.
  expect(save).toMatchObject({ tk: 4, hs: 700, coins: 0 })
  // Three kills give 200 + 3 * 50 = 350 coins. The solo score of 250 holds two full hundreds and
  // gives 20, which makes 370 in the purse.
  expect(bookMatch(save, createArena(2, 1), snakes[1]!)).toBe(350)
  expect(bookMatch(save, createMatch('solo'), snakes[0]!)).toBe(20)
  // Only the second match adds to `tw`, as its winner is the snake with index 0.
  expect(save).toMatchObject({ coins: 370, tw: 1 })
  expect(coinsFor(createMatch('solo'), { ...snakes[0]!, score: 99 })).toBe(0)
})

// Text that can't be parsed gives the empty save, whereas one bad field falls back alone: the
// negative `hs` becomes 0 while the valid `tw` of 2 stays. An empty `owned` list is accepted as it
// is.
describe('the save', () => {
  const whole = { coins: 5, hs: 6, skin: 'fire', owned: ['default', 'fire'], muted: true, tk: 7, tw: 8 }
  const empty = { coins: 0, hs: 0, skin: 'default', owned: ['default'], muted: false, tk: 0, tw: 0 }

  test.each([
    { text: JSON.stringify(whole), save: whole },
    { text: null, save: empty },
    { text: '{"coins":', save: empty },
    { text: 'null', save: empty },
    { text: '{"coins":"many","hs":-3,"skin":4,"owned":"fire","muted":"no","tk":null,"tw":2}', save: { ...empty, tw: 2 } },
    { text: '{"coins":900,"owned":[]}', save: { ...empty, coins: 900, owned: [] } },
  ])('$text', ({ text, save }) => expect(parseSave(text)).toEqual(save))

  test('a skin is bought once, with what the purse holds', () => {
    // 400 coins are too few for the second skin and exactly enough for the third. Choosing that
    // one again with an empty purse works because it is owned by then.
    const save = { ...parseSave(null), coins: 400 }
    // Relies on the order of `SKINS`.
    const [original, rainbow, fire] = SKINS
    expect(chooseSkin(save, rainbow)).toBe(false)
    expect(chooseSkin(save, fire)).toBe(true)
    expect(chooseSkin(save, original)).toBe(true)
    expect(chooseSkin(save, fire)).toBe(true)
    expect(save).toMatchObject({ coins: 0, skin: 'fire', owned: ['default', 'fire'] })
    // A skin id that doesn't exist is shown as the default one.
    expect(equippedSkin({ ...save, skin: 'gone' })).toBe('default')
  })
})
