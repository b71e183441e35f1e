import { expect, test } from 'vitest'
import { toBalootBoardState, winningTeam } from '@/games/baloot/baloot-board-state'
import { choiceOfKey, playableCards } from '@/games/baloot/baloot-rules'
import { readBalootTable } from '@/games/baloot/baloot-table'
import { rememberTable, NO_MEMORY } from '@/games/baloot/table-memory'
import { NOTHING_HEARD, tableSounds } from '@/games/baloot/table-sounds'
import type { GameView } from '@/games/match/match-records'

const players = ['a', 'b', 'c', 'd']
const hand = [
  { suit: 'clubs', rank: '7' },
  { suit: 'hearts', rank: 'Q' },
  { suit: 'clubs', rank: 'A' },
]
const choosing: GameView = { hand, gamePhase: 'choosing', currentTurn: 'a', isMyTurn: true, playerOrder: players, choosingPlayer: 'a' }
const playing: GameView = { ...choosing, gamePhase: 'playing' }
const tableOf = (view: GameView, playerId = 'a', position = 0) => readBalootTable(view, playerId, position)
const trickOf = (suit: string) => [{ playerId: 'd', card: { suit, rank: '8' } }]

test.each<[string, GameView, string[]]>([
  ["the server's list", { ...playing, currentTrick: trickOf('clubs'), validMoves: [{ suit: 'hearts', rank: 'Q' }] }, ['Q']],
  ['the suit led without a list', { ...playing, currentTrick: trickOf('clubs'), validMoves: [] }, ['A', '7']],
  ['anything without the suit led', { ...playing, currentTrick: trickOf('spades') }, ['Q', 'A', '7']],
  ['nothing out of turn', { ...playing, isMyTurn: false }, []],
  ['nothing while choosing', choosing, []],
])('playable: %s', (_, view, ranks) => {
  expect(playableCards(tableOf(view)).map(({ rank }) => rank)).toEqual(ranks)
})

test.each<[string, GameView, object | null]>([
  ['s', choosing, { type: 'choose', gameType: 'sun' }],
  ['ص', choosing, { type: 'choose', gameType: 'sun' }],
  ['4', choosing, { type: 'choose', gameType: 'hokm', trumpSuit: 'spades' }],
  ['5', choosing, null],
  ['P', choosing, { type: 'pass' }],
  ['ب', { ...choosing, passRound: 2 }, null],
  ['s', { ...choosing, choosingPlayer: 'b' }, null],
  ['s', playing, null],
])('the key %s', (key, view, move) => {
  expect(choiceOfKey(key, tableOf(view))).toEqual(move)
})

test('a spectator looks from a seat without acting for it', () => {
  const view = { ...choosing, hand: [], isMyTurn: undefined, currentPlayer: 'a' }
  const table = tableOf(view, '__spectator__', 0)
  expect(table).toMatchObject({ seat: 0, isSeated: false, isMyTurn: false })
  expect(choiceOfKey('s', table)).toBeNull()
  expect(tableOf(view, 'd')).toMatchObject({ seat: 3, myTeam: 1 })
})

const after = (tricks: number, round = 1, changes: GameView = {}) =>
  tableOf({ ...playing, tricksWon: { team0: tricks, team1: 0 }, roundNumber: round, lastTrickWinner: 'c', lastTrickPoints: 21, ...changes })

test('a taken trick is told once, and never the first of a round', () => {
  const first = rememberTable(NO_MEMORY, after(1))
  const second = rememberTable(first, after(2))
  expect(first.taken).toBeNull()
  expect(second.taken).toEqual({ key: '1-2', winner: 'c', points: 21 })
  expect(rememberTable(second, after(2))).toBe(second)
})

test('the choice of an ended round is kept while the next one is made', () => {
  const lastChoice = { playerId: 'b', gameType: 'hokm', trumpSuit: 'clubs' }
  const ended = rememberTable(NO_MEMORY, after(0, 2, { gamePhase: 'choosing', lastChoice }))
  const next = after(0, 2, { lastChoice: { playerId: 'd', gameType: 'sun', trumpSuit: null } })
  expect(rememberTable(ended, next).endedChoice).toEqual(lastChoice)
  expect(rememberTable(NO_MEMORY, next).endedChoice).toBeNull()
})

test('the sounds of a match', () => {
  const kaboot = { lastRoundPoints: { team0: 250, team1: 0 }, lastRoundKaboot: true }
  const views = [after(1), after(2), after(0, 2, kaboot), after(0, 2, { ...kaboot, projects: [{ playerId: 'a', project: 'sra' }] })]
  let heard = NOTHING_HEARD
  const sounds = views.map((table) => {
    const next = tableSounds(heard, table)
    heard = next.heard
    return next.sounds
  })
  expect(sounds).toEqual([[], ['trickWon'], ['kaboot', 'trumpSelected'], ['trickWon']])
})

test('the board state of a match', () => {
  expect(toBalootBoardState({ ...playing, currentTurn: undefined })).toBeNull()
  const { choosingPlayer, ...view } = choosing
  expect(toBalootBoardState(view)).toMatchObject({ choosingPlayer, dealerId: 'a', currentPlayer: 'a' })
})

test.each<[GameView, string | null, number | undefined]>([
  [{ ...playing, winningTeam: 1 }, 'a', 1],
  [playing, 'd', 1],
  [playing, 'c', 0],
  [playing, null, undefined],
])('the winning team', (view, winner, team) => {
  expect(winningTeam(view, winner)).toBe(team)
})
