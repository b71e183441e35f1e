import { expect, test } from 'vitest'
import { fillPlaceholders } from '@/core/translation/fill-placeholders'
import { catalogueLoaders, loadCatalogue } from '@/core/translation/load-catalogue'
import { lookUp } from '@/core/translation/look-up'
import { matchLanguages, supportedLanguages } from '@/core/translation/supported-languages'

test.each([
  ['Day {day} Reward: ${amount}', { day: 3, amount: 10 }, 'Day 3 Reward: $10'],
  ['Day {day} Reward: ${amount}', { day: 3 }, 'Day 3 Reward: ${amount}'],
  ['Day {day}', undefined, 'Day {day}'],
  ['{{amount}}', { other: 1 }, '{{amount}}'],
  ['{{amount}', { amount: 0 }, '{0'],
  ['{name}', { name: '$& {name}' }, '$& {name}'],
  ['{toString} {نام}', { نام: 'x' }, '{toString} {نام}'],
])('%s with %j', (text, parameters, filled) => expect(fillPlaceholders(text, parameters)).toBe(filled))

test.each([
  ['common.save', { 'common.save': 'Salvar' }, 'Salvar'],
  ['common.save', { 'common.save': ' ' }, 'Save'],
  ['common.save', { 'common.save': 'common.save' }, 'Save'],
  ['common.share', {}, 'Share'],
  ['wallet.type.new', {}, 'wallet.type.new'],
])('%s with %j reads "%s"', (key, catalogue, text) => expect(lookUp(catalogue, key)).toBe(text))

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
  expect(await loadCatalogue('pt', new Map())).toBe(catalogue)
})

test.each([
  ['arab', ['ar']],
  ['عرب', ['ar']],
  ['zh', ['zh', 'zh-TW']],
  ['DEUTSCH', ['de']],
  ['ara', ['ar', 'eu', 'gu', 'mr']],
])('the search "%s" finds %j', (query, codes) => expect(matchLanguages(query).map(({ code }) => code)).toEqual(codes))

test('a blank is searched for like any other letter', () => expect(matchLanguages(' ')).toHaveLength(11))
