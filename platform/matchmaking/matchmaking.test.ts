/*
 * Runs matchmaking over HTTP for two players and listens on their sockets for what they are told.
 * Time is the world's clock, moved by hand, so waits of seconds or minutes pass at once. Where the
 * two have to meet by searching, opponentAfter is set to null, so that nobody of the platform
 * takes the free seat first.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { callerOf, openRoom } from '../challenges/room-test'
import type { Match } from '../games/match'
import { matchesOf } from '../games/matches'
import { type Platform, startPlatform } from '../start'
import { matchmakingOf } from './matchmaking'

const [ONE, OTHER] = ['u-101', 'u-102']
let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
})

afterEach(() => platform.close())

/**
 * A function, because the platform exists only once beforeEach has run and is a new one for each
 * test.
 */
const callers = () => [callerOf(platform, ONE), callerOf(platform, OTHER)] as const
const search = '/games/mg-chess/matchmaking/random'

test('a search lasts until somebody queues, and can be cancelled', async () => {
  const [one] = callers()
  const window = await openRoom(platform, 'none', ONE)
  expect((await one('POST', search)).body).toEqual({ matched: false })
  expect((await one('GET', '/games/matchmaking/status')).body).toMatchObject({ inQueue: { createdAt: expect.any(String) } })
  await one('DELETE', '/games/matchmaking/cancel')
  await window.hears('matchmaking_cancelled')
  // 7000 is past the 6000 after which an opponent comes. The timer of the cancelled search still
  // fires, but must not produce a match.
  platform.world.clock.advance(7000)
  expect((await one('GET', '/games/matchmaking/status')).body).toMatchObject({ inQueue: null, activeMatches: [] })
  await one('POST', search)
  platform.world.clock.advance(7000)
  const { data } = await window.hears('match_found')
  expect(data).toMatchObject({ game: { name: 'Chess' }, player1: { username: 'omar_nasser', nickname: 'Omar' } })
  // The frame and the status have to describe the match in the same way, field by field.
  expect((await one('GET', '/games/matchmaking/status')).body.activeMatches).toEqual([data])
})

test('two players who search for the same game meet', async () => {
  matchmakingOf(platform.world).opponentAfter = null
  const [one, other] = callers()
  const window = await openRoom(platform, 'none', ONE)
  await one('POST', search)
  // A queue for another game doesn't bring the two together.
  expect((await other('POST', '/games/mg-domino/matchmaking/random')).body).toEqual({ matched: false })
  // The search for chess also takes this player out of the domino queue. Whoever completes the
  // pair finds the match in the response; the one who waited hears it as a frame.
  const { match } = (await other('POST', search)).body
  expect(await window.hears('match_found')).toMatchObject({ data: { id: match.id } })
  expect((await one('GET', '/games/matchmaking/status')).body).toMatchObject({ inQueue: null, activeMatches: [{ id: match.id }] })
})

test('friends who invite each other to the same game meet at one board', async () => {
  const [one, other] = callers()
  const [first, second] = [await openRoom(platform, 'none', ONE), await openRoom(platform, 'none', OTHER)]
  const { player, second: friend } = platform.accounts
  await one('POST', '/games/mg-chess/matchmaking/friend', { friendAccountId: friend.accountId })
  // Inviting back counts as accepting, so this call makes the match: its sender hears
  // "match_found", the first to invite hears "invite_response".
  await other('POST', '/games/mg-chess/matchmaking/friend', { friendAccountId: player.accountId })
  const { data } = await second.hears('match_found')
  expect(await first.hears('invite_response')).toMatchObject({ data: { accepted: true, match: data } })
  const { pendingInvites, sentInvites, activeMatches } = (await one('GET', '/games/matchmaking/status')).body
  // The one invitation is used up and no second was stored, so both lists are empty.
  expect([pendingInvites, sentInvites, activeMatches]).toEqual([[], [], [data]])
})

test('an invited friend accepts or declines', async () => {
  const [one, other] = callers()
  const [host, guest] = [await openRoom(platform, 'none', ONE), await openRoom(platform, 'none', OTHER)]
  const invite = () => one('POST', '/games/mg-tarneeb/matchmaking/friend', { friendAccountId: platform.accounts.second.accountId })
  // Declining comes first, which shows that a refused invitation doesn't stand in the way of the
  // next.
  for (const action of ['decline', 'accept']) {
    await invite()
    expect(await guest.hears('game_invite')).toMatchObject({ data: { sender: { username: 'Omar' } } })
    // Each round has an invitation of its own, so its id is read afresh.
    const [{ id }] = (await other('GET', '/games/matchmaking/status')).body.pendingInvites
    await other('POST', `/games/matches/${id}/${action}`)
    const accepted = action === 'accept'
    // An accepted match carries the id of its invitation. For a refusal, spreading false adds
    // nothing to what is expected.
    expect(await host.hears('invite_response')).toMatchObject({ data: { accepted, ...(accepted && { match: { id } }) } })
  }
  // Two invitations, one accepted: one match.
  expect((await other('GET', '/games/matchmaking/status')).body.activeMatches).toHaveLength(1)
})

test('no time runs until both players have opened the board, or one has waited for a minute', async () => {
  matchmakingOf(platform.world).opponentAfter = null
  const [one, other] = callers()
  const { clock } = platform.world
  // Lets 30 seconds pass before anybody opens the board; they must not count either.
  const begin = async () => {
    await one('POST', search)
    const { match } = (await other('POST', search)).body
    clock.advance(30_000)
    return matchesOf(platform.world).find(match.id)!
  }
  const whiteTime = (match: Match) => match.view(ONE).whiteTime

  const met = await begin()
  matchesOf(platform.world).watch(met, ONE)
  clock.advance(30_000)
  expect((await one('GET', '/games/matchmaking/status')).body.activeMatches).toMatchObject([{ clocksStand: true }])
  // A minute has gone since the pairing, but only 30 seconds since the first player came, so White
  // still has all 600 seconds.
  expect(whiteTime(met)).toBe(600)
  matchesOf(platform.world).watch(met, OTHER)
  clock.advance(10_000)
  // From here both are present: 600 - 10 = 590, give or take less than half a second.
  expect(whiteTime(met)).toBeCloseTo(590, 0)

  const missed = await begin()
  matchesOf(platform.world).watch(missed, OTHER)
  clock.advance(60_000)
  clock.advance(10_000)
  // The minute runs from the first visit. Counted from the pairing, it would have ended 30 seconds
  // earlier and left White about 560.
  expect(whiteTime(missed)).toBeCloseTo(590, 0)
  // The match met earlier is still running and comes first, so this one is at index 1.
  expect((await one('GET', '/games/matchmaking/status')).body.activeMatches[1]).toMatchObject({ clocksStand: false })
})

test('a table that counts by itself goes on while the other player is awaited', async () => {
  matchmakingOf(platform.world).opponentAfter = null
  const [one, other] = callers()
  const domino = '/games/mg-domino/matchmaking/random'
  await one('POST', domino)
  const { match } = (await other('POST', domino)).body
  const played = matchesOf(platform.world).find(match.id)!
  matchesOf(platform.world).watch(played, ONE)
  for (const turns of [1, 2, 3]) {
    // Only one player has opened the table, yet each step has to bring exactly one more turn.
    platform.world.clock.advance(32_100)
    expect(played.turnNumber).toBe(turns)
  }
})
