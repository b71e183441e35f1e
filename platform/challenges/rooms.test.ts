/*
 * Plays challenges against a running platform and checks both what the windows hear and what the
 * ledger holds afterwards. Requests go through callerOf, windows through openRoom, and where a
 * test needs a shortcut it reaches straight into the platform's challenges, matches, ledger or
 * clock. Waiting for a frame with hears also throws away whatever came before it, so the
 * expectations in a test must follow the order in which the frames arrive. Time in a match is
 * moved by hand with the world's clock.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type Platform, startPlatform } from '../start'
import { callerOf, openRoom } from './room-test'

const [WHITE, BLACK, THIRD] = ['u-101', 'u-102', 'u-103']
let platform: Platform

// Each test starts a platform of its own and closes it afterwards, so challenges and clock changes
// are not carried from one test to the next.
beforeEach(async () => {
  platform = await startPlatform()
  platform.challenges.keepStrangersAway()
})

afterEach(() => platform.close())

/**
 * Balances come back in the order of the users given, in hundredths of a coin: a stake of 12.5
 * shows up as 1250.
 */
const coins = (...users: string[]) => users.map((user) => platform.ledger.balanceOf(user, 'coins'))

test('two players create, join and play a match of chess to its payout', async () => {
  const [creator, joiner] = [callerOf(platform, WHITE), callerOf(platform, BLACK)]
  const before = coins(WHITE, BLACK)
  const wish = {
    gameType: 'chess',
    betAmount: 12.5,
    currencyType: 'project',
    opponentType: 'random',
    visibility: 'public',
    chessSystem: 'blitz_3_2',
  }
  const { id } = (await creator('POST', '/challenges', wish)).body
  const white = await openRoom(platform, id, WHITE)
  // Waiting for the role makes sure that White is in the room before Black joins. Only a window
  // already there when the match starts gets its first position from the start itself.
  expect(await white.hears('role_assigned')).toMatchObject({ role: 'player' })
  expect((await joiner('GET', '/challenges/available')).body).toContainEqual(expect.objectContaining({ id, betAmount: '12.50' }))
  await joiner('POST', `/challenges/${id}/join`)
  // Both stakes are gone as soon as the second seat is taken, before anybody has moved.
  expect(coins(WHITE, BLACK)).toEqual(before.map((balance) => balance - 1250))

  const first = await white.hears('game_state_sync')
  expect(first).toMatchObject({
    session: { status: 'playing', currentTurn: WHITE, player1TimeRemaining: 180 },
    view: { isMyTurn: true },
  })
  const black = await openRoom(platform, id, BLACK)
  expect(await black.hears('game_state_sync')).toMatchObject({ view: { isMyTurn: false, validMoves: [] } })
  const seqs = [Number(first.seq)]
  // The shortest checkmate in chess: Black mates with the fourth move. Even indexes are White's
  // moves, odd ones Black's.
  for (const [index, move] of ['f2f3', 'e7e5', 'g2g4', 'd8h4'].entries()) {
    const mover = index % 2 === 0 ? white : black
    mover.send('game_move', { move: { from: move.slice(0, 2), to: move.slice(2) } })
    const heard = await white.hears('game_move')
    expect(heard).toMatchObject({ session: { totalMoves: index + 1 } })
    seqs.push(Number(heard.seq))
    // Black's copy is awaited too, so both windows have heard a move before the next one is sent.
    await black.hears('game_move')
  }
  // The right side is sorted and has no duplicates, so the comparison fails if a sequence number
  // repeats or goes down.
  expect(seqs).toEqual([...new Set(seqs)].toSorted((one, other) => one - other))
  expect(await white.hears('game_ended')).toMatchObject({ winnerId: BLACK, reason: 'checkmate', isDraw: false })
  // The pot is 2 × 1250 = 2500, of which the winner gets 2375, or 95 percent. Black ends 1125 up
  // and White 1250 down.
  expect(coins(WHITE, BLACK)).toEqual([before[0]! - 1250, before[1]! - 1250 + 2375])
  expect((await creator('GET', `/challenges/${id}`)).body).toMatchObject({ status: 'completed', winnerId: BLACK })
})

test.each([
  ['chess', 'checkmate'],
  ['backgammon', 'normal'],
  ['domino', 'target_reached'],
  ['tarneeb', 'target_reached'],
  ['baloot', 'target_reached'],
  ['languageduel', 'target_reached'],
])('the last move of %s pays the winner', async (game, reason) => {
  const before = coins(WHITE, BLACK)
  // Each side wins once, so a payout that works for one seat only would be noticed. Over both
  // rounds a player stakes 2 × 1000 and wins 1900 once, which leaves everybody 100 down.
  for (const winner of [WHITE, BLACK]) {
    const id = platform.challenges.start({ game, stake: 10 })
    const room = await openRoom(platform, id, winner)
    await room.hears('game_state_sync')
    const move = platform.challenges.bringToLastMove(id, winner)
    // The first position was already taken out by the earlier wait, so this one must have been
    // sent after the match was brought to its last move.
    expect(await room.hears('game_state_sync')).toMatchObject({ session: { currentTurn: winner } })
    room.send('game_move', { move })
    await room.hears('game_move')
    platform.world.clock.advance(1000)
    platform.world.clock.advance(3000)
    expect(await room.hears('game_ended')).toMatchObject({ winnerId: winner, reason })
  }
  expect(coins(WHITE, BLACK)).toEqual(before.map((balance) => balance - 2000 + 1900))
})

test('both partners at a table for four are paid', async () => {
  const players = [WHITE, BLACK, THIRD, 'u-201']
  // The bonus of 5000 more than covers the 1000 that THIRD has to stake.
  platform.ledger.move(THIRD, 5000, { type: 'bonus', reference: 'test', account: 'coins' })
  const before = coins(...players.slice(0, 3))
  const id = platform.challenges.start({ game: 'domino', players, stake: 10 })
  platform.matches.play(id, THIRD, platform.challenges.bringToLastMove(id, THIRD))
  // Players at index 0 and 2 are partners. The pot is 4 × 1000 = 4000; 3800 of it is shared by the
  // two winners, so each gets 1900 and is 900 up after the stake. Index 1 loses the full 1000.
  expect(coins(...players.slice(0, 3))).toEqual([before[0]! + 900, before[1]! - 1000, before[2]! + 900])
})

test('a draw gives everybody the stake back, and giving up a part of it', async () => {
  const before = coins(WHITE, BLACK)
  const drawn = platform.challenges.start({ stake: 10 })
  const [white, black] = [await openRoom(platform, drawn, WHITE), await openRoom(platform, drawn, BLACK)]
  await black.hears('game_state_sync')
  white.send('offer_draw')
  expect(await black.hears('draw_offered')).toMatchObject({ offeredBy: WHITE })
  // A declined offer must not end the match or stand in the way of a second one, which is why the
  // offer is made twice.
  black.send('respond_draw', { accept: false })
  await white.hears('draw_declined')
  white.send('offer_draw')
  await black.hears('draw_offered')
  black.send('respond_draw', { accept: true })
  expect(await white.hears('game_ended')).toMatchObject({ winnerId: null, isDraw: true, reason: 'draw_agreement' })
  expect(coins(WHITE, BLACK)).toEqual(before)

  const left = platform.challenges.start({ stake: 10 })
  const again = await openRoom(platform, left, BLACK)
  await again.hears('game_state_sync')
  // A resignation that gives a timeout as its reason doesn't end the match: the window just gets
  // the position again, still playing. The plain one below does end it.
  again.send('game_resign', { reason: 'timeout' })
  expect(await again.hears('game_state_sync')).toMatchObject({ session: { status: 'playing' } })
  again.send('game_resign')
  expect(await again.hears('game_ended')).toMatchObject({ winnerId: WHITE, reason: 'resignation' })
  // The draw gave back both stakes, so the balances from the start of the test still serve as the
  // base. From the pot of 2000 the winner gets 1330 and the one who resigned 300.
  expect(coins(WHITE, BLACK)).toEqual([before[0]! - 1000 + 1330, before[1]! - 1000 + 300])
})

test('who stays away is waited for, then played for, and takes over again', async () => {
  const id = platform.challenges.start()
  const [white, black] = [await openRoom(platform, id, WHITE), await openRoom(platform, id, BLACK)]
  await Promise.all([white.hears('game_state_sync'), black.hears('game_state_sync')])
  white.socket.terminate()
  await white.closed
  // The client's own close event doesn't prove that the platform has noticed the loss. The test
  // polls until a send returns 1 before it moves the clock.
  await expect.poll(() => platform.matches.send(id, { type: 'hello' })).toBe(1)
  platform.world.clock.advance(2000)
  // Two seconds of the wait are over when Black is told, so 58 of 60 are left; the next step of
  // the clock uses up exactly those.
  expect(await black.hears('player_disconnected_grace')).toMatchObject({ payload: { username: 'Omar', graceMs: 58_000 } })
  platform.world.clock.advance(58_000)
  expect(await black.hears('player_absent_auto')).toMatchObject({ payload: { turnTimeLimitMs: 30_000 } })
  // White had the first turn, so this move was made in White's absence.
  expect(await black.hears('game_move')).toMatchObject({ session: { currentTurn: BLACK, totalMoves: 1 } })
  const back = await openRoom(platform, id, WHITE)
  await back.hears('game_state_sync')
  expect(await black.hears('player_returned')).toMatchObject({ payload: { username: 'Omar' } })
  black.send('game_move', { move: { from: 'e7', to: 'e5' } })
  await back.hears('game_move')
  platform.world.clock.advance(60_000)
  // This is Black's own e7e5, the second move. After it White is to move, and a whole minute
  // passes.
  expect(await black.hears('game_move')).toMatchObject({ session: { totalMoves: 2 } })
  // Nothing was played for White in that minute, because White has a window open again.
  expect(black.frames.filter(({ type }) => type === 'game_move')).toEqual([])
})

test('the newest window of a player counts, and the older one is closed for good', async () => {
  const id = platform.challenges.start()
  const older = await openRoom(platform, id, WHITE)
  await older.hears('game_state_sync')
  const newer = await openRoom(platform, id, WHITE)
  await newer.hears('game_state_sync')
  await older.hears('session_replaced')
  // The same code with which the rooms close a replaced window.
  expect(await older.closed).toBe(4001)
})

test('a guest watches without hands, hears chat and gifts, and can do nothing', async () => {
  const id = platform.challenges.start({ game: 'tarneeb' })
  const player = await openRoom(platform, id, WHITE)
  await player.hears('game_state_sync')
  // Without a user no auth frame is sent, so the platform sees a guest.
  const guest = await openRoom(platform, id)
  expect(await guest.hears('role_assigned')).toMatchObject({ role: 'spectator' })
  const { session, view } = await guest.hears('game_state_sync')
  expect(view).toMatchObject({ hand: [] })
  // The session carries the state a second time, as a JSON string, so the cards have to be absent
  // there as well as in the view.
  expect(JSON.parse(String((session as { gameState: string }).gameState))).toMatchObject({ hand: [] })
  expect(await player.hears('spectator_count')).toMatchObject({ count: 1 })
  guest.send('challenge_chat', { message: 'Hello' })
  expect(await guest.hears('challenge_error')).toMatchObject({ code: 'login_required' })
  player.send('challenge_chat', { message: 'GG!', isQuickMessage: true, quickMessageKey: 'gg' })
  expect(await guest.hears('chat_message')).toMatchObject({
    message: { userId: WHITE, senderId: WHITE, senderName: 'Omar', message: 'GG!', quickMessageKey: 'gg' },
  })
})

test('gifts are paid in coins once, and a missing sum is told', async () => {
  const id = platform.challenges.start({ stake: 10 })
  const [white, black] = [await openRoom(platform, id, WHITE), await openRoom(platform, id, BLACK)]
  await Promise.all([white.hears('game_state_sync'), black.hears('game_state_sync')])
  // Read after the match has started, so the stake of 1000 is already taken off.
  const [own] = coins(BLACK)
  const gift = { giftId: 'ice_cream', recipientId: WHITE, idempotencyKey: 'once' }
  black.send('gift_to_player', gift)
  // The same idempotency key is sent twice; the balance at the end shows that 500 was taken once.
  black.send('gift_to_player', gift)
  expect(await white.hears('gift_received')).toMatchObject({ gift: { senderId: BLACK, giftId: 'ice_cream', amount: '5.00' } })
  // A new key makes this a gift of its own. It costs 200 coins, and the shortfall counts from what
  // the ice cream left: with 10000 before, 95 coins remain and 105 are missing.
  black.send('gift_to_player', { ...gift, giftId: 'crown', idempotencyKey: 'another' })
  expect(await black.hears('challenge_error')).toMatchObject({
    code: 'project_currency_required',
    giftPrice: 200,
    shortfallProjectAmount: 200 - (own! - 500) / 100,
  })
  expect(coins(BLACK)).toEqual([own! - 500])
})

test('a room misbehaves on demand', async () => {
  const id = platform.challenges.start()
  // Has to be set before the window opens, because openRoom sends its join at once. The single
  // code is used up by that join, so the second one on the same socket gets through.
  platform.challenges.refuseJoins(id, 'room_not_ready')
  const white = await openRoom(platform, id, WHITE)
  expect(await white.hears('challenge_error')).toMatchObject({ code: 'room_not_ready' })
  white.send('join_challenge_game')
  const { seq } = await white.hears('game_state_sync')
  platform.matches.failNextMove(id, { message: 'Out of date.', requiresSync: true })
  const move = { from: 'e2', to: 'e4' }
  white.send('game_move', { move })
  expect(await white.hears('challenge_error')).toMatchObject({ message: 'Out of date.', requiresSync: true })
  // The fault held for one move only, so the very same move is now accepted.
  white.send('game_move', { move })
  await white.hears('game_move')
  platform.challenges.repeatFirstUpdate(id)
  // The sequence number is that of the first position, although a move has been played since.
  expect(await white.hears('game_state_sync')).toMatchObject({ seq })
  platform.challenges.close(id)
  expect(await white.closed).toBe(4001)
})
