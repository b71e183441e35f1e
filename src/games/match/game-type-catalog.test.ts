/*
 * Pins down how the catalog is built from the server's list, and what stands in for an empty or
 * missing one.
 */
import { expect, test } from 'vitest'
import {
  buildGameTypeCatalog,
  buildGameTypeCatalogWithAll,
  DEFAULT_GAME_TYPE_STYLE,
  GAME_TYPE_STYLES,
} from '@/games/match/game-type-catalog'

test('only the games that the server lists appear, with its names and stakes', () => {
  // `parseFloat` stops at the first character that can't belong to a number, so '100 USD' must
  // come out as 100.
  const amounts = { minStake: '1.00', maxStake: '100 USD', houseFee: 0.05 }
  const catalog = buildGameTypeCatalog([
    { key: 'chess', nameEn: 'Chess Pro', nameAr: 'شطرنج', ...amounts },
    { key: 'ludo', nameEn: 'Ludo', nameAr: 'لودو', ...amounts, minStake: '' },
  ])
  expect(Object.keys(catalog)).toEqual(['chess', 'ludo'])
  expect(catalog.chess).toMatchObject({ ...GAME_TYPE_STYLES.chess, name: 'Chess Pro', minStake: 1, maxStake: 100, houseFee: 0.05 })
  // The matcher takes NaN as equal to NaN, which `===` wouldn't.
  expect(catalog.ludo).toMatchObject({ ...DEFAULT_GAME_TYPE_STYLE, minStake: Number.NaN })
})

test('without a list the seven fixed games stand, behind "all" where that is wanted', () => {
  expect(Object.keys(buildGameTypeCatalog([]))).toHaveLength(7)
  expect(Object.keys(buildGameTypeCatalogWithAll())[0]).toBe('all')
})
