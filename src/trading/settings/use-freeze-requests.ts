import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useTerms } from '@/core/api/use-terms'
import { usePaymentAction } from '@/core/money/use-payment-action'
import { forgetDraft, useDraft } from '@/core/session/drafts'
import { numberIn } from '@/core/shared/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { freezeOptionsQuery, freezeRequestsQuery, offeredChoice } from '@/trading/settings/freeze-records'

/** The list in which a request stands. */
export const freezeRequestsId = 'freeze-requests'

const emptyTexts = { amount: '', payerName: '', paymentReference: '', requestNote: '' }

/** The freeze program with the request that is being written, which outlives its tab. */
export function useFreezeRequests() {
  const { t, localized } = useI18n()
  const options = useQuery(freezeOptionsQuery)
  const requests = useQuery(freezeRequestsQuery)
  const [chosen, setChosen] = useState({ currencyCode: '', methodId: '' })
  const [texts, setTexts] = useDraft('freeze request', emptyTexts)
  const { option, method } = offeredChoice(options.data ?? [], chosen.currencyCode, chosen.methodId)
  const current = { currencyCode: option?.currencyCode ?? '', methodId: method?.methodId ?? '' }
  // What the form shows stays chosen when a later read brings the options in another order.
  if (option && (current.currencyCode !== chosen.currencyCode || current.methodId !== chosen.methodId)) setChosen(current)
  const amount = numberIn(texts.amount) ?? 0

  const benefit = useTerms(
    freezeOptionsQuery,
    (offered) => {
      const { benefitRatePercent, baseReductionPercent } = offeredChoice(offered ?? [], current.currencyCode, '').option ?? {}
      return [benefitRatePercent, baseReductionPercent]
    },
    t('wallet.rateChanged'),
  )

  const submission = usePaymentAction(
    async (wish: object, signal) => {
      await sendApiRequest('POST', '/api/p2p/freeze-program/requests', wish, { signal })
      forgetDraft('freeze request')
    },
    {
      terms: [benefit],
      refreshes: [['/api/p2p/freeze-program/requests']],
      done: {
        title: t('common.success'),
        description: localized('Freeze request submitted successfully', 'تم إرسال طلب التجميد بنجاح'),
      },
      lost: t('p2p.settings.freezeUncertain'),
      onUncertain: () => {
        forgetDraft('freeze request')
        document.getElementById(freezeRequestsId)?.scrollIntoView({ block: 'center' })
      },
    },
  )

  function submit() {
    if (option === undefined || method === undefined) return
    const { amount: _, ...notes } = texts
    const written = Object.fromEntries(Object.entries(notes).filter(([, text]) => text !== ''))
    submission.run({ currencyCode: option.currencyCode, countryPaymentMethodId: method.methodId, amount, ...written })
  }

  return {
    options,
    requests,
    option,
    method,
    texts,
    change: (part: Partial<typeof emptyTexts>) => setTexts((held) => ({ ...held, ...part })),
    chooseCurrency: (currencyCode: string) => setChosen({ currencyCode, methodId: '' }),
    chooseMethod: (methodId: string) => setChosen({ ...current, methodId }),
    canSubmit: method !== undefined && amount > 0,
    submit,
    isSubmitting: submission.isBusy,
  }
}

export type FreezeState = ReturnType<typeof useFreezeRequests>
