import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { EVERYWHERE, methodCountries, methodsIn } from '@/trading/method-choices'
import { ownPaymentMethodsQuery } from '@/trading/trading-reads'
import { paymentMethodsQuery } from '@/wallet/wallet-reads'

const countrySeeds = ['EG', 'SA', 'AE', 'US', 'GB', 'EU']
const emptyForm = { countryPaymentMethodId: '', displayLabel: '', accountNumber: '', bankName: '', holderName: '' }

/** The trader's own payment methods with the form for a new one, which outlives its dialog. */
export function useOwnMethods() {
  const { t } = useI18n()
  const own = useQuery(ownPaymentMethodsQuery)
  const catalogue = useQuery(paymentMethodsQuery)
  const [isOpen, setOpen] = useState(false)
  const [country, setCountry] = useState(EVERYWHERE)
  const [form, setForm] = useState(emptyForm)
  const all = catalogue.data ?? []
  const offered = methodsIn(all, country)
  const method = offered.find(({ id }) => id === form.countryPaymentMethodId)
  const change = (part: Partial<typeof emptyForm>) => setForm((held) => ({ ...held, ...part }))

  // A method that is no longer offered takes its label with it.
  if (form.countryPaymentMethodId !== '' && method === undefined) change({ countryPaymentMethodId: '', displayLabel: '' })

  function startOver() {
    setOpen(false)
    setCountry(EVERYWHERE)
    setForm(emptyForm)
  }

  const addition = useApiAction((wish: typeof emptyForm) => sendApiRequest('POST', '/api/p2p/payment-methods', wish), {
    refreshes: [['/api/p2p/payment-methods'], ['/api/p2p/offer-eligibility']],
    done: { title: t('common.success'), description: t('p2p.settings.paymentAdded') },
    lost: t('p2p.settings.paymentUncertain'),
    onUncertain: () => setOpen(false),
    then: startOver,
  })

  return {
    own,
    catalogue,
    isOpen,
    setOpen,
    country,
    setCountry,
    countries: methodCountries(all, countrySeeds),
    offered,
    method,
    form,
    change,
    choose: (id: string) => change({ countryPaymentMethodId: id, displayLabel: offered.find((one) => one.id === id)?.name ?? '' }),
    startOver,
    add: () => addition.run(form),
    isAdding: addition.isSending,
  }
}

export type OwnMethodsState = ReturnType<typeof useOwnMethods>
