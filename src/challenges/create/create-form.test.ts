import { expect, test } from 'vitest'
import { type CreateForm, emptyForm, settled, toRequest, troubleWith } from '@/challenges/create/create-form'

const open = { projectOnly: false, solo: null }
const withFee = (fixedFee: number) => ({ projectOnly: false, solo: { mode: 'friendly_fixed_fee', fixedFee } })
const filled = (change: Partial<CreateForm>): CreateForm => ({ ...emptyForm, game: 'backgammon', stake: '10', ...change })

test.each<[string, Partial<CreateForm>, Parameters<typeof settled>[1], Partial<CreateForm>]>([
  ['the AI agent leaves with its games', { game: 'chess', opponent: 'zep9' }, open, { opponent: 'random' }],
  ['the AI agent plays for two', { game: 'domino', opponent: 'zep9', players: 4 }, open, { players: 2, stake: '10' }],
  ['a fee takes the place of the stake', { opponent: 'zep9' }, withFee(2.5), { stake: '2.50' }],
  ['a fee below zero is none', { opponent: 'zep9' }, withFee(-1), { stake: '0.00' }],
  ['others pay no fee', { opponent: 'random' }, withFee(2.5), { stake: '10' }],
  ['10 dollars never become 10 coins', { currency: 'usd' }, { ...open, projectOnly: true }, { currency: 'project', stake: '' }],
  ['10 coins never become 10 dollars', { currency: 'project' }, { ...open, dollarsOnly: true }, { currency: 'usd', stake: '' }],
  ['strangers find no private match', { visibility: 'private' }, open, { visibility: 'public' }],
  [
    'one friend fills no private table for four',
    { game: 'domino', players: 4, opponent: 'friend', visibility: 'private' },
    open,
    { visibility: 'public' },
  ],
  ['a friend finds one', { opponent: 'friend', visibility: 'private' }, open, { visibility: 'private' }],
  [
    'an agent who leaves takes the privacy along',
    { game: 'chess', opponent: 'zep9', visibility: 'private' },
    open,
    { opponent: 'random', visibility: 'public' },
  ],
  ['a game that is closed meanwhile is chosen no more', { game: 'domino' }, { ...open, games: [] }, { game: null, stake: '10' }],
])('%s', (_case, change, terms, expected) => {
  const form = settled(filled(change), terms)
  expect(form).toMatchObject(expected)
  expect(settled(form, terms)).toBe(form)
})

const games = [{ id: 'g-1', name: 'Backgammon', type: 'backgammon', minBet: 1, maxBet: 500 }]
const words = { t: (key: string) => key.replace(/.*\./, ''), localized: (english: string) => english }

test.each<[Partial<CreateForm>, string | null]>([
  [{}, null],
  [{ game: null }, 'fillAll'],
  [{ stake: '' }, 'fillAll'],
  [{ stake: '1,000' }, 'fillAll'],
  [{ stake: '-5' }, 'fillAll'],
  [{ stake: '0.5' }, 'Challenge amount must be between 1 QDC and 500 QDC'],
  [{ stake: '0.5', currency: 'usd' }, 'Challenge amount must be between $1 and $500'],
  [{ game: 'unlisted', stake: '0.5' }, null],
  [{ opponent: 'friend' }, 'enterFriendId'],
  [{ game: 'languageduel', nativeLanguage: 'AR ', targetLanguage: 'en-us' }, null],
  [{ game: 'languageduel', targetLanguage: 'english' }, 'invalidLanguageCode'],
  [{ game: 'languageduel', duelPoints: '2.5' }, 'pointsToWinRange'],
  [{ game: 'languageduel', duelPoints: '31' }, 'pointsToWinRange'],
  [{ game: 'languageduel', duelPoints: '' }, null],
])('a form with %j: %s', (change, trouble) => expect(troubleWith(filled(change), games, open, words)).toBe(trouble))

test('a fee is not measured by the limits of stakes', () => {
  expect(troubleWith(filled({ opponent: 'zep9', stake: '0.50' }), games, withFee(0.5), words)).toBeNull()
})

test('each game sends its own options', () => {
  const common = { betAmount: 10, opponentType: 'random', visibility: 'public', currencyType: 'project' }
  expect(toRequest(filled({ players: 4 }))).toEqual({ ...common, gameType: 'backgammon', requiredPlayers: 2 })
  expect(toRequest(filled({ game: 'domino', players: 4, dominoTarget: 201 }))).toEqual({
    ...common,
    gameType: 'domino',
    requiredPlayers: 4,
    dominoTargetScore: 201,
  })
  expect(toRequest(filled({ game: 'languageduel', nativeLanguage: ' AR', duelPoints: '' }))).toEqual({
    ...common,
    gameType: 'languageduel',
    requiredPlayers: 2,
    nativeLanguageCode: 'ar',
    targetLanguageCode: 'en',
    languageDuelMode: 'mixed',
    languageDuelPointsToWin: 10,
  })
})
