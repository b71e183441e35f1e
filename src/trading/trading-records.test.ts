/*
 * Runs server-like records through the readers and then asks for the other side's name. An
 * explicit counterparty name wins, and a missing name ends in a dash.
 */
import { expect, test } from 'vitest'
import { disputeCounterparty, readDispute, readTrade, tradeCounterparty } from './trading-records'

const sides = { buyer: { username: 'buyer' }, seller: { username: 'seller' } }

test.each([
  [{ ...sides, isBuyer: true }, 'seller'],
  [{ ...sides, isSeller: true }, 'buyer'],
  [{ ...sides, isBuyer: true, counterpartyUsername: 'named' }, 'named'],
  [{ buyer: sides.buyer, isBuyer: true }, '-'],
])('the other side of the trade %j is %s', (trade, name) => {
  expect(tradeCounterparty(readTrade({ ...trade, id: 't' })!)).toBe(name)
})

test.each([
  [{ initiatorName: 'filer' }, 'me', 'filer'],
  [{ initiatorName: 'filer' }, 'filer-id', 'respondent'],
  [{}, 'me', '-'],
])('the other side of the dispute %j for %s is %s', (dispute, userId, name) => {
  // The respondent is 'me' in each case, so with no initiatorName 'me' gets the dash, not
  // 'respondent'.
  expect(disputeCounterparty(readDispute({ ...dispute, id: 'd', respondentId: 'me', respondentName: 'respondent' })!, userId)).toBe(name)
})
