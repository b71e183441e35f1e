import { expect, test } from 'vitest'
import { conversionNeed, isConvertible, missingCoins } from '@/challenges/conversion/conversion-need'
import { readCoinSettings } from '@/wallet/conversion'

const coin = (fields: object) => readCoinSettings({ isActive: true, exchangeRate: '100', conversionCommissionRate: '0', ...fields })

test.each([
  ['50 missing coins cost half a dollar, not 50', 50, coin({ minConversionAmount: '0.1' }), 20, '0.5', true],
  ['the fee is paid too, rounded up to the cent', 50, coin({ conversionCommissionRate: '0.02', minConversionAmount: '0.1' }), 20, '0.52', true],
  ['a balance that covers just them', 425, coin({}), 4.25, '4.25', true],
  ['the smallest conversion', 30, coin({ minConversionAmount: '1' }), 20, '1', true],
  ['a balance below it', 30, coin({ minConversionAmount: '1' }), 0.5, '1', false],
  ['a balance below the shortfall', 2500, coin({}), 20, '25', false],
  ['an unknown rate', 7.5, coin({ exchangeRate: null }), 20, '7.5', true],
  ['no more than the limit', 2_500_000, coin({}), 50_000, '10000', true],
  ['conversions switched off', 50, coin({ isActive: false }), 20, '1', false],
  ['settings not read', 50, undefined, 20, '50', false],
])('%s', (_case, missing, settings, balance, amount, canConvert) =>
  expect(conversionNeed(missing, settings, balance)).toMatchObject({ amount, canConvert }),
)

test.each([
  ['the price less the purse', 1, 2],
  ['nothing where the purse has it after all', 8, 0],
  ['the whole price where nobody knows the purse', undefined, 3],
])('what is missing for 3 coins: %s', (_case, purse, missing) => expect(missingCoins(3, purse)).toBe(missing))

test.each([
  ['what the missing coins cost beyond the balance, not all of it', 2500, coin({}), 20, 5],
  ['at least the smallest conversion', 30, coin({ minConversionAmount: '5' }), 0.5, 4.5],
  ['never less than a dollar', 2000, coin({}), 19.91, 1],
  ['no cent too few', 2500, coin({ conversionCommissionRate: '0.02' }), 20.2, 5.32],
])('the least deposit: %s', (_case, missing, settings, balance, deposit) =>
  expect(conversionNeed(missing, settings, balance).deposit).toBe(deposit),
)

test.each([
  ['5', true],
  ['', false],
  ['0.5', false],
  ['20.01', false],
  ['1,000', false],
  ['-5', false],
])('"%s" dollars of 20', (text, can) => expect(isConvertible(text, coin({}), 20)).toBe(can))

test('nothing is convertible while conversions are switched off', () => expect(isConvertible('5', coin({ isActive: false }), 20)).toBe(false))
