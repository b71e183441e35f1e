import { expect, test } from 'vitest'
import { bracketName, bracketRounds, bracketRoundTitle, byPlacement, timeLeftText } from '@/competition/tournaments/bracket'
import { readTournamentDetails } from '@/competition/tournaments/tournament-records'

const english = (text: string) => text

test.each([
  [90_000_000, '1d 1h 0m'],
  [18_009_000, '5h 0m 9s'],
  [42_900, '0m 42s'],
  [0, null],
  [Number.NaN, null],
])('%d ms left read "%s"', (left, text) => expect(timeLeftText(left)).toBe(text))

test.each([
  [4, 4, 'Final'],
  [3, 4, 'Semi-Final'],
  [2, 4, 'Quarter-Final'],
  [1, 4, 'Round 1'],
  [1, 1, 'Final'],
  [2, undefined, 'Round 2'],
])('round %d of %s is the %s', (round, total, title) => expect(bracketRoundTitle(round, total, english)).toBe(title))

const cup = readTournamentDetails({
  id: 't-1',
  matches: [
    { id: 'c', round: 2, matchNumber: 1, player1Id: 'u-1' },
    { id: 'b', round: 1, matchNumber: 2 },
    { id: 'a', round: 1, matchNumber: 1 },
    { id: 'd', round: 3, matchNumber: 1 },
  ],
  participants: [
    { id: 'p-1', userId: 'u-1', username: 'omar', nickname: '', placement: 0 },
    { id: 'p-2', userId: 'u-2', username: 'huda', nickname: 'هدى', placement: 2 },
    { id: 'p-3', userId: 'u-3', username: 'diego', placement: 1 },
  ],
})

test('later rounds stand between the boxes of the round before', () => {
  const rounds = bracketRounds(cup?.matches ?? [])
  expect(rounds.map(({ matches }) => matches.map(({ id }) => id).join(''))).toEqual(['ab', 'c', 'd'])
  expect(rounds.map(({ offset, spacing }) => [offset, spacing])).toEqual([
    [0, 0],
    [32, 64],
    [96, 192],
  ])
})

test('people are named and placed', () => {
  const participants = cup?.participants ?? []
  expect(['u-1', 'u-2', '', 'u-9'].map((id) => bracketName(id, participants, english))).toEqual(['omar', 'هدى', 'TBD', '???'])
  expect(byPlacement(participants).map(({ userId }) => userId)).toEqual(['u-3', 'u-2', 'u-1'])
})
