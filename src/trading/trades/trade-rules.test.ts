import { expect, test } from 'vitest'
import { countTrades, stepState, tradeActions, tradeSteps } from '@/trading/trades/trade-rules'

test.each([
  // status, the buyer's controls, the seller's
  ['pending', 'pay cancel', 'cancel'],
  ['paid', '', 'confirm cancel'],
  ['confirmed', '', 'complete'],
  ['completed', '', ''],
  ['disputed', '', ''],
  ['cancelled', '', ''],
  ['constructor', '', ''],
])('in "%s" the buyer sees "%s" and the seller "%s"', (status, buyer, seller) => {
  const seen = (isBuyer: boolean, isSeller: boolean) => tradeActions({ status, isBuyer, isSeller }).join(' ')
  expect([seen(true, false), seen(false, true), seen(false, false)]).toEqual([buyer, seller, ''])
})

test.each([
  ['pending', 'current idle idle idle'],
  ['paid', 'done current idle idle'],
  ['completed', 'done done done current'],
  ['disputed', 'done idle idle idle'],
  ['cancelled', 'done idle idle idle'],
  ['frozen', 'idle idle idle idle'],
])('the steps of a trade that is "%s": %s', (status, states) => {
  expect(tradeSteps.map((step) => stepState(status, step)).join(' ')).toBe(states)
})

test('what is under way counts as pending', () => {
  const trades = ['pending', 'paid', 'confirmed', 'completed', 'cancelled', 'disputed'].map((status) => ({ status }))
  expect(countTrades(trades)).toEqual({ total: 6, pending: 3, completed: 1 })
})
