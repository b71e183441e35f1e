import { isRecord, numberOf, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

/** What staff decided about the platform's coin. */
export interface CoinSettings {
  isActive: boolean
  name: string
  /** Coins for one dollar; 0 where there is no usable rate. */
  coinsPerDollar: number
  /** The fee as a fraction of the coins. */
  fee: number
  /** In dollars; each screen says what holds where there is none. */
  minConversion?: number
  maxConversion?: number
  /** Staff approve each conversion before its coins come. */
  isApprovedFirst: boolean
  useInGames: boolean
  useInP2P: boolean
}

const aboveZero = (value: unknown) => {
  const number = readNumber(value)
  return number !== undefined && number > 0 ? number : undefined
}

export function readCoinSettings(value: unknown): CoinSettings {
  const settings = recordOf(value)
  return {
    isActive: settings.isActive === true,
    name: coinName(textOf(settings.currencyName)),
    coinsPerDollar: aboveZero(settings.exchangeRate) ?? 0,
    fee: aboveZero(settings.conversionCommissionRate) ?? 0,
    minConversion: aboveZero(settings.minConversionAmount),
    maxConversion: aboveZero(settings.maxConversionAmount),
    isApprovedFirst: settings.approvalMode === 'manual',
    useInGames: settings.useInGames === true,
    useInP2P: settings.useInP2P === true,
  }
}

/** The name that staff gave; the coin's short one in place of the name that it had from the start. */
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

export interface CoinWallet {
  total: number
  purchased: number
  earned: number
}

export function readCoinWallet(value: unknown): CoinWallet {
  const wallet = recordOf(value)
  return {
    total: numberOf(wallet.totalBalance),
    purchased: numberOf(wallet.purchasedBalance),
    earned: numberOf(wallet.earnedBalance),
  }
}

export interface Conversion {
  id: string
  dollars: number
  coins: number
  /** "pending", "completed" or "rejected". */
  status: string
  createdAt: string
}

export function readConversion(value: unknown): Conversion | undefined {
  const id = isRecord(value) ? readText(value.id) : undefined
  if (!isRecord(value) || id === undefined) return undefined
  return {
    id,
    dollars: numberOf(value.baseCurrencyAmount),
    coins: numberOf(value.netAmount),
    status: textOf(value.status),
    createdAt: textOf(value.createdAt),
  }
}
