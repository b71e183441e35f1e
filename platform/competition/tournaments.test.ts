/*
 * Checks registration through the HTTP endpoints on a fresh platform for each test. The tests also
 * change the tournament records directly, which works because the endpoints read the same objects.
 * Time moves by the platform's own clock.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { sendAs, sendAsStaff } from '../send-as'
import { type Platform, startPlatform } from '../start'
import { tournamentsOf } from './tournaments'

const HOUR = 3_600_000
let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
})

afterEach(() => platform.close())

const entry = (method: 'POST' | 'DELETE', account: 'player' | 'second' = 'player') =>
  sendAs(platform, account, method, '/api/tournaments/t-tarneeb/register')

test('nobody enters before registration opens or after it has closed; who is in may leave', async () => {
  const { clock } = platform.world
  const cup = tournamentsOf(platform.world).get('t-tarneeb')!
  Object.assign(cup, { registrationStartsAt: Date.UTC(2099, 0, 5, 18), registrationEndsAt: null })
  expect(await entry('POST')).toMatchObject({ status: 409, body: { error: 'Registration opens on 5 January 2099, 18:00 UTC.' } })
  // Open from an hour ago until an hour from now. Advancing by that hour reaches the closing time,
  // which already counts as closed.
  Object.assign(cup, { registrationStartsAt: clock.now() - HOUR, registrationEndsAt: clock.now() + HOUR })
  expect((await entry('POST')).status).toBe(200)
  clock.advance(HOUR)
  expect(await entry('POST', 'second')).toMatchObject({ status: 409, body: { error: expect.stringContaining('closed on') } })
  // Leaving depends on the status alone, not on the registration period.
  expect((await entry('DELETE')).status).toBe(200)
  // Staff open it after all.
  Object.assign(cup, { status: 'upcoming' })
  // The closing time has passed by now, so the entry below succeeds only if opening by hand lifts
  // that limit too.
  await sendAsStaff(platform, 'PUT', '/api/admin/tournaments/t-tarneeb/status', { status: 'registration' })
  expect((await entry('POST', 'second')).status).toBe(200)
})

test('no tournament of the demo pays back more than it holds', () => {
  for (const { id, entries, entryFee, prizePool } of tournamentsOf(platform.world).values()) {
    expect(prizePool, id).toBeGreaterThanOrEqual(entries.length * entryFee)
  }
})

test('who comes back gets a seed of their own, and a cancelled tournament keeps nothing that went back', async () => {
  const cup = tournamentsOf(platform.world).get('t-tarneeb')!
  // What the pool holds without any fees: 7000 - 11 * 250 = 4250 with the eleven seeded entries.
  const base = cup.prizePool - cup.entries.length * cup.entryFee
  await entry('POST')
  await entry('POST', 'second')
  await entry('DELETE')
  await entry('POST')
  // The seeds run to 11, then come 12 and 13. After 12 has left, a seed counted from the number of
  // entries would be 13 a second time.
  expect(new Set(cup.entries.map(({ seed }) => seed)).size).toBe(cup.entries.length)
  await sendAsStaff(platform, 'PUT', '/api/admin/tournaments/t-tarneeb/status', { status: 'cancelled' })
  // Two more entries stand at this point: 7500 - 13 * 250 is 4250 again.
  expect(cup.prizePool).toBe(base)
})
