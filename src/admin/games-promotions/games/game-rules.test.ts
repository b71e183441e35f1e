import { expect, test } from 'vitest'
import { newGame } from '@/admin/games-promotions/games/game-rows'
import { gameErrors } from '@/admin/games-promotions/games/game-rules'

const filled = { ...newGame, key: 'ludo', nameEn: 'Ludo', nameAr: 'لودو' }

test.each([
  ['a new game with its key and names', {}, []],
  ['a fee of four decimals', { houseFee: '0.0250' }, []],
  ['stored zeros behind a sum', { minStake: '2.5000' }, []],
  ['a fifth of a cent', { minStake: '2.502' }, ['minStake']],
  ['a number with two points', { maxStake: '1.000.00' }, ['maxStake']],
  ['a key with a hyphen', { key: 'ludo-2' }, ['key']],
  ['no player', { minPlayers: '0' }, ['minPlayers']],
  ['no place', { displayLocations: [] }, ['displayLocations']],
  ['no place for a game that nobody sees', { displayLocations: [], status: 'maintenance' }, []],
  ['no place for a game that is switched off', { displayLocations: [], isActive: false }, []],
])('%s', (_, typed, broken) => expect(Object.keys(gameErrors('multiplayer', { ...filled, ...typed }))).toEqual(broken))

test('what a single game does not store never stops its save', () => {
  const stored = { ...filled, key: 'rock-n-roll', nameAr: '', houseFee: '', freePlayPeriod: '' }
  expect(gameErrors('single', stored)).toEqual({})
})
