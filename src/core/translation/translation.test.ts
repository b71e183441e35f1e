/*
 * Checks how texts are found and filled: placeholders, direction marks around the values, the
 * fallback to English, the loading of catalogues and the search for a language.
 */
import { expect, test } from 'vitest'
import { fillPlaceholders } from '@/core/translation/fill-placeholders'
import { catalogueLoaders, loadCatalogue } from '@/core/translation/load-catalogue'
import { lookUp } from '@/core/translation/look-up'
import { matchLanguages, supportedLanguages } from '@/core/translation/supported-languages'

// A placeholder without a value stays as it stands, braces included, and 0 counts as a value.
// Values go in literally and once: neither the $& nor the {name} inside one is worked on again.
// Names that every object inherits, such as toString, are not taken for parameters.
test.each([
  ['Day {day} Reward: ${amount}', { day: 3, amount: 10 }, 'Day 3 Reward: $10'],
  ['Day {day} Reward: ${amount}', { day: 3 }, 'Day 3 Reward: ${amount}'],
  ['Day {day}', undefined, 'Day {day}'],
  ['{{amount}}', { other: 1 }, '{{amount}}'],
  ['{{amount}', { amount: 0 }, '{0'],
  ['{name}', { name: '$& {name}' }, '$& {name}'],
  ['{toString} {نام}', { نام: 'x' }, '{toString} {نام}'],
])('%s with %j', (text, parameters, filled) => expect(fillPlaceholders(text, parameters)).toBe(filled))

const MATCH = '{{name}} sizi düelloya çağırıyor: {{game}}, {{stake}}'
// U+2068 opens an isolated part and U+2069 closes it. One Arabic value is enough for Domino to be
// wrapped as well, but the bare number 5 stays unwrapped.
test.each([
  ['Latin letters alone need no marks', { name: 'Omar', game: 'Domino', stake: '$10.00' }, 'Omar sizi düelloya çağırıyor: Domino, $10.00'],
  [
    'an Arabic name leaves the words around it',
    { name: 'ياسمين', game: 'Domino', stake: '3.00 QDC' },
    '\u2068ياسمين\u2069 sizi düelloya çağırıyor: \u2068Domino\u2069, \u20683.00 QDC\u2069',
  ],
  [
    'a name that turns texts round loses its mark',
    { name: 'Omar\u202e', game: 'Domino', stake: '$10.00' },
    'Omar sizi düelloya çağırıyor: Domino, $10.00',
  ],
  [
    'a name cannot end the part that holds it',
    { name: 'ياسمين\u2069\u2067', game: 'Domino', stake: '5' },
    '\u2068ياسمين\u2069 sizi düelloya çağırıyor: \u2068Domino\u2069, 5',
  ],
])('%s', (_, parameters, filled) => expect(fillPlaceholders(MATCH, parameters)).toBe(filled))

// A blank text, or one that only repeats its key, counts as missing and gives way to English. A
// key that English lacks too comes back itself.
test.each([
  ['common.save', { 'common.save': 'Salvar' }, 'Salvar'],
  ['common.save', { 'common.save': ' ' }, 'Save'],
  ['common.save', { 'common.save': 'common.save' }, 'Save'],
  ['common.share', {}, 'Share'],
  ['wallet.type.new', {}, 'wallet.type.new'],
])('%s with %j reads "%s"', (key, catalogue, text) => expect(lookUp(catalogue, key)).toBe(text))

// The slice relies on English standing first in the list, and the loaders have to keep the order
// of the others.
test('109 languages, of which all but English load on demand', () => {
  expect(supportedLanguages).toHaveLength(109)
  expect([...catalogueLoaders.keys()]).toEqual(supportedLanguages.slice(1).map(({ code }) => code))
})

test('a catalogue that failed to load is asked for again', async () => {
  let online = false
  const catalogue = { 'common.save': 'Salvar' }
  const loaders = new Map([['pt', async () => (online ? catalogue : Promise.reject(new Error('offline')))]])
  expect(await loadCatalogue('pt', loaders)).toEqual({})
  online = true
  expect(await loadCatalogue('pt', loaders)).toBe(catalogue)
  // Without loaders this answer can only be the catalogue kept from the call before.
  expect(await loadCatalogue('pt', new Map())).toBe(catalogue)
})

// Names match anywhere inside a word: "ara" is also in Gujarati and Marathi.
test.each([
  ['arab', ['ar']],
  ['عرب', ['ar']],
  ['zh', ['zh', 'zh-TW']],
  ['DEUTSCH', ['de']],
  ['ara', ['ar', 'eu', 'gu', 'mr']],
])('the search "%s" finds %j', (query, codes) => expect(matchLanguages(query).map(({ code }) => code)).toEqual(codes))

test('a blank is searched for like any other letter', () => expect(matchLanguages(' ')).toHaveLength(11))
