import { expect, test } from 'vitest'
import { type PlayingCard, SUITS } from '@/games/cards/cards'
import { seatPosition } from '@/games/cards/seats'
import type { GameView } from '@/games/match/match-records'
import { performanceTier } from '@/games/tarneeb/performance-tier'
import { keyAction } from '@/games/tarneeb/tarneeb-keys'
import { forcedCard, provisionalWinner, timeOutMove } from '@/games/tarneeb/tarneeb-rules'
import { readTarneebTable } from '@/games/tarneeb/tarneeb-table'

const playerOrder = ['a', 'b', 'c', 'd']
const card = (text: string, value = 0): PlayingCard => {
  const suit = SUITS.find((name) => name.startsWith(text.slice(-1))) ?? 'spades'
  return { suit, rank: text.slice(0, -1), value }
}
const cards = (texts: string) => texts.split(' ').map((text, value) => card(text, value))
const trick = (texts: string) => cards(texts).map((played, seat) => ({ playerId: playerOrder[seat], card: played }))

const bidding: GameView = { playerOrder, gamePhase: 'bidding', currentTurn: 'a', hand: cards('2h 3h 4s') }
const playing: GameView = { ...bidding, gamePhase: 'playing', trumpSuit: 'spades', highestBid: { playerId: 'a', bid: 8 } }
const table = (view: GameView, viewer = 'a', position = 0) => readTarneebTable(view, viewer, position)

test('a spectator looks from the given seat, when it exists', () => {
  const positions = (seat: number) => {
    const { seat: from } = table(bidding, '__spectator__', seat)
    return playerOrder.map((id) => seatPosition(id, playerOrder, from))
  }
  expect(positions(2)).toEqual(['top', 'right', 'bottom', 'left'])
  expect(positions(7)).toEqual(['bottom', 'left', 'top', 'right'])
  expect(table({ ...bidding, isMyTurn: true }, '__spectator__').isMyTurn).toBe(false)
})

test('the team of a known winner has won, whether or not the view names a team', () => {
  expect(table({ playerOrder, winner: 'd' }).winningTeam).toBe(1)
  expect(table({ playerOrder, winner: 'd', winningTeam: 0 }).winningTeam).toBe(0)
  expect(table({ playerOrder }).winningTeam).toBeUndefined()
})

test.each([
  ['passes in the auction', bidding, { type: 'bid', bid: null }],
  ['names the longest suit', { ...playing, trumpSuit: null }, { type: 'setTrump', suit: 'hearts' }],
  ['names spades without cards', { ...playing, trumpSuit: null, hand: [] }, { type: 'setTrump', suit: 'spades' }],
  ['leads the first card of the deal', { ...playing, hand: cards('9s 2h') }, { type: 'playCard', card: card('9s', 0) }],
  ['follows suit', { ...playing, currentTrick: trick('Ks') }, { type: 'playCard', card: card('4s', 2) }],
])('a time-out %s', (_, view, move) => {
  expect(timeOutMove(table(view))).toEqual(move)
})

test('a card is forced only when no other can be played', () => {
  expect(forcedCard(table({ ...playing, currentTrick: trick('Ks') }))).toMatchObject({ rank: '4' })
  expect(forcedCard(table({ ...playing, currentTrick: trick('Kd') }))).toBeUndefined()
  expect(forcedCard(table({ ...playing, hand: cards('2h') }))).toMatchObject({ rank: '2' })
  expect(forcedCard(table({ ...playing, hand: cards('2h'), currentTurn: 'b' }))).toBeUndefined()
})

test('trumps take a trick, then the suit led; of equal cards the first', () => {
  const winner = (texts: string, values: number[]) => {
    const played = texts.split(' ').map((text, seat) => ({ playerId: playerOrder[seat] ?? '', card: card(text, values[seat]) }))
    return provisionalWinner(played, 'spades')?.playerId
  }
  expect(winner('5h Ah 2s Ad', [5, 14, 2, 14])).toBe('c')
  expect(winner('5h Ad 9h', [5, 14, 9])).toBe('c')
  expect(winner('5h 6h', [5, 5])).toBe('a')
})

test.each([
  ['9', { ...bidding }, { type: 'bid', bid: 9 }],
  ['=', { ...bidding, highestBid: { playerId: 'b', bid: 12 } }, null],
  ['+', { ...bidding, highestBid: { playerId: 'b', bid: 12 } }, { type: 'bid', bid: 13 }],
  [' ', bidding, { type: 'bid', bid: null }],
  ['p', { ...bidding, currentTurn: 'b' }, null],
  ['p', playing, null],
  ['ArrowRight', playing, { type: 'select', card: card('2h', 0) }],
  ['ArrowLeft', playing, { type: 'select', card: card('4s', 2) }],
  ['Enter', playing, null],
])('the key "%s"', (key, view, action) => {
  expect(keyAction(key, table(view), undefined)).toEqual(action)
})

test('arrows walk through the playable cards and around their ends', () => {
  const view = table(playing)
  const walk = (key: string, from: string, value: number) => keyAction(key, view, card(from, value))
  expect(walk('ArrowRight', '2h', 0)).toMatchObject({ card: { rank: '3' } })
  expect(walk('ArrowRight', '4s', 2)).toMatchObject({ card: { rank: '2' } })
  expect(walk('ArrowLeft', '2h', 0)).toMatchObject({ card: { rank: '4' } })
  expect(walk('Enter', '4s', 2)).toEqual({ type: 'playCard', card: card('4s', 2) })
})

const desktop = { prefersLessMotion: false, cores: 8, memory: 8, width: 1280, userAgent: 'X11; Linux' }

test.each([
  ['ultra', {}],
  ['lite', { prefersLessMotion: true }],
  ['standard', { memory: 4 }],
  ['ultra', { width: 900, cores: 6, memory: 4 }],
  ['lite', { userAgent: 'Android 14', cores: 4 }],
])('%s for a device with %o', (tier, facts) => {
  expect(performanceTier({ ...desktop, ...facts })).toBe(tier)
})
