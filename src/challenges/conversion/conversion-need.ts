import { roundedDown, roundedUp } from '@/core/money/money'
import { numberIn } from '@/core/shared/typed-number'
import { type CoinSettings, usdForProjectAmount } from '@/wallet/conversion'

/** In dollars, where staff set no limits. */
export function conversionLimits(settings: CoinSettings | undefined) {
  return { least: settings?.minConversion ?? 1, most: settings?.maxConversion ?? 10_000 }
}

/** What the purse lacks for a price. The whole of it where the purse isn't known, or where it had enough when it was read. */
export const missingCoins = (price: number, purse = 0): number => Math.max(0, price - purse) || price

interface ConversionNeed {
  /** The coins that are missing. */
  coins: number
  /** The dollars that cover them. */
  dollars: number
  /** What the conversion dialog begins with. */
  amount: string
  /** Whether the player can convert at once; else a deposit comes first. */
  canConvert: boolean
  /** The least deposit after which the missing coins can be bought, in dollars. */
  deposit: number
}

const positive = (value: number) => (value > 0 && Number.isFinite(value) ? value : 0)

/**
 * How somebody gets the coins for a stake or a gift. `floor` is its full price in coins: the suggestion covers it,
 * as far as the balance reaches, so that the next one doesn't fail for a few coins.
 */
export function conversionNeed(missing: number, floor: number, settings: CoinSettings | undefined, balance: number): ConversionNeed {
  const { least, most } = conversionLimits(settings)
  const inDollars = (coins: number) => roundedUp(usdForProjectAmount(positive(coins), settings))
  const within = (dollars: number) => Math.min(Math.max(dollars, least), most)
  const shortfall = within(inDollars(missing))
  const dollars = Math.max(inDollars(missing), inDollars(floor))
  const canConvert = settings?.isActive === true && balance >= shortfall
  const amount = canConvert ? Math.min(within(dollars), roundedDown(balance)) : within(dollars)
  const deposit = Math.max(1, roundedUp(Math.max(inDollars(missing), least) - balance))
  return { coins: positive(missing), dollars, amount: String(amount), canConvert, deposit }
}

/** Whether a typed sum can be converted now. */
export function isConvertible(text: string, settings: CoinSettings | undefined, balance: number): boolean {
  const { least, most } = conversionLimits(settings)
  const dollars = numberIn(text) ?? 0
  return settings?.isActive === true && dollars > 0 && dollars >= least && dollars <= most && dollars <= balance
}
