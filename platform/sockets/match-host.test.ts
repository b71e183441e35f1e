import { afterEach, beforeEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { chess } from '../games/chess'
import { type Platform, startPlatform } from '../start'

type Account = keyof Platform['accounts']
type Frame = { type: string; payload: Record<string, unknown> }

let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
})

afterEach(() => platform.close())

/** Somebody's window, which keeps what it hears. */
async function openMatch(account: Account, sessionId: string) {
  const frames: Frame[] = []
  const socket = new WebSocket(`${platform.url.replace('http', 'ws')}/ws/game`)
  const send = (type: string, payload: object = {}) => socket.send(JSON.stringify({ type, payload }))
  const heard = async (type: string): Promise<Frame['payload']> => {
    await expect.poll(() => frames.some((frame) => frame.type === type), { timeout: 4000 }).toBe(true)
    const index = frames.findIndex((frame) => frame.type === type)
    return frames.splice(0, index + 1)[index]?.payload ?? {}
  }
  socket.on('message', (data) => frames.push(JSON.parse(data.toString())))
  await new Promise((resolve) => socket.once('open', resolve))
  send('authenticate', { token: platform.world.sessions.start(platform.accounts[account].userId) })
  await heard('authenticated')
  send('join_game', { sessionId })
  return { send, heard, frames, socket }
}

function createMatch(setup: object = {}): string {
  const { player, second } = platform.accounts
  return platform.matches.create({ game: 'chess', players: [player.userId, second.username], ...setup })
}

const move = (from: string, to: string) => ({ move: { from, to } })

test('a move reaches every window with that viewer’s legal moves, and a stale one is refused', async () => {
  const session = createMatch()
  const [white, sameWhite, black] = [
    await openMatch('player', session),
    await openMatch('player', session),
    await openMatch('second', session),
  ]
  expect(await white.heard('game_joined')).toMatchObject({ playerColor: 'w', turnNumber: 0, isSpectator: false })
  expect(await black.heard('game_joined')).toMatchObject({ playerColor: 'b', opponent: { username: 'Omar' } })
  white.send('make_move', { ...move('e2', 'e4'), expectedTurn: 0 })
  expect(await white.heard('move_made')).toMatchObject({ turnNumber: 1, view: { validMoves: [] } })
  const { view } = await black.heard('move_made')
  expect((view as { validMoves: string[] }).validMoves).toHaveLength(20)
  sameWhite.send('make_move', { ...move('d2', 'd4'), expectedTurn: 0 })
  expect(await sameWhite.heard('error')).toMatchObject({ errorKey: 'chess.invalidState' })
  sameWhite.send('make_move', { ...move('d2', 'd4'), expectedTurn: 1 })
  expect(await sameWhite.heard('error')).toMatchObject({ errorKey: 'chess.notYourTurn' })
})

test('the final view comes before the result, which a later window hears too', async () => {
  const session = createMatch()
  platform.matches.arrange(session, chess, { fen: '6k1/5ppp/8/8/8/8/8/K3R3 w - - 0 1' })
  const white = await openMatch('player', session)
  white.send('make_move', move('e1', 'e8'))
  expect(await white.heard('move_made')).toMatchObject({ view: { isCheckmate: true } })
  const result = { winnerId: platform.accounts.player.userId, reason: 'checkmate', isDraw: false }
  expect(await white.heard('game_over')).toEqual(result)
  const late = await openMatch('second', session)
  late.send('get_state')
  expect(await late.heard('game_over')).toEqual(result)
})

test('chat reaches everybody, its sender and spectators included, and is told again with the state', async () => {
  const session = createMatch()
  const [white, spectator] = [await openMatch('player', session), await openMatch('agent', session)]
  expect(await white.heard('spectator_joined')).toBeDefined()
  expect(await spectator.heard('game_joined')).toMatchObject({ isSpectator: true, playerColor: 'w' })
  spectator.send('chat', { message: ' Good luck ' })
  for (const { heard } of [white, spectator]) {
    expect(await heard('chat_message')).toMatchObject({ message: 'Good luck', username: 'Karim B.' })
  }
  white.send('get_state')
  expect((await white.heard('state_sync')).chatMessages).toHaveLength(1)
  spectator.send('resign')
  expect(await spectator.heard('error')).toMatchObject({ errorKey: 'chess.notPlayer' })
  spectator.socket.close()
  expect(await white.heard('spectator_left')).toEqual({ spectatorCount: 0 })
})

test('an offered draw waits for the answer, also over a new connection', async () => {
  const session = createMatch()
  const white = await openMatch('player', session)
  white.send('offer_draw')
  white.send('respond_draw', { accept: true })
  const black = await openMatch('second', session)
  black.send('get_state')
  await black.heard('draw_offered')
  black.send('respond_draw', { accept: false })
  await white.heard('draw_declined')
  white.send('offer_draw')
  await black.heard('draw_offered')
  black.send('respond_draw', { accept: true })
  expect(await white.heard('game_over')).toMatchObject({ winnerId: null, isDraw: true, reason: 'agreement' })
})

test('a flag falls while the match is shown', async () => {
  const black = await openMatch('second', createMatch({ clock: 30 }))
  await black.heard('game_joined')
  platform.world.clock.advance(30_000)
  expect(await black.heard('game_over')).toMatchObject({ reason: 'timeout', winnerId: platform.accounts.second.userId })
})

test('a person who never moves is played for, but not at once after coming back', async () => {
  const session = createMatch({ game: 'domino' })
  platform.world.clock.advance(600_000)
  const second = await openMatch('second', session)
  expect(await second.heard('game_joined')).toMatchObject({ turnNumber: 0 })
  platform.world.clock.advance(25_000)
  second.send('get_state')
  expect(await second.heard('state_sync')).toMatchObject({ turnNumber: 0 })
  platform.world.clock.advance(10_000)
  expect(await second.heard('move_made')).toMatchObject({ turnNumber: 1 })
})

test.each([
  ['SESSION_NOT_FOUND', () => 'nowhere'],
  ['NOT_AUTHORIZED', () => createMatch({ isPrivate: true })],
])('%s refuses the session', async (code, session) => {
  const visitor = await openMatch('agent', session())
  expect(await visitor.heard('error')).toMatchObject({ code })
})

test('the platform answers at the demo address, and a finished match is set up anew after a while', async () => {
  platform.matches.thinkingTime = 0
  const white = await openMatch('agent', 'chess-demo')
  white.send('make_move', move('e2', 'e4'))
  await white.heard('move_made')
  expect(await white.heard('move_made')).toMatchObject({ turnNumber: 2 })
  white.send('resign')
  await white.heard('game_over')
  white.socket.terminate()
  const again = await openMatch('agent', 'chess-demo')
  expect(await again.heard('game_joined')).toMatchObject({ turnNumber: 2 })
  again.socket.terminate()
  await expect.poll(() => platform.matches.send('chess-demo:u-103', { type: 'x' })).toBe(0)
  platform.world.clock.advance(61_000)
  const fresh = await openMatch('agent', 'chess-demo')
  expect(await fresh.heard('game_joined')).toMatchObject({ turnNumber: 0 })
})

test('a match misbehaves on demand', async () => {
  const session = createMatch()
  const white = await openMatch('player', session)
  platform.matches.failNextMove(session, { message: 'No.', errorKey: 'chess.no' })
  white.send('make_move', move('e2', 'e4'))
  expect(await white.heard('error')).toMatchObject({ message: 'No.', errorKey: 'chess.no' })
  platform.matches.failNextMove(session, 'silence')
  white.send('make_move', move('e2', 'e4'))
  white.send('make_move', move('d2', 'd4'))
  expect(await white.heard('move_made')).toMatchObject({ view: { lastMove: { to: 'd4' } } })
  platform.matches.giveGift(session, { from: 'agent', to: 'omar_nasser', gift: 'crown' })
  expect(await white.heard('gift_received')).toMatchObject({ giftItem: { icon: 'crown' }, quantity: 1 })
  expect(platform.matches.received('make_move')).toHaveLength(3)
  platform.matches.drop(session, 'omar_nasser')
  await expect.poll(() => white.socket.readyState).toBe(WebSocket.CLOSED)
})

test('a gift is paid for in coins, once, and only by those who have them', async () => {
  const { player, second } = platform.accounts
  const white = await openMatch('player', createMatch())
  const gift = { giftItemId: 'crown', recipientId: second.userId, idempotencyKey: 'g-1' }
  white.send('send_gift', gift)
  expect(await white.heard('gift_received')).toMatchObject({ giftItem: { id: 'crown' }, senderUsername: 'Omar' })
  white.send('send_gift', gift)
  white.send('send_gift', { ...gift, idempotencyKey: 'g-2' })
  expect(await white.heard('error')).toMatchObject({ code: 'project_currency_required' })
  expect(platform.ledger.balanceOf(player.userId, 'coins')).toBe(6000)
})
