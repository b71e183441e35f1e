import { useQuery } from '@tanstack/react-query'
import { depositConfigQuery } from '@/core/money/deposit-config'
import { briefAmount, convertFromUsd, normalizeCurrencyCode } from '@/core/money/money'
import { useAuth } from '@/core/session/auth-provider'

/** Dollars in the currency of the player's balance: "≈ E£357.70". Undefined where that is dollars, and for stakes in coins. */
export function useOwnSum(currencyType: string) {
  const { user } = useAuth()
  const isShown = currencyType !== 'project' && normalizeCurrencyCode(user?.balanceCurrency) !== 'USD'
  const { data: config } = useQuery({ ...depositConfigQuery, enabled: isShown })
  return (dollars: number): string | undefined => {
    if (!isShown) return undefined
    const { amount, currency } = convertFromUsd(dollars, { ...config, balanceCurrency: user?.balanceCurrency })
    return currency === 'USD' ? undefined : `≈ ${briefAmount(amount, currency, config?.currencySymbolByCode)}`
  }
}
