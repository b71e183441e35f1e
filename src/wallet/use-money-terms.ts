import { useReloadedState } from '@/core/actions/drafts'
import { type Reading, type Terms, useTerms } from '@/core/actions/use-terms'
import { depositConfigQuery } from '@/core/money/deposit-config'
import { currencyRate } from '@/core/money/money'
import { useI18n } from '@/core/translation/i18n-provider'
import type { PaymentMethod } from '@/wallet/payment-method'
import { coinSettingsQuery, paymentMethodsQuery } from '@/wallet/wallet-reads'

/** The exchange rates that the sums of an open money dialog rest on. */
export function useRateTerms(isOpen: boolean, ...currencies: (string | undefined)[]): Terms {
  const { t } = useI18n()
  const rates = { ...depositConfigQuery, enabled: isOpen }
  return useTerms(rates, (money) => currencies.map((code) => currencyRate(code, money)), t('wallet.rateChanged'))
}

/** The accounts that a deposit is paid into; somebody may be looking at one that staff have just replaced. */
export function useAccountTerms(isOpen: boolean, chosen: string | undefined, isMeant: (method: PaymentMethod) => boolean): Terms {
  const { t } = useI18n()
  const methods = { ...paymentMethodsQuery, enabled: isOpen }
  // The phone may have reloaded the page since the player paid.
  const held = useReloadedState<Reading<PaymentMethod[]>>('accounts to pay into', { key: '', data: undefined, isFinal: false })
  return useTerms(
    methods,
    (all) => all?.filter(isMeant).map(({ name, instructions }) => [name, instructions]),
    t('wallet.accountChanged'),
    { isActedOn: true, of: chosen, held },
  )
}

/** What a dollar buys of the platform's coin, and whether it comes at once. */
export function useCoinTerms(isOpen: boolean): Terms {
  const { t } = useI18n()
  const settings = { ...coinSettingsQuery, enabled: isOpen }
  return useTerms(settings, (coin) => [coin?.coinsPerDollar, coin?.fee, coin?.isApprovedFirst], t('wallet.rateChanged'))
}
