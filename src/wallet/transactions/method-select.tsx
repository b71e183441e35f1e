import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Detail, DetailList } from '@/kit/detail-list'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Select } from '@/kit/select'
import type { PaymentMethod } from '@/wallet/payment-method'

interface MethodSelectProps {
  methods: readonly PaymentMethod[]
  value: string
  onValueChange: (id: string) => void
  testId: string
  error: ReactNode
  /** Whether it says how long the method takes. */
  showsTime?: boolean
}

/** The catalogue's ways to pay, with the limits of the chosen one. */
export function MethodSelect({ methods, value, onValueChange, error, testId, showsTime = false }: MethodSelectProps) {
  const { t, localized } = useI18n()
  const method = methods.find(({ id }) => id === value)
  const limit = (amount: string | undefined) => <Money>{amount === undefined ? '–' : `$${amount}`}</Money>
  return (
    <>
      <FormRow label={t('transactions.selectMethod')} htmlFor={testId} error={error}>
        <Select
          id={testId}
          value={value}
          onValueChange={onValueChange}
          placeholder={t('transactions.chooseMethod')}
          options={methods.map(({ id, name, type }) => ({
            value: id,
            label: (
              <span className="flex min-w-0 items-center justify-between gap-2">
                <bdi className="min-w-0 truncate">{name}</bdi>
                <Badge variant="outline">{type}</Badge>
              </span>
            ),
          }))}
          triggerTestId={testId}
        />
      </FormRow>
      {method && (
        <DetailList className="rounded-lg bg-muted px-4">
          <Detail label={t('transactions.minAmount')}>{limit(method.minAmount)}</Detail>
          <Detail label={t('transactions.maxAmount')}>{limit(method.maxAmount)}</Detail>
          {showsTime && (
            <Detail label={t('transactions.processingTime')}>
              <bdi>{method.processingTime || localized('Varies', 'تختلف')}</bdi>
            </Detail>
          )}
        </DetailList>
      )}
    </>
  )
}
