/*
 * Runs friend requests, blocks and filtered searches over HTTP against a platform started afresh
 * for each test, so that no follow or block leaks into the next one. Calls act as a given user by
 * opening a session directly in the world.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type Platform, startPlatform } from '../start'

let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
})
afterEach(() => platform.close())

async function call(userId: string, method: string, path: string) {
  const headers = { Authorization: `Bearer ${platform.world.sessions.start(userId)}` }
  const answer = await fetch(`${platform.url}/api/users/${path}`, { method, headers })
  const body = await answer.json()
  // A list is reduced to its ids; any other answer is passed on whole under the same name.
  return { status: answer.status, ids: Array.isArray(body) ? body.map(({ id }) => id) : body }
}

const listed = async (userId: string, path: string) => (await call(userId, 'GET', path)).ids

test('a yes makes friends who follow each other; a block leaves nothing of it', async () => {
  await call('u-101', 'POST', 'friend-request/u-102')
  expect(await listed('u-102', 'friend-requests/incoming')).toContain('u-101')
  expect((await call('u-102', 'POST', 'friend-request/u-101/accept')).status).toBe(200)
  for (const list of ['friends', 'following', 'followers']) expect(await listed('u-101', list)).toContain('u-102')
  expect(await listed('u-102', 'friend-requests/incoming')).not.toContain('u-101')

  await call('u-102', 'POST', 'u-101/block')
  for (const list of ['friends', 'following', 'followers', 'search?q=yasmine']) expect(await listed('u-101', list)).not.toContain('u-102')
  // The one who blocked still finds the other through the filter, while the blocked one finds
  // nothing.
  expect(await listed('u-102', 'search?q=omar&filter=blocked')).toEqual(['u-101'])
  expect((await call('u-101', 'POST', 'friend-request/u-102')).status).toBe(403)
})

test("the platform's people say yes while they are online", async () => {
  for (const id of ['u-208', 'u-203']) await call('u-101', 'POST', `friend-request/${id}`)
  // Well past the 4000 after which an online person accepts, so the missing u-203 is not merely
  // late.
  platform.world.clock.advance(10_000)
  const friends = await listed('u-101', 'friends')
  expect(friends).toContain('u-208')
  expect(friends).not.toContain('u-203')
})

// By the seeds u-201 and u-101 follow each other, u-202 only follows u-101, and u-204 is only
// followed.
test.each([
  ['all', ['u-201', 'u-202', 'u-204']],
  ['friends', ['u-201']],
  ['following', ['u-201', 'u-204']],
  ['followers', ['u-201', 'u-202']],
])('a search among %s', async (filter, ids) => {
  const found = await listed('u-101', `search?q=4012020&filter=${filter}`)
  expect(found.filter((id: string) => ['u-201', 'u-202', 'u-204'].includes(id))).toEqual(ids)
})
