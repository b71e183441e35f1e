import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createMatchConnection, type MatchConnection } from './match-connection'

class FakeSocket extends EventTarget {
  static readonly OPEN = 1
  static all: FakeSocket[] = []
  static get last() {
    return FakeSocket.all.at(-1)!
  }
  readyState = 0
  sent: { type: string; payload?: Record<string, unknown> }[] = []

  constructor(readonly url: string) {
    super()
    FakeSocket.all.push(this)
  }
  send(text: string) {
    this.sent.push(JSON.parse(text))
  }
  /** The network may report the end much later: tests call `end` for that. */
  close() {
    this.readyState = 2
  }
  open() {
    this.readyState = 1
    this.dispatchEvent(new Event('open'))
  }
  end() {
    this.readyState = 3
    this.dispatchEvent(Object.assign(new Event('close'), { code: 1006 }))
  }
  say(type: string, payload?: object) {
    this.dispatchEvent(Object.assign(new Event('message'), { data: JSON.stringify({ type, payload }) }))
  }
  types() {
    return this.sent.map(({ type }) => type)
  }
}

let connection: MatchConnection
let leave: () => void

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', FakeSocket)
  vi.stubGlobal('location', { protocol: 'https:', host: 'play.example' })
  vi.stubGlobal('document', new EventTarget())
  FakeSocket.all = []
  connection = createMatchConnection()
  leave = connection.open('m-1', 'token')
})

afterEach(() => {
  leave()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const view = { fen: '8/8', validMoves: [] }
const status = () => connection.snapshot().connectionStatus

function join(payload: object = { view, turnNumber: 4 }): FakeSocket {
  const socket = FakeSocket.last
  socket.open()
  socket.say('authenticated')
  socket.say('game_joined', payload)
  return socket
}

test('a connection signs in, joins and asks for the full state', () => {
  expect(status()).toBe('connecting')
  const socket = join({ view: JSON.stringify(view), playerColor: 'b', opponent: { id: 7, username: 'Huda' } })
  expect(socket.url).toBe('wss://play.example/ws/game')
  expect(socket.sent).toEqual([
    { type: 'authenticate', payload: { token: 'token' } },
    { type: 'join_game', payload: { sessionId: 'm-1' } },
    { type: 'get_state', payload: { sessionId: 'm-1' } },
  ])
  expect(connection.snapshot()).toMatchObject({
    connectionStatus: 'connected',
    gameState: view,
    playerColor: 'b',
    opponent: { id: '7', username: 'Huda' },
  })
})

test('a silent server is left at 75 s, and the late end of that connection touches nothing', () => {
  const silent = join()
  vi.advanceTimersByTime(74_999)
  expect(silent.types().filter((type) => type === 'ping')).toHaveLength(2)
  expect(status()).toBe('connected')
  vi.advanceTimersByTime(1)
  expect(status()).toBe('reconnecting')
  vi.advanceTimersByTime(999)
  expect(FakeSocket.all).toHaveLength(1)
  vi.advanceTimersByTime(201)
  expect(FakeSocket.all).toHaveLength(2)
  const fresh = join()
  silent.end()
  silent.say('move_made', { turnNumber: 99 })
  expect(status()).toBe('connected')
  expect(connection.snapshot().turnNumber).toBe(4)
  vi.advanceTimersByTime(25_000)
  expect(fresh.types()).toContain('ping')
  expect(FakeSocket.all).toHaveLength(2)
})

test('pongs keep the connection', () => {
  const socket = join()
  for (let beat = 0; beat < 8; beat += 1) {
    vi.advanceTimersByTime(25_000)
    socket.say('pong')
  }
  expect(status()).toBe('connected')
})

test('five retries in a row, counted anew after each open', () => {
  join().end()
  for (const wait of [1000, 2000, 4000, 8000, 16_000]) {
    expect(status()).toBe('reconnecting')
    vi.advanceTimersByTime(wait * 1.2)
    FakeSocket.last.end()
  }
  expect(FakeSocket.all).toHaveLength(6)
  expect(connection.snapshot()).toMatchObject({
    connectionStatus: 'error',
    error: 'Connection lost. Please refresh the page to reconnect.',
    gameState: view,
  })
  connection.tell({ type: 'network-back' })
  expect(status()).toBe('connecting')
  join().end()
  expect(connection.snapshot()).toMatchObject({ connectionStatus: 'reconnecting', error: null })
})

test('one move at a time, and an unanswered one asks for the state', () => {
  const socket = join()
  const { makeMove } = connection.actions
  expect([makeMove({ from: 'e2', to: 'e4' }), makeMove({ from: 'd2', to: 'd4' })]).toEqual([true, false])
  expect(socket.sent.at(-1)).toEqual({
    type: 'make_move',
    payload: { sessionId: 'm-1', move: { from: 'e2', to: 'e4' }, expectedTurn: 4 },
  })
  vi.advanceTimersByTime(8000)
  expect(connection.snapshot().isMovePending).toBe(true)
  vi.advanceTimersByTime(1000)
  expect(socket.types().at(-1)).toBe('get_state')
  expect(connection.snapshot()).toMatchObject({ isMovePending: false, connectionStatus: 'syncing' })
  socket.say('state_sync', { view, turnNumber: 0, chatMessages: [] })
  expect(connection.snapshot()).toMatchObject({ connectionStatus: 'connected', turnNumber: 0 })
  expect(makeMove({ from: 'e2', to: 'e4' })).toBe(true)
})

test('a refused move can be made again, and keeps the connection', () => {
  const socket = join()
  connection.actions.makeMove({})
  socket.say('error', { code: 'ACTION_REFUSED', message: 'Roll first.', errorKey: 'backgammon.mustRoll' })
  expect(connection.snapshot()).toMatchObject({
    connectionStatus: 'connected',
    moveError: 'Roll first.',
    moveErrorKey: 'backgammon.mustRoll',
    isMovePending: false,
  })
})

const fixedText = 'The match could not be opened. Please try again.'

test.each([
  ['an unknown session', 'authenticated', { code: 'SESSION_NOT_FOUND', message: 'Gone.' }, 'Gone.'],
  ['a refusal without a text', 'authenticated', { code: 'NOT_AUTHORIZED', message: '' }, fixedText],
  ['a refused token', null, { code: 'INVALID_TOKEN' }, fixedText],
  ['a session that ends while it is played', 'game_joined', { code: 'NOT_AUTHORIZED', message: 'Out.' }, 'Out.'],
])('%s ends the connection with a text, until the player asks again', (_, before, refusal, error) => {
  FakeSocket.last.open()
  if (before !== null) FakeSocket.last.say(before, {})
  FakeSocket.last.say('error', refusal)
  expect(connection.snapshot()).toMatchObject({ connectionStatus: 'disconnected', error })
  FakeSocket.last.end()
  vi.advanceTimersByTime(60_000)
  expect(FakeSocket.all).toHaveLength(1)
  connection.actions.forceReconnect()
  expect(status()).toBe('connecting')
  vi.advanceTimersByTime(100)
  expect(FakeSocket.all).toHaveLength(2)
  expect(connection.snapshot()).toMatchObject({ connectionStatus: 'connecting', error: null })
})

test('a renewed token leaves the connection alone, and is tried where the old one was refused', () => {
  join()
  connection.renewToken('second')
  vi.advanceTimersByTime(1000)
  expect(FakeSocket.all).toHaveLength(1)
  connection.actions.forceReconnect()
  vi.advanceTimersByTime(100)
  FakeSocket.last.open()
  expect(FakeSocket.last.sent).toEqual([{ type: 'authenticate', payload: { token: 'second' } }])
  FakeSocket.last.say('error', { code: 'INVALID_TOKEN' })
  connection.renewToken('third')
  vi.advanceTimersByTime(100)
  FakeSocket.last.open()
  expect(FakeSocket.last.sent).toEqual([{ type: 'authenticate', payload: { token: 'third' } }])
})

test('a server without a usable view is asked at once, then once a second', () => {
  const socket = join()
  const asked = () => socket.types().filter((type) => type === 'get_state').length - 1
  const answer = () => socket.say('game_state', { view: [], turnNumber: 5 })
  answer()
  expect(asked()).toBe(1)
  for (let count = 0; count < 50; count += 1) {
    answer()
    vi.advanceTimersByTime(100)
  }
  expect(asked()).toBeGreaterThanOrEqual(5)
  expect(asked()).toBeLessThanOrEqual(6)
  expect(connection.snapshot()).toMatchObject({ gameState: view, turnNumber: 5 })
  socket.say('game_state', { view })
  const before = asked()
  vi.advanceTimersByTime(5000)
  expect(asked()).toBe(before)
})

test('nothing is sent or kept while the connection is down or the match not joined', () => {
  join().end()
  const { sendChat, makeMove, offerDraw } = connection.actions
  expect([sendChat('hello'), makeMove({}), offerDraw()]).toEqual([false, false, false])
  vi.advanceTimersByTime(1200)
  FakeSocket.last.open()
  expect(sendChat('hello')).toBe(false)
  expect(join().types()).not.toContain('chat')
  expect(connection.snapshot()).toMatchObject({ drawOffered: false, isMovePending: false })
})

test('a spectator is refused here, but may chat', () => {
  const socket = join({ view, isSpectator: true })
  expect(connection.actions.resign()).toBe(false)
  expect(connection.snapshot()).toMatchObject({
    canPlayActions: false,
    moveError: 'Spectators cannot resign',
    moveErrorKey: 'game.spectatorCannotResign',
  })
  expect(connection.actions.sendChat('hello')).toBe(true)
  expect(socket.types()).not.toContain('resign')
})

test('a page that shows again asks for the state, or connects when nothing is under way', () => {
  const socket = join()
  connection.tell({ type: 'page-visible' })
  expect(status()).toBe('syncing')
  expect(socket.types().at(-1)).toBe('get_state')
  socket.end()
  connection.tell({ type: 'page-visible' })
  connection.tell({ type: 'page-visible' })
  expect(FakeSocket.all).toHaveLength(2)
  expect(status()).toBe('connecting')
})

test('a match that ends leaves its result; another session starts clean', () => {
  join().say('game_over', { reason: 'stalemate' })
  expect(connection.snapshot().gameResult).toEqual({ winner: null, reason: 'stalemate', isDraw: false })
  leave()
  leave = connection.open('m-2', 'token')
  expect(connection.snapshot()).toMatchObject({ gameResult: null, gameState: null, connectionStatus: 'connecting' })
})

test('leaving right after a reconnect opens no further connection', () => {
  join()
  connection.actions.forceReconnect()
  leave()
  vi.advanceTimersByTime(60_000)
  expect(FakeSocket.all).toHaveLength(1)
})

test('each gift has a key of its own', () => {
  const socket = join()
  connection.actions.sendGift('u-2', 'rose')
  connection.actions.sendGift('u-2', 'rose')
  const [first, second] = socket.sent.slice(-2).map(({ payload }) => payload)
  expect(first).toMatchObject({ recipientId: 'u-2', giftItemId: 'rose', quantity: 1 })
  expect(first).not.toHaveProperty('sessionId')
  expect(first?.idempotencyKey).not.toBe(second?.idempotencyKey)
})

test('a server that accepts and closes again and again is given up', () => {
  for (const wait of [1000, 2000, 4000, 8000, 16_000]) {
    FakeSocket.last.open()
    FakeSocket.last.end()
    vi.advanceTimersByTime(wait * 1.2)
  }
  FakeSocket.last.open()
  FakeSocket.last.end()
  expect(FakeSocket.all).toHaveLength(6)
  expect(status()).toBe('error')
})

test('a login refused before joining is told, not waited for', () => {
  FakeSocket.last.open()
  FakeSocket.last.say('auth_error')
  expect(connection.snapshot().error).not.toBeNull()
})

test.each([
  ['arrived', 5, null],
  ['was lost', 4, 'game.moveLost'],
])('after a lost connection the next view tells that the move %s', (_case, turnNumber, moveErrorKey) => {
  const socket = join()
  connection.actions.makeMove({ from: 'e2', to: 'e4' })
  socket.end()
  vi.advanceTimersByTime(1200)
  join({ view, turnNumber })
  expect(connection.snapshot()).toMatchObject({ isMovePending: false, moveErrorKey })
})

test('an offered draw ends with its answer, and with the connection', () => {
  const socket = join()
  connection.actions.offerDraw()
  socket.say('draw_declined')
  expect(connection.snapshot()).toMatchObject({ drawOffered: false, drawsDeclined: 1 })
  socket.say('draw_offered')
  socket.end()
  vi.advanceTimersByTime(1200)
  join()
  expect(connection.snapshot()).toMatchObject({ drawOfferReceived: false, drawsDeclined: 1 })
})

test('a chat line whose text is an object is drawn without it', () => {
  join().say('chat_message', { userId: 7, message: { toString: 1 }, content: ['x'] })
  expect(connection.snapshot().chatMessages).toEqual([{ userId: '7', username: '', timestamp: 0 }])
})
