/*
 * Checks over HTTP that what staff change in the catalogue decides where stakes are taken and
 * which games are listed. Every test gets a platform of its own, so a game closed in one case is
 * open again in the next.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { callerOf } from '../challenges/room-test'
import { sendAsStaff } from '../send-as'
import { type Platform, startPlatform } from '../start'

const PLAYER = 'u-101'
let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
})

afterEach(() => platform.close())

// The first two cases change the game's single entry and the third its multiplayer entry; either
// one is enough to stop the stakes.
test.each([
  ['in maintenance', '/api/admin/games/sg-chess', { status: 'maintenance' }],
  ['taken out of the challenges', '/api/admin/games/sg-chess', { sections: ['games'] }],
  ['switched off for matches', '/api/admin/multiplayer-games/mg-chess', { status: 'inactive' }],
])('a game %s takes no stakes, neither for a new challenge nor for a seat', async (_, path, change) => {
  const call = callerOf(platform, PLAYER)
  const names = async () =>
    (await call('GET', '/games?section=challenges&status=active')).body.map(({ name }: { name: string }) => name)
  // Checked before the change too, so that the absence afterwards can only come from the change.
  expect(await names()).toContain('Chess')
  await sendAsStaff(platform, 'PATCH', path, change)
  expect(await names()).not.toContain('Chess')
  const before = platform.ledger.balanceOf(PLAYER)
  const wish = { gameType: 'chess', betAmount: 10, opponentType: 'random', visibility: 'public', currencyType: 'usd' }
  // A new challenge fails as a bad request, whereas a seat in one that already exists fails as a
  // conflict.
  expect((await call('POST', '/challenges', wish)).status).toBe(400)
  expect((await call('POST', '/challenges/c-open-chess/join')).status).toBe(409)
  const open = (await call('GET', '/challenges/available')).body.map(({ gameType }: { gameType: string }) => gameType)
  // Domino must remain, which shows that one game was taken out and the list isn't simply empty.
  expect(open).toContain('domino')
  expect(open).not.toContain('chess')
  expect(platform.ledger.balanceOf(PLAYER)).toBe(before)
})

test('a game without the place "games" stays in the list, for what was played of it; one that is closed doesn’t', async () => {
  const listed = async () =>
    (await callerOf(platform, PLAYER)('GET', '/multiplayer-games')).body.find(({ key }: { key: string }) => key === 'domino')
  const change = (part: object) => sendAsStaff(platform, 'PATCH', '/api/admin/multiplayer-games/mg-domino', part)
  // Neither 'games' nor 'challenges' is left among the places, yet the list goes by isActive and
  // status alone.
  await change({ displayLocations: ['home', 'featured'] })
  expect(await listed()).toMatchObject({ nameEn: 'Domino', displayLocations: ['home', 'featured'] })
  await change({ status: 'inactive' })
  expect(await listed()).toBeUndefined()
})
