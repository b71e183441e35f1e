/*
 * Pins down which stage a match screen shows for a given game, connection and view, and how a
 * connection failure is worded. Both tables call plain functions with plain values, so nothing is
 * rendered or mocked.
 */
import { describe, expect, test } from 'vitest'
import { CONNECTION_LOST, connectionErrorText } from '@/games/match/connection-error'
import { matchStage } from '@/games/match/match-stage'

/**
 * matchStage only asks whether a view is null. Its content doesn't count here, because the verdict
 * of the game's check comes in separately as hasView.
 */
const view = { board: [] }
/**
 * A connected match that has told nothing yet. The null gameType passes the wrong-game test, so a
 * row needs to name a type only to fail it.
 */
const facts = { gameType: null, gameState: null, connectionStatus: 'connected', error: null, hasView: false } as const
const playing = { ...facts, gameState: view, hasView: true }

describe('what a match screen shows', () => {
  // Games differ on the same facts: with a view, a gap reads "reconnecting" for chess and
  // backgammon but "table" for domino, and without one a connected chess match is already at its
  // table while backgammon is loading.
  test.each([
    ['chess', 'a match of another game', { ...playing, gameType: 'domino' }, 'wrong-game'],
    ['chess', 'a view that fails the check', { ...facts, gameState: view }, 'invalid-view'],
    ['chess', 'no view yet', facts, 'table'],
    ['chess', 'a refused session', { ...facts, connectionStatus: 'disconnected', error: 'Not found' }, 'failed'],
    ['chess', 'retries used up without a text', { ...playing, connectionStatus: 'error' }, 'failed'],
    ['chess', 'a gap', { ...playing, connectionStatus: 'reconnecting' }, 'reconnecting'],
    ['chess', 'a full reading', { ...playing, connectionStatus: 'syncing' }, 'table'],
    ['backgammon', 'no view yet', facts, 'loading'],
    ['backgammon', 'a view that fails the check', { ...facts, gameState: view }, 'loading'],
    ['backgammon', 'a gap', { ...playing, connectionStatus: 'reconnecting' }, 'reconnecting'],
    ['tarneeb', 'an error during the game', { ...playing, error: 'Connection lost' }, 'failed'],
    ['baloot', 'a full reading', { ...playing, connectionStatus: 'syncing' }, 'table'],
    ['domino', 'a gap', { ...playing, connectionStatus: 'reconnecting' }, 'table'],
    ['domino', 'an error during the game', { ...playing, connectionStatus: 'error', error: 'Lost' }, 'table'],
    ['domino', 'an error before the first view', { ...facts, error: 'Not found' }, 'failed'],
    ['domino', 'a gap before the first view', { ...facts, connectionStatus: 'reconnecting' }, 'loading'],
  ] as const)('%s with %s: %#', (game, _situation, { hasView, ...match }, stage) => {
    expect(matchStage(game, { sessionId: 'm-1', match, hasView })).toBe(stage)
    // The same row without a session id: its absence must outrank whatever else the row says.
    expect(matchStage(game, { sessionId: null, match, hasView })).toBe('no-session')
  })
})

test.each([
  ['en', CONNECTION_LOST, CONNECTION_LOST],
  ['ar', CONNECTION_LOST, 'chess.connectionError'],
  ['ar', 'This match does not exist.', 'This match does not exist.'],
  ['en', null, 'chess.connectionError'],
])('in %s the failure "%s" reads "%s"', (language, error, text) => {
  // The stub t returns its key, so an expected "chess.connectionError" means that the translated
  // text was chosen over the error's own words.
  expect(connectionErrorText(error, { language, t: (key) => key })).toBe(text)
})
