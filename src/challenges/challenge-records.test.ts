/*
 * Pins down how server messages, stakes and challenge records are turned into what the app shows,
 * above all for incomplete input.
 */
import { expect, test } from 'vitest'
import { challengeSeats, formatChallengeAmount, isChallengeParticipant, readChallenge } from '@/challenges/challenge-records'
import { normalizeServerError } from '@/core/api/normalize-server-error'

// A leading status is dropped and JSON yields its `error`; JSON with only a `message` stays as it
// is, and blank or missing text gives the fallback.
test.each([
  ['400: {"error":"Insufficient balance"}', 'Insufficient balance'],
  ['{"error":"Insufficient balance","code":3}', 'Insufficient balance'],
  ['403 : Not allowed', 'Not allowed'],
  ['400: {"message":"No"}', '{"message":"No"}'],
  ['500: broken { text', 'broken { text'],
  ['Failed to fetch', 'Failed to fetch'],
  ['  ', 'Unexpected'],
  [undefined, 'Unexpected'],
])('the message %j reads %j', (message, text) => {
  expect(normalizeServerError(message, 'Unexpected')).toBe(text)
})

// Any currency but "project", even a missing one, reads as dollars.
test.each<[number | string | undefined, string | undefined, string]>([
  ['5', 'project', '5.00 QDC'],
  [2.5, 'usd', '$2.50'],
  [undefined, 'usd', '$0.00'],
  [1, undefined, '$1.00'],
])('%j of %j reads %s', (amount, currency, text) => {
  expect(formatChallengeAmount(amount, currency)).toBe(text)
})

test('a challenge is read with its seats, whatever is missing', () => {
  // The empty player2Id leaves seat 2 free, yet seat 3 keeps its number. currentPlayers falls back
  // to 1 and isn't counted from the seats.
  const challenge = readChallenge({ id: 7, betAmount: '12.50', player1Id: 'a', player1Name: 'Amal', player2Id: '', player3Id: 'c' })
  expect(challenge).toMatchObject({ id: '7', betAmount: 12.5, requiredPlayers: 2, currentPlayers: 1, winnerId: null })
  expect(challengeSeats(challenge!)).toMatchObject([
    { seat: 1, id: 'a', name: 'Amal' },
    { seat: 3, id: 'c', name: '' },
  ])
  expect(['c', '', undefined].map((id) => isChallengeParticipant(challenge!, id))).toEqual([true, false, false])
  expect(readChallenge({ betAmount: 3 })).toBeNull()
})
