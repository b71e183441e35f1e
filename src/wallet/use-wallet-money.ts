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
    /** Without them the balance stays in dollars, and no sum in another currency can be checked against it. */
    hasRates: config?.usdRateByCurrency !== undefined,
    /** In dollars; absent while it isn't known: then the server alone can tell whether it is enough. */
    balance,
    /** In the balance currency, like its code and sign. */
    available: { ...own, amount: balance === undefined ? undefined : own.amount },
    /** A sum in the balance currency: "$40.00 USD". */
    written: (sum: number | undefined) =>
      sum === undefined ? '–' : formatCurrencyAmount(sum, own.currency, money.currencySymbolByCode),
    /** For a confirming button; nothing until there is a sum. */
    brief: (sum: number | undefined, code: string) =>
      sum === undefined ? undefined : briefAmount(sum, code, money.currencySymbolByCode),
    /** "–" for dollars that aren't known. */
    text: (dollars: unknown) => {
      const amount = readNumber(dollars)
      return amount === undefined ? '–' : formatMoney(amount, money)
    },
  }
}
