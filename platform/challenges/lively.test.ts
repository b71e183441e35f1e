/*
 * Starts a new platform for each test and drives it from outside, through requests made as one
 * user and through sockets in match rooms. Waiting is done by moving the platform's own clock, so
 * joins, lobby changes and follow-up matches come without real delay. Where no request would show
 * an effect, the tests reach into the platform, for instance to read the ledger in cents or to
 * bring a match to its last move.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type Platform, startPlatform } from '../start'
import { callerOf, openRoom } from './room-test'

let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
})

// What `close` returns is handed on, so that vitest waits for it before the next platform starts.
afterEach(() => platform.close())

test('strangers fill a table for four, and it starts', async () => {
  const call = callerOf(platform, 'u-101')
  const wish = { gameType: 'domino', betAmount: 5, requiredPlayers: 4, opponentType: 'random', currencyType: 'usd' }
  const { id } = (await call('POST', '/challenges', wish)).body
  // The creator holds the first seat, so the count begins at 2; ten seconds must bring exactly one
  // more player.
  for (const taken of [2, 3, 4]) {
    platform.world.clock.advance(10_000)
    expect((await call('GET', `/challenges/${id}`)).body).toMatchObject({ currentPlayers: taken })
  }
  expect((await call('GET', `/challenges/${id}`)).body).toMatchObject({
    status: 'active',
    player4: { username: expect.any(String) },
  })
  // Four stakes of 5 dollars are held: 4 × 500 cents = 2000.
  expect(platform.ledger.heldFor(id)).toBe(2000)
})

test('invited people come by themselves, and a match against ZEP9 starts at once', async () => {
  const call = callerOf(platform, 'u-101')
  const wish = { gameType: 'backgammon', betAmount: 5, visibility: 'private', currencyType: 'project' }
  const friend = (await call('POST', '/challenges', { ...wish, opponentType: 'friend', friendAccountId: '40120201' })).body
  // The friend is already named as second player but not counted as seated: an invitation alone
  // doesn't start the match.
  expect(friend).toMatchObject({ status: 'waiting', player2Id: 'u-201', currentPlayers: 1 })
  platform.world.clock.advance(4000)
  expect((await call('GET', `/challenges/${friend.id}`)).body).toMatchObject({ status: 'active' })
  const solo = (await call('POST', '/challenges', { ...wish, opponentType: 'zep9' })).body
  expect(solo).toMatchObject({ status: 'active', player2Name: 'ZEP9', opponentType: 'zep9' })
})

test('tables in the lobby come, fill and go, and the next match follows a finished one', async () => {
  const call = callerOf(platform, 'u-101')
  const ids = async (list: string): Promise<string[]> =>
    (await call('GET', `/challenges/${list}`)).body.map(({ id }: { id: string }) => id)
  const seen = new Set(await ids('available'))
  const before = await ids('public')
  for (let turn = 0; turn < 8; turn += 1) {
    // Slightly more than the lobby's interval of 25 seconds, so each pass allows one lobby turn.
    // With at most three open tables of its own, eight turns are enough for some to leave the list
    // again.
    platform.world.clock.advance(26_000)
    for (const id of await ids('available')) seen.add(id)
  }
  const left = await ids('available')
  expect([...seen].filter((id) => !left.includes(id)).length).toBeGreaterThan(0)
  // The argument is worked out first: the match is brought to its last move, and `play` then makes
  // that move and ends it.
  platform.matches.play('c-watch-duel', 'elif_yilmaz', platform.challenges.bringToLastMove('c-watch-duel'))
  const after = await ids('public')
  expect(after).not.toContain('c-watch-duel')
  // Exactly the pause before a follow-up match, and shorter than a lobby interval, so the list
  // should differ from `after` by that one match.
  platform.world.clock.advance(15_000)
  expect((await ids('public')).length).toBe(after.length + 1)
  expect(before).toContain('c-watch')
})

test('a bet is paid as promised, lowers the odds of the backed player, and comes back after a draw', async () => {
  const call = callerOf(platform, 'u-103')
  const bet = (id: string, amount: number) =>
    call('POST', `/challenges/${id}/support`, { playerId: 'u-101', amount, mode: 'wait_for_match' })
  const won = platform.challenges.start({ currency: 'usd' })
  const guest = await openRoom(platform, won)
  await guest.hears('game_state_sync')
  const odds = (await call('GET', `/challenges/${won}/odds`)).body
  expect((await bet(won, 501)).status).toBe(400)
  // Sent as 100 and counted as 10,000 cents, the point at which bets weigh as much as records. If
  // nothing else is backed and both records are equal, the first player's chance goes from 0.5 to
  // 0.5 × 0.5 + 0.5 × 1 = 0.75, so those odds fall.
  await bet(won, 100)
  await guest.hears('support_added')
  const after = (await call('GET', `/challenges/${won}/odds`)).body
  expect(after.player1.odds).toBeLessThan(odds.player1.odds)
  expect(after.player2.odds).toBeGreaterThan(odds.player2.odds)
  expect(platform.ledger.balanceOf('u-103')).toBe(522_000)
  platform.matches.play(won, 'u-101', platform.challenges.bringToLastMove(won))
  // The payout uses the odds read before the bet, not the ones the bet itself has lowered.
  expect(platform.ledger.balanceOf('u-103')).toBe(522_000 + Math.round(10_000 * odds.player1.odds))

  const drawn = platform.challenges.start({ currency: 'usd' })
  // Read before the bet, so that the last check proves the whole 20 came back.
  const balance = platform.ledger.balanceOf('u-103')
  await bet(drawn, 20)
  const [white, black] = [await openRoom(platform, drawn, 'u-101'), await openRoom(platform, drawn, 'u-102')]
  white.send('offer_draw')
  await black.hears('draw_offered')
  // An offer that meets the other player's open offer counts as agreement; no `respond_draw` is
  // needed.
  black.send('offer_draw')
  await white.hears('game_ended')
  expect(platform.ledger.balanceOf('u-103')).toBe(balance)
})

test('voice frames reach the one they are meant for', async () => {
  const id = platform.challenges.start()
  const [one, other] = [await openRoom(platform, id, 'u-101'), await openRoom(platform, id, 'u-102')]
  one.send('voice_join', { matchId: id })
  expect(await one.hears('voice_joined')).toMatchObject({ peers: [] })
  other.send('voice_join', { matchId: id })
  expect(await other.hears('voice_joined')).toMatchObject({ peers: [{ userId: 'u-101', role: 'player' }] })
  expect(await one.hears('voice_peer_joined')).toMatchObject({ peerUserId: 'u-102' })
  // The sender names a target, and the receiver sees `fromUserId` in its place.
  one.send('voice_offer', { matchId: id, targetUserId: 'u-102', offer: { type: 'offer', sdp: 'x' } })
  expect(await other.hears('voice_offer')).toMatchObject({ fromUserId: 'u-101', offer: { sdp: 'x' } })
  // No leaving frame is sent: a closed socket alone must tell the others.
  one.socket.close()
  expect(await other.hears('voice_peer_left')).toMatchObject({ peerUserId: 'u-101' })
})
