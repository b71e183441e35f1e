import { expect, test } from 'vitest'
import { matchGamePath, readMatchmakingStatus, readMultiplayerMatch } from '@/competition/matchmaking/matchmaking-records'
import { type MatchmakingEvent, noSearch, stepMatchmaking } from '@/competition/matchmaking/matchmaking-search'
import { formatClockShort } from '@/games/match/clock-text'

const games = [{ id: 'g-1', name: 'Tarneeb' }]

test.each([
  [{ game: { name: 'Chess' } }, '/game/chess/m-1'],
  [{ game: { name: ' Chess Pro ' } }, '/game/chess/m-1'],
  [{ game: { name: 'Domino Royale' } }, '/game/domino/m-1'],
  [{ game: { name: 'Chess and Backgammon' } }, '/game/backgammon/m-1'],
  [{ gameId: 'g-1' }, '/game/tarneeb/m-1'],
  [{ gameId: 'g-2' }, null],
  [{ game: { name: 'Snake' } }, null],
])('a match of %j opens %s', (part, path) => {
  const match = readMultiplayerMatch({ id: 'm-1', ...part })
  expect(match && matchGamePath(match, games)).toBe(path)
})

test('the time of a search has minutes without end', () => {
  expect([7, 60, 3665].map(formatClockShort)).toEqual(['0:07', '1:00', '61:05'])
})

const read = (askedAt: number, ids: string[], inQueue?: object): MatchmakingEvent => ({
  type: 'status',
  status: readMatchmakingStatus({ inQueue, activeMatches: ids.map((id) => ({ id })) }, askedAt),
})
const queued = (askedAt: number) => read(askedAt, ['old'], { createdAt: '2026-01-01T00:00:00Z' })

/** Each event comes a millisecond after the one before, the first at 1. */
const after = (...events: MatchmakingEvent[]) => events.reduce((state, event, index) => stepMatchmaking(state, event, index + 1), noSearch)

test('a page that opens while the player is queued goes on with the search', () => {
  expect(after(queued(0)).searchingSince).not.toBeNull()
})

test('a reading that was asked for before the cancel starts no search', () => {
  expect(after({ type: 'queued' }, { type: 'cancelled' }, queued(1)).searchingSince).toBeNull()
})

test.each([
  ['a search', { type: 'queued' }],
  ['an invitation', { type: 'invited', friend: { name: 'Amara', game: 'Chess' } }],
] as const)('%s ends with the match that is new in a reading', (_name, event) => {
  expect(after(read(0, ['old']), event, read(3, ['old', 'new']))).toMatchObject({ searchingSince: null, found: { id: 'new' } })
  expect(after(read(0, ['old']), event, read(3, ['old']))).toMatchObject({ searchingSince: null, found: null })
})

test('a match that was shown and closed stays closed', () => {
  const found = { type: 'frame', frame: { type: 'match_found', data: { id: 'new' } } } as const
  expect(after(read(0, []), { type: 'queued' }, found, { type: 'closed' }, read(5, ['new'])).found).toBeNull()
})
