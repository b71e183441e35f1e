/*
 * Checks the order and number of the translation languages, and the search through them.
 */
import { expect, it } from 'vitest'
import { matchTranslationLanguages, translationLanguages } from '@/core/translation/translation-languages'

it('lists the languages by their English names, Chichewa under Nyanja', () => {
  const codes = translationLanguages.map(({ code }) => code).join(' ')
  expect(codes).toMatch(/^af sq am ar hy .* ceb zh zh-TW co .* my ne no ny or ps fa .* sm gd sr .* yo zu$/)
  expect(translationLanguages).toHaveLength(109)
})

// Capitals make no difference, and ESPAÑ can only be found by the native name, since Spanish does
// not contain it.
it.each([
  ['ARA', 'Arabic'],
  ['ESPAÑ', 'Spanish'],
  ['haw', 'Hawaiian'],
])('finds %s', (query, name) => {
  expect(matchTranslationLanguages(query).map((language) => language.name)).toContain(name)
})
