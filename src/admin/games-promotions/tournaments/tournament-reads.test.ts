/*
 * Checks, for four formats, when the result of a pending match can end a three-round tournament,
 * varying its round and the state of the other matches.
 */
import { expect, test } from 'vitest'
import { canDecide } from '@/admin/games-promotions/tournaments/tournament-reads'

test.each([
  ['round_robin', 1, ['pending', 'completed', 'completed'], true],
  ['round_robin', 3, ['pending', 'completed', 'pending'], false],
  ['single_elimination', 1, ['pending', 'completed', 'pending'], false],
  ['single_elimination', 3, ['pending', 'completed', 'bye'], true],
  ['swiss', 1, ['pending', 'completed', 'completed'], false],
  ['swiss', 3, ['pending', 'completed', 'completed'], true],
  ['double_elimination', 1, ['pending', 'completed', 'completed'], false],
  ['double_elimination', 2, ['pending', 'completed', 'completed'], true],
])('%s: a result in round %i of 3, with matches %j, can decide it: %s', (format, round, states, isDecisive) => {
  // Indexes become ids, so match '0', the pending first entry, is the one being decided, and the
  // later entries are its rivals for being last.
  const matches = states.map((status, index) => ({ id: String(index), status }))
  expect(canDecide({ format, totalRounds: 3, matches }, { id: '0', round })).toBe(isDecisive)
})
