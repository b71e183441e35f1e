import { useQuery } from '@tanstack/react-query'
import { depositConfigQuery } from '@/core/money/deposit-config'
import { briefAmount, convertFromUsd, type DepositConfig, formatCurrencyAmount, formatMoney } from '@/core/money/money'
import { readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'

/** The player's dollars, and the currency in which they are shown. */
export function useWalletMoney() {
  const { user } = useAuth()
  const { data: config } = useQuery(depositConfigQuery)
  const money: DepositConfig = { ...config, balanceCurrency: config?.balanceCurrency ?? user?.balanceCurrency }
  const balance = readNumber(user?.balance)
  const own = convertFromUsd(balance, money)
  return {
    user,
    money,
    /** Whether exchange rates are known: without them the balance is shown in dollars. */
    hasRates: config?.usdRateByCurrency !== undefined,
    /** In dollars; absent while it isn't known: then the server alone can tell whether it is enough. */
    balance,
    /** The balance in the player's own currency, with its code and sign. */
    ownBalance: { ...own, amount: balance === undefined ? undefined : own.amount },
    /** A sum in the player's own currency: "$40.00 USD". */
    written: (sum: number | undefined) =>
      sum === undefined ? '–' : formatCurrencyAmount(sum, own.currency, money.currencySymbolByCode),
    /** A sum for a confirming button: "$40". Nothing until there is one. */
    brief: (sum: number | undefined, code: string) =>
      sum === undefined ? undefined : briefAmount(sum, code, money.currencySymbolByCode),
    /** Dollars, written in the player's own currency; "–" while they aren't known. */
    fromDollars: (dollars: unknown) => {
      const amount = readNumber(dollars)
      return amount === undefined ? '–' : formatMoney(amount, money)
    },
  }
}
