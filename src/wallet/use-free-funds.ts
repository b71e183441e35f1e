import { useQuery } from '@tanstack/react-query'
import { convertFromUsd, currencyRate, type DepositConfig, roundedUp, wholeCents } from '@/core/money/money'
import { useI18n } from '@/core/translation/i18n-provider'
import type { TradingBalance } from '@/wallet/trading-balance'
import { useWalletMoney } from '@/wallet/use-wallet-money'
import { walletMoment } from '@/wallet/wallet-dates'
import { tradingBalancesQuery } from '@/wallet/wallet-reads'

/** What was bought in trades and isn't released yet. A currency without a known rate counts nothing: the server judges. */
function frozenDollars(balances: readonly TradingBalance[], money: DepositConfig): number {
  const unitsForOne = (currency: string) => currencyRate(currency, money) ?? (currency === 'USD' ? 1 : Infinity)
  const inDollars = ({ currency, frozen }: TradingBalance) => frozen / unitsForOne(currency)
  return wholeCents(balances.reduce((sum, balance) => sum + roundedUp(inDollars(balance)), 0))
}

/** What of the balance may be withdrawn or sold. Stakes and coins can be paid with all of it. */
export function useFreeFunds() {
  const { t, language } = useI18n()
  const { money, balance, fromDollars } = useWalletMoney()
  const balances = useQuery(tradingBalancesQuery).data ?? []
  // Frozen money can be staked: the balance may have fallen below it.
  const frozen = Math.min(balance ?? Infinity, frozenDollars(balances, money))
  const free = balance === undefined ? undefined : wholeCents(balance - frozen)
  const available = convertFromUsd(free, money)
  const [nextRelease] = balances.flatMap(({ nextReleaseAt }) => nextReleaseAt ?? []).toSorted()
  return {
    /** In dollars; absent like the balance. */
    free,
    /** In the balance currency. */
    available: { ...available, amount: free === undefined ? undefined : available.amount },
    frozen: convertFromUsd(frozen, money),
    nextRelease,
    frozenNote:
      frozen > 0 && t('wallet.frozenUntil', { amount: fromDollars(frozen), date: walletMoment(nextRelease, language) }),
  }
}
