import { useQuery } from '@tanstack/react-query'
import { currencyText } from '@/core/money/currency-text'
import { depositConfigQuery } from '@/core/money/deposit-config'
import { convertFromUsd } from '@/core/money/money'
import { useAuth } from '@/core/session/auth-provider'

/** Writes dollars in the signed-in player's balance currency, in dollars while its rate isn't known, and "–" for unknown ones. */
export function useBalanceText(locale: string) {
  const { user } = useAuth()
  const { data: config } = useQuery(depositConfigQuery)
  return (dollars: number | string | undefined) => {
    if (dollars === undefined) return '–'
    const { amount, currency } = convertFromUsd(dollars, { ...config, balanceCurrency: user?.balanceCurrency })
    return currencyText(amount, currency, locale)
  }
}
