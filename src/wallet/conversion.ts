import { numberOf, type Read, readNumber, recordOf, textOf, withId } from '@/core/records/read-values'

const aboveZero = (value: unknown) => {
  const number = readNumber(value)
  return number !== undefined && number > 0 ? number : undefined
}

/** What staff decided about the platform's coin. */
export type CoinSettings = Read<typeof readCoinSettings>

export function readCoinSettings(value: unknown) {
  const settings = recordOf(value)
  return {
    isActive: settings.isActive === true,
    name: coinName(textOf(settings.currencyName)),
    /** Coins for one dollar; 0 where there is no usable rate. */
    coinsPerDollar: aboveZero(settings.exchangeRate) ?? 0,
    /** The fee as a fraction of the coins. */
    fee: aboveZero(settings.conversionCommissionRate) ?? 0,
    /** In dollars; each screen says what holds where there is none. */
    minConversion: aboveZero(settings.minConversionAmount),
    maxConversion: aboveZero(settings.maxConversionAmount),
    /** Staff approve each conversion before its coins come. */
    isApprovedFirst: settings.approvalMode === 'manual',
    useInGames: settings.useInGames === true,
    useInP2P: settings.useInP2P === true,
  }
}

/** The name that staff gave the coin: "qd" while it still has its first one, "Jebo Coin". */
function coinName(given: string): string {
  const name = given.trim()
  return name === '' || /^jebo\s*coins?$/i.test(name) ? 'qd' : name
}

/** What somebody gets for dollars. */
export function coinsForDollars(dollars: number, { coinsPerDollar, fee }: CoinSettings) {
  const gross = dollars * coinsPerDollar
  return { gross, fee: gross * fee, net: gross * (1 - fee) }
}

/** The dollars that it takes to get as many coins; the number itself where no rate is known. */
export function usdForProjectAmount(coins: number, settings: CoinSettings | undefined): number {
  const coinsForOne = settings === undefined ? 0 : coinsForDollars(1, settings).net
  return coinsForOne > 0 ? coins / coinsForOne : coins
}

export function readCoinWallet(value: unknown) {
  const wallet = recordOf(value)
  return {
    total: numberOf(wallet.totalBalance),
    purchased: numberOf(wallet.purchasedBalance),
    earned: numberOf(wallet.earnedBalance),
  }
}

export type Conversion = Read<typeof readConversion>

export const readConversion = withId((conversion, id) => ({
  id,
  dollars: numberOf(conversion.baseCurrencyAmount),
  coins: numberOf(conversion.netAmount),
  /** "pending", "completed" or "rejected". */
  status: textOf(conversion.status),
  createdAt: textOf(conversion.createdAt),
}))
