/*
 * Checks what a spectator's screen makes of a run of frames, from the room state up to the texts
 * read out of it. Each test folds frames through `hear` with made-up clock times, then looks at
 * the room itself or passes it on to `watchScene`, `shownLines` and the domino texts. No socket,
 * timer or rendering takes part, so expected times such as 1500 are exact.
 */
import { expect, test } from 'vitest'
import { readChallenge } from '@/challenges/challenge-records'
import { watchedEnding, watchedScores, watchedTimeline } from '@/matches/watch/domino-news'
import { forgetOld, hear, nextToGo, startOfWatch, type WatchRoom } from '@/matches/watch/watch-room'
import { shownLines, watchScene } from '@/matches/watch/watch-scene'

type Told = Record<string, unknown>

/** Each frame a second after the one before it. */
const after = (...frames: [type: string, more: Told][]): WatchRoom =>
  frames.reduce((room, [type, more], index) => hear(room, { type, ...more }, index * 1000), startOfWatch)

/**
 * The whole match. Tests that need a session begin with it, because later frames only change a
 * session that is already there.
 */
const playing: [string, Told] = ['game_state_sync', { session: { status: 'playing', currentTurn: 'a', totalMoves: 4 }, view: { fen: 'x' } }]

test('a move before the whole match brings a view and no session; later ones are merged, older ones too', () => {
  expect(after(['game_move', { session: { totalMoves: 1 }, view: { fen: 'y' } }])).toMatchObject({ session: null, view: { fen: 'y' } })
  // `hear` doesn't compare `seq`: the frame heard last wins, so totalMoves goes 4, 5, 3. The turn
  // and the view survive because neither move frame tells them.
  const room = after(playing, ['game_move', { seq: 9, session: { totalMoves: 5 } }], ['game_move', { seq: 2, session: { totalMoves: 3 } }])
  expect(room).toMatchObject({ session: { totalMoves: 3, currentTurn: 'a' }, view: { fen: 'x' } })
})

test('the end takes the talk and the absence along, and later lines are listed again', () => {
  const line: [string, Told] = ['chat_message', { message: { id: 1, userId: 'a', message: 'gg' } }]
  const away: [string, Told] = ['player_disconnected_grace', { payload: { graceMs: 15_400 } }]
  const ended: [string, Told] = ['game_ended', { winnerId: 'b', reason: 'timeout' }]
  // The 15,400 ms of grace are told as 15 seconds.
  expect(after(playing, line, away)).toMatchObject({ chat: [{}], bubbles: { a: {} }, absence: { seconds: 15 } })
  const session = { status: 'finished', winnerId: 'b', winReason: 'timeout' }
  expect(after(playing, line, away, ended)).toMatchObject({ chat: [], bubbles: {}, absence: null, session })
  // The session is already finished when this line comes, so the chat isn't cleared a second time.
  expect(after(playing, ended, line).chat).toHaveLength(1)
  // Without a session the end has nothing to mark as finished, yet the absence still goes.
  expect(after(away, ended)).toMatchObject({ absence: null, session: null })
})

test('gifts count for good and are shown for a moment', () => {
  // A number, a number written as text and something unreadable: 1 + 5 + 0 makes 6, and the third
  // gift still counts as one.
  const gifts = [1, '5', 'x'].map((amount): [string, Told] => ['gift_received', { gift: { amount, recipientId: 'a' } }])
  const room = after(...gifts)
  expect(room.gifts).toMatchObject({ count: 3, total: 6 })
  // The gifts come at 0, 1000 and 2000 ms. The first one's time is up at 1500; by 3500 the last is
  // gone too, while the totals stay.
  expect(nextToGo(room)).toBe(1500)
  expect(forgetOld(room, 3500)).toMatchObject({ gifts: { count: 3, total: 6, live: [] } })
})

/**
 * Player 2 has no profile here, so the texts have to fall back on the seat number.
 */
const challenge = readChallenge({
  id: 'c',
  gameType: 'domino',
  player1Id: 'a',
  player2Id: 'b',
  player1: { id: 'a', username: 'Huda' },
})!
/**
 * Texts come out as their bare keys, which is why 'passedTurn' is expected.
 */
const t = (key: string) => key.replace('domino.', '')

test('the chat keeps 160 lines and shows the last 80 with something to read, each under a name', () => {
  const say = (userId: string, message: string): [string, Told] => ['chat_message', { message: { userId, message } }]
  const { chat } = after(...Array.from({ length: 170 }, (_, index) => say(index % 2 ? 'a' : 'z', index === 169 ? '  ' : `line ${index}`)))
  const lines = shownLines(chat, challenge, (english) => english)
  expect([chat.length, lines.length]).toEqual([160, 80])
  expect(lines.slice(-2).map(({ senderName, message }) => [senderName, message])).toEqual([['Player', 'line 167'], ['Viewer', 'line 168']])
})

test.each([
  [{ type: 'play', playerId: 'a', tile: { left: 6, right: 3 } }, 'Huda played 6|3'],
  [{ type: 'pass', playerId: 'b' }, 'player 2 passedTurn'],
  [{ type: 'skip', playerId: 'z' }, 'player skip'],
])('the domino table tells %o', (lastAction, text) => {
  // Without a view the session's own text tells it.
  const gameState = JSON.stringify({ lastAction, scores: { a: 40, b: 55, c: 'x' } })
  const scene = watchScene(challenge, after(['game_state_sync', { session: { gameState, status: 'finished', totalMoves: 7 } }]))
  expect(watchedTimeline(scene, { t })).toMatchObject([{ text, moveNumber: 7 }])
  // The higher score comes first, and the unreadable one of 'c' is left out.
  expect(watchedScores(scene, { t }).map(({ label, score }) => [label, score])).toEqual([['player 2', 55], ['Huda', 40]])
  // Finished without a winner counts as a draw.
  expect(watchedEnding(scene, { t })).toMatchObject({ isFinished: true, isDraw: true, winnerLabel: undefined })
})
