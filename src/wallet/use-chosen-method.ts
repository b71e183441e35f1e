import { useReloadedState } from '@/core/actions/drafts'
import { useI18n } from '@/core/translation/i18n-provider'
import type { PaymentMethod } from '@/wallet/payment-method'

/** The method that a form goes by. One that staff switch off meanwhile is named, and another has to be chosen. */
export function useChosenMethod(name: string, offered: readonly PaymentMethod[] | undefined) {
  const { t } = useI18n()
  const [chosen, setChosen] = useReloadedState<PaymentMethod | undefined>(name, undefined)
  const method = offered?.find(({ id }) => id === chosen?.id)
  const isGone = offered !== undefined && chosen !== undefined && method === undefined
  return {
    method,
    choose: (id: string) => setChosen(offered?.find((known) => known.id === id)),
    trouble: isGone && t('wallet.methodGone', { name: chosen.name }),
  }
}
