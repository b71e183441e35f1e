import { useQuery } from '@tanstack/react-query'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useTerms } from '@/core/actions/use-terms'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { useDraft } from '@/core/actions/drafts'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { freezeOptionsQuery, freezeRequestsQuery, offeredChoice } from '@/trading/settings/freeze-records'
import { useAccountTerms } from '@/wallet/use-money-terms'
import { paymentMethodsQuery } from '@/wallet/wallet-reads'

/** The list in which a request stands. */
export const freezeRequestsId = 'freeze-requests'

const emptyForm = { currencyCode: '', methodId: '', amount: '', payerName: '', paymentReference: '', requestNote: '' }

/** The freeze program with the request that is being written, which outlives its tab. */
export function useFreezeRequests(isShown: boolean) {
  const { t, localized } = useI18n()
  const options = useQuery(freezeOptionsQuery)
  const requests = useQuery(freezeRequestsQuery)
  const accounts = useQuery({ ...paymentMethodsQuery, enabled: isShown })
  const [held, setForm] = useDraft('freeze request', emptyForm)
  const { option, method } = offeredChoice(options.data ?? [], held.currencyCode, held.methodId)
  const { currencyCode = held.currencyCode } = option ?? {}
  const { methodId = held.methodId } = method ?? {}
  const isGone = currencyCode !== held.currencyCode || ![methodId, ''].includes(held.methodId)
  // A sum was meant for the choices beside it: it goes when staff take them away, or when an older release has kept it
  // without its currency.
  const form = { ...held, currencyCode, methodId, amount: isGone ? '' : held.amount }
  const change = (part: Partial<typeof emptyForm>) => setForm({ ...form, ...part })
  const clear = () => setForm({ ...emptyForm, currencyCode, methodId })
  const amount = numberIn(form.amount) ?? 0

  const benefit = useTerms(
    freezeOptionsQuery,
    (offered) => {
      const { benefitRatePercent, baseReductionPercent } = offeredChoice(offered ?? [], currencyCode, '').option ?? {}
      return [benefitRatePercent, baseReductionPercent]
    },
    t('wallet.rateChanged'),
  )
  const account = useAccountTerms(isShown, methodId, ({ id, isOpen }) => isOpen && id === methodId)

  const submission = usePaymentAction(
    async (wish: object, signal) => {
      await sendApiRequest('POST', '/api/p2p/freeze-program/requests', wish, { signal })
      clear()
    },
    {
      terms: [benefit, account],
      refreshes: [['/api/p2p/freeze-program/requests']],
      done: {
        title: t('common.success'),
        description: localized('Freeze request submitted successfully', 'تم إرسال طلب التجميد بنجاح'),
      },
      lost: t('p2p.settings.freezeUncertain'),
      onUncertain: () => {
        // Without its sum it isn't sent twice; the reference of the payment may be needed once more.
        change({ amount: '' })
        document.getElementById(freezeRequestsId)?.scrollIntoView({ block: 'center' })
      },
    },
  )

  function submit() {
    if (option === undefined || method === undefined) return
    const { payerName, paymentReference, requestNote } = form
    const notes = { payerName, paymentReference, requestNote }
    const written = Object.fromEntries(Object.entries(notes).filter(([, text]) => text !== ''))
    submission.run({ currencyCode, countryPaymentMethodId: methodId, amount, ...written })
  }

  return {
    options,
    requests,
    accounts,
    option,
    method,
    form,
    change,
    canSubmit: method !== undefined && amount > 0,
    submit,
    isSubmitting: submission.isSending,
  }
}

export type FreezeState = ReturnType<typeof useFreezeRequests>
