import { expect, test } from 'vitest'
import { readChallenge } from '@/challenges/challenge-records'
import { nextDue, roomRetryDelay, stepPlayerRoom } from '@/matches/room/player-room'
import { type PlayerRoom, type RoomEffect, type RoomEvent, startOfRoom } from '@/matches/room/player-room-state'
import { withLostLines } from '@/matches/room/unanswered'

const START = 1_000_000

const challengeOf = (gameType: string, more: object = {}) =>
  readChallenge({ id: 'c-1', gameType, player1Id: 'me', player2Id: 'you', timeLimit: 300, ...more })!

/** Plays events against the clock; time that passes rings every alarm on its way. */
function roomFor(gameType = 'chess', more: object = {}) {
  let room = startOfRoom('c-1', 'me')
  let now = START
  let effects: RoomEffect[] = []
  const tell = (event: RoomEvent) => {
    const step = stepPlayerRoom(room, event, now)
    room = step.room
    effects.push(...step.effects)
  }
  const sent = () =>
    effects.flatMap((effect) => (typeof effect === 'object' && 'send' in effect ? [effect.send as { type: string }] : []))
  const table = {
    get room() {
      return room
    },
    tell,
    hear: (type: string, fields: object = {}) => tell({ type: 'frame', frame: { ...fields, type } }),
    wait(milliseconds: number) {
      const end = now + milliseconds
      for (let due = nextDue(room); due !== null && due <= end; due = nextDue(room)) {
        now = Math.max(now, due)
        tell({ type: 'time' })
      }
      now = end
    },
    /** What has gone out since the last look. */
    sent: () => {
      const types = sent().map(({ type }) => type)
      effects = []
      return types
    },
    told: () => {
      const news = effects.flatMap((effect) => (typeof effect === 'object' && 'tell' in effect ? [effect.tell.type] : []))
      effects = []
      return news
    },
    lost: () => effects.flatMap((effect) => (typeof effect === 'object' && 'tell' in effect && effect.tell.type === 'lost' ? effect.tell.sent : [])),
    hasDropped: () => effects.includes('drop'),
    played: () => effects.flatMap((effect) => (typeof effect === 'object' && 'play' in effect ? [effect.play] : [])),
    open() {
      tell({ type: 'connection', status: 'open' })
      tell({ type: 'opened', hasToken: true })
      table.hear('auth_success')
    },
    lose: () => tell({ type: 'connection', status: 'waiting' }),
  }
  tell({ type: 'challenge', challenge: challengeOf(gameType, more) })
  return table
}

const session = (more: object = {}) => ({
  gameType: 'chess',
  status: 'playing',
  currentTurn: 'me',
  player1TimeRemaining: 60,
  player2TimeRemaining: 90,
  ...more,
})

function playing(gameType?: string, more?: object) {
  const table = roomFor(gameType, more)
  table.open()
  table.hear('role_assigned', { role: 'player' })
  table.hear('game_state_sync', { seq: 1, session: session({ gameType: gameType ?? 'chess' }), view: {} })
  table.sent()
  return table
}

test('a join without an answer is repeated once', () => {
  const table = roomFor()
  table.open()
  expect(table.sent()).toEqual(['join_challenge_game'])
  table.wait(2499)
  expect(table.sent()).toEqual([])
  table.wait(60_000)
  expect(table.sent()).toEqual(['join_challenge_game'])
})

test('a room that is not ready is asked at once, then every 2.5 s', () => {
  const table = roomFor()
  table.open()
  table.sent()
  const refuse = () => table.hear('challenge_error', { code: 'room_not_ready', message: 'Wait' })
  refuse()
  expect(table.sent()).toEqual(['join_challenge_game'])
  for (let asked = 0; asked < 20; asked += 1) refuse()
  expect(table.told()).toEqual([])
  table.wait(2500)
  expect(table.sent()).toEqual(['join_challenge_game'])
  refuse()
  table.hear('role_assigned', { role: 'player' })
  table.wait(60_000)
  expect(table.sent()).toEqual([])
})

test('a seated player who is called a spectator plays, and joins once more in each connection', () => {
  const table = roomFor()
  table.open()
  table.sent()
  for (let told = 0; told < 3; told += 1) table.hear('role_assigned', { role: 'spectator' })
  expect(table.room.role).toBe('player')
  expect(table.sent()).toEqual(['join_challenge_game'])
})

test('a refused token waits 10 s; without one the screen leaves for the login', () => {
  const table = roomFor()
  table.open()
  table.hear('auth_error', { error: 'Expired' })
  expect(roomRetryDelay(table.room, 0, 1006)).toBe(10_000)
  table.open()
  expect([0, 1, 2, 3, 4, 9].map((failures) => roomRetryDelay(table.room, failures, 1006))).toEqual([
    1000, 2000, 4000, 8000, 10_000, 10_000,
  ])
  expect(roomRetryDelay(table.room, 0, 4001)).toBeNull()
  table.hear('session_replaced')
  expect(roomRetryDelay(table.room, 0, 1006)).toBeNull()
  expect(table.room.leaving).toMatchObject({ path: '/challenges' })
  table.tell({ type: 'opened', hasToken: false })
  expect(table.room.leaving).toBeNull()
  table.hear('auth_error')
  expect(table.room).toMatchObject({ connection: 'disconnected', leaving: { path: '/login', at: START + 500 } })
})

test('a result stays where it is read, also when another window opens it', () => {
  const table = playing()
  table.hear('game_ended', { seq: 2, winnerId: 'me', reason: 'checkmate' })
  table.told()
  table.hear('session_replaced')
  expect(table.told()).toEqual([])
  expect(table.room.leaving).toBeNull()
  expect(roomRetryDelay(table.room, 0, 1006)).toBeNull()
})

test.each<[string, object[], number | undefined]>([
  [
    'an older frame',
    [
      { seq: 5, session: { totalMoves: 5 } },
      { seq: 4, session: { totalMoves: 9 } },
    ],
    5,
  ],
  [
    'an equal number',
    [
      { seq: 5, session: { totalMoves: 5 } },
      { seq: 5, session: { totalMoves: 6 } },
    ],
    6,
  ],
  [
    'fewer moves, which still raise the number',
    [
      { seq: 5, session: { totalMoves: 5 } },
      { seq: 7, session: { totalMoves: 4 } },
      { seq: 6, session: { totalMoves: 8 } },
    ],
    5,
  ],
  [
    'a shorter history',
    [
      { session: { totalMoves: 5 }, view: { moveHistory: [1, 2] } },
      { session: { totalMoves: 5, spectatorCount: 9 }, view: { moveHistory: [1] } },
    ],
    5,
  ],
  ['frames without numbers', [{ session: { totalMoves: 3 } }, { view: {} }], 3],
])('updates that overtake each other: %s', (_, frames, totalMoves) => {
  const table = roomFor()
  table.open()
  for (const frame of frames) table.hear('game_state_sync', frame)
  expect(table.room.session).toMatchObject({ totalMoves, spectatorCount: 0 })
})

test('a restarted server may count anew', () => {
  const table = playing()
  table.hear('game_move', { seq: 80, session: { totalMoves: 40 } })
  table.lose()
  expect(table.room).toMatchObject({ role: null, session: { totalMoves: 40 } })
  table.open()
  table.hear('game_state_sync', { seq: 1, session: session({ totalMoves: 2 }) })
  expect(table.room.session?.totalMoves).toBe(2)
})

test('clocks that a frame does not bring go on from where they stood', () => {
  const table = playing()
  table.wait(20_000)
  table.hear('game_move', { seq: 0, session: { currentTurn: 'you' } })
  expect(table.room).toMatchObject({ clockedAt: START, session: { currentTurn: 'me' } })
  table.hear('game_move', { seq: 2, session: { currentTurn: 'you' } })
  expect(table.room.session).toMatchObject({ player1TimeRemaining: 40, player2TimeRemaining: 90 })
  table.wait(10_000)
  table.hear('game_state_sync', { seq: 3, session: { status: 'playing', currentTurn: 'me' } })
  expect(table.room.session).toMatchObject({ player1TimeRemaining: 40, player2TimeRemaining: 80 })
})

test('the match clock resigns once, and not without clocks', () => {
  const table = playing()
  table.wait(59_999)
  expect(table.sent()).toEqual([])
  table.wait(60_000)
  expect(table.sent()).toEqual(['game_resign'])
  table.hear('game_move', { seq: 2, session: { player1TimeRemaining: 2 } })
  table.wait(60_000)
  expect(table.sent()).toEqual(['game_resign'])

  const untimed = roomFor('chess', { timeLimit: 0 })
  untimed.open()
  untimed.hear('role_assigned', { role: 'player' })
  untimed.hear('game_state_sync', { session: { status: 'playing', currentTurn: 'me', gameType: 'chess' } })
  untimed.sent()
  untimed.wait(60_000)
  expect(untimed.sent()).toEqual([])
})

test('who comes back loses no match by the clock of before', () => {
  const table = playing()
  table.wait(50_000)
  table.lose()
  table.wait(30_000)
  table.open()
  table.hear('role_assigned', { role: 'player' })
  table.wait(1000)
  expect(table.sent()).toEqual(['join_challenge_game'])
  // Meanwhile a move was made: the clock is another one.
  table.hear('game_state_sync', { seq: 1, session: session({ player1TimeRemaining: 5 }) })
  table.wait(4999)
  expect(table.sent()).toEqual([])
  table.wait(1)
  expect(table.sent()).toEqual(['game_resign'])
})

test('one chess move at a time, until an answer, a refusal, a new connection or 3 s', () => {
  const table = playing()
  const move = () => table.tell({ type: 'move', move: { from: 'e2', to: 'e4' } })
  const twice = () => {
    move()
    move()
    return table.sent()
  }
  expect(twice()).toEqual(['game_move'])
  table.wait(3000)
  expect(twice()).toEqual(['game_move'])
  table.hear('challenge_error', { message: 'Illegal move' })
  expect(table.told()).toEqual(['refused'])
  expect(twice()).toEqual(['game_move'])
  table.hear('game_move', { seq: 2, session: {} })
  table.sent()
  expect(twice()).toEqual(['game_move'])
  table.lose()
  table.open()
  table.hear('role_assigned', { role: 'player' })
  table.sent()
  expect(twice()).toEqual(['game_move'])
})

test('a connection on which a move or a resignation gets no answer is given up', () => {
  const isGivenUp = (event: RoomEvent, answer?: string) => {
    const table = playing('domino')
    table.tell(event)
    table.wait(8000)
    if (answer) table.hear(answer)
    table.wait(8000)
    return table.hasDropped()
  }
  const move: RoomEvent = { type: 'move', move: { type: 'pass' } }
  expect([isGivenUp(move), isGivenUp(move, 'spectator_count'), isGivenUp({ type: 'resign' })]).toEqual([true, true, true])
  expect([isGivenUp(move, 'game_move'), isGivenUp(move, 'challenge_error'), isGivenUp({ type: 'offer-draw' })]).toEqual([
    false,
    false,
    false,
  ])
})

test('a gift or a line whose answer is lost with the connection is told, an answered one is not', () => {
  const newsAfter = (answer?: object) => {
    const table = playing('domino')
    table.tell({ type: 'gift-sent' })
    if (answer) table.hear('gift_received', { gift: answer })
    table.told()
    table.lose()
    return table.told()
  }
  expect(newsAfter()).toEqual(['lost'])
  expect(newsAfter({ senderId: 'you' })).toEqual(['lost'])
  expect(newsAfter({ senderId: 'me' })).toEqual([])

  const table = playing()
  const say = (message: string) => table.tell({ type: 'say', message })
  say('one')
  say('two')
  table.hear('chat_message', { message: { userId: 'me', message: 'one' } })
  table.lose()
  expect(table.lost()).toEqual([{ type: 'line', text: 'two', isTyped: true }])
  say('three')
  expect(table.room.unanswered).toEqual([])
})

test('lost lines return to their field in the order in which they were written', () => {
  const line = (text: string, isTyped = true) => ({ type: 'line', text, isTyped }) as const
  expect(withLostLines([line('one'), { type: 'gift' }, line('gg', false), line('two')])('three')).toBe('one two three')
})

test.each<[string, RoomEvent, object, string[]]>([
  ['a move is missing', { type: 'move', move: { type: 'pass' } }, { totalMoves: 4 }, ['move']],
  ['a move has arrived', { type: 'move', move: { type: 'pass' } }, { totalMoves: 5, currentTurn: 'you' }, []],
  ['a resignation is missing', { type: 'resign' }, { totalMoves: 4 }, ['resign']],
  ['a resignation has arrived', { type: 'resign' }, { status: 'finished' }, []],
])('after a room has forgotten the player, its position tells whether %s', (_, event, now, lost) => {
  const table = playing('domino')
  table.hear('game_move', { seq: 2, session: session({ totalMoves: 4 }) })
  table.tell(event)
  table.hear('challenge_error', { code: 'rejoin_required', message: 'Join again' })
  expect(table.lost()).toEqual([])
  table.hear('role_assigned', { role: 'player' })
  table.hear('game_state_sync', { seq: 3, session: session(now) })
  expect(table.lost().map(({ type }) => type)).toEqual(lost)
})

test('nothing is played without the role, which is lost with the connection', () => {
  const table = playing()
  table.hear('draw_offered', { offeredBy: 'you' })
  table.lose()
  table.told()
  table.tell({ type: 'resign' })
  expect(table.told()).toEqual([])
  table.open()
  expect(table.room.drawOfferedBy).toBeNull()
})

const four = { player3Id: 'partner', player4Id: 'other', requiredPlayers: 4 }

test.each<[string, object, object, string]>([
  ['the winner', {}, { winnerId: 'me', reason: 'checkmate' }, 'gameWin'],
  ['the loser', {}, { winnerId: 'you', reason: 'checkmate' }, 'gameLose'],
  ['a draw', {}, { reason: 'stalemate', isDraw: true }, 'draw'],
  ['an end without a winner', {}, { winnerId: null, reason: 'stalemate' }, 'draw'],
  ["the winner's partner", four, { winnerId: 'partner', reason: 'target_reached' }, 'gameWin'],
  ['the other pair', four, { winnerId: 'you', reason: 'target_reached' }, 'gameLose'],
])('the end sounds for %s', (_, more, end, sound) => {
  const table = playing('domino', more)
  table.hear('chat_message', { message: { id: 1, userId: 'you', message: 'gg' } })
  table.hear('game_ended', end)
  expect(table.played()).toEqual([sound])
  expect(table.room).toMatchObject({ chat: [], bubbles: {}, session: { status: 'finished' } })
})

test('an end that comes late only clears the absence notice; one without a session makes one', () => {
  const table = playing()
  table.hear('game_move', { seq: 9, session: { totalMoves: 12 } })
  const huda = { username: 'Huda\u202e', graceMs: 15_400 }
  table.hear('player_disconnected_grace', { payload: huda })
  table.hear('player_returned', { payload: { username: 'Omar' } })
  expect(table.room.absence).toMatchObject({ mode: 'grace', username: 'Huda', seconds: 15 })
  table.hear('player_returned', { payload: huda })
  expect(table.room.absence).toBeNull()
  table.hear('player_disconnected_grace', { payload: huda })
  table.hear('game_ended', { seq: 3, winnerId: 'me' })
  expect(table.room).toMatchObject({ absence: null, session: { status: 'playing' } })

  const early: PlayerRoom = { ...startOfRoom('c-1', 'me'), marks: { sequence: 0, totalMoves: 7, history: 0 } }
  const { room } = stepPlayerRoom(early, { type: 'frame', frame: { type: 'game_ended', winnerId: 'you' } }, START)
  expect(room.session).toMatchObject({ status: 'finished', totalMoves: 7, player1TimeRemaining: 0, gameType: 'chess' })
})

test('odd texts from the room harm nobody', () => {
  const table = playing()
  for (const message of [null, 'text', { message: { deep: 1 } }, { id: {}, userId: ['x'], username: 5, message: ' hello ' }]) {
    table.hear('chat_message', { message })
  }
  expect(table.room.chat).toMatchObject([{ senderName: '5', message: ' hello ' }])
  table.hear('game_state_sync', { seq: 2, session: 'x', view: [] })
  table.hear('gift_received', { gift: 4 })
  table.hear('game_ended', { seq: 'x', winnerId: {}, scores: 3 })
  expect(table.room.session?.status).toBe('finished')
})

test('bubbles and gifts go by themselves, the newest line stays its full time', () => {
  const table = playing()
  const say = (message: string) => table.hear('chat_message', { message: { userId: 'you', message } })
  say('x'.repeat(72))
  table.wait(3000)
  say('y'.repeat(73))
  table.wait(3999)
  expect(table.room.bubbles.you?.text).toBe(`${'y'.repeat(69)}...`)
  table.wait(1)
  expect(table.room.bubbles).toEqual({})

  for (let given = 0; given < 3; given += 1) {
    table.hear('gift_received', { gift: { id: 'rose', recipientId: 'me', amount: '2.5' } })
    table.wait(500)
  }
  expect(table.room.gifts).toMatchObject({ count: 3, total: 7.5, live: [{}, {}] })
  table.wait(1000)
  expect(table.room.gifts.live).toEqual([])
})

test('a domino action is told once, and a refusal that asks for it gets the table anew', () => {
  const table = playing('domino')
  const view = { lastAction: { type: 'play', playerId: 'you', tile: { left: 6, right: 3 } } }
  for (const seq of [2, 3]) table.hear('game_move', { seq, session: { totalMoves: 4 }, view })
  expect(table.room.activity.entries).toMatchObject([{ type: 'play', tile: { left: 6, right: 3 }, moveNumber: 4 }])
  table.sent()
  table.hear('error', { message: 'Not your turn', requiresSync: true })
  expect(table.sent()).toEqual(['join_challenge_game'])
  expect(table.room).toMatchObject({ isResyncing: true, moveRefusal: { message: 'Not your turn' } })
  table.hear('game_state_sync', { seq: 4, session: session() })
  expect(table.room).toMatchObject({ isResyncing: false, moveRefusal: null })
})
