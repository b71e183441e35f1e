import { roundedUp } from '@/core/money/money'
import { numberIn } from '@/core/helpers/typed-number'
import { type CoinSettings, usdForProjectAmount } from '@/wallet/conversion'

/** In dollars, where staff set no limits. */
export function conversionLimits(settings: CoinSettings | undefined) {
  return { least: settings?.minConversion ?? 1, most: settings?.maxConversion ?? 10_000 }
}

/** How many coins of a price the player doesn't have; all of them where the balance isn't known. */
export const missingCoins = (price: number, purse = 0): number => Math.max(0, price - purse)

export interface ConversionNeed {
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

/** How a player gets missing coins: no more than are missing, since coins can't be changed back. */
export function conversionNeed(missing: number, settings: CoinSettings | undefined, balance: number): ConversionNeed {
  const { least, most } = conversionLimits(settings)
  const coins = positive(missing)
  const dollars = roundedUp(usdForProjectAmount(coins, settings))
  const amount = Math.min(Math.max(dollars, least), most)
  const canConvert = settings?.isActive === true && balance >= amount
  const deposit = Math.max(1, roundedUp(Math.max(dollars, least) - balance))
  return { coins, dollars, amount: String(amount), canConvert, deposit }
}

/** Whether a typed sum can be converted now. */
export function isConvertible(text: string, settings: CoinSettings | undefined, balance: number): boolean {
  const { least, most } = conversionLimits(settings)
  const dollars = numberIn(text) ?? 0
  return settings?.isActive === true && dollars > 0 && dollars >= least && dollars <= most && dollars <= balance
}
