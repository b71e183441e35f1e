import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import {
  adminMethodsQuery,
  countriesOf,
  methodBody,
  methodErrors,
  methodForm,
  methodKeys,
  methodTypes,
  newMethod,
  type PaymentMethod,
} from '@/admin/access-finance/payment-methods/method-records'
import { askOnce } from '@/admin/shared/ask-once'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SearchableSelect } from '@/core/parts/searchable-select'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'

interface MethodEditorProps {
  /** Null for a new one. */
  method: PaymentMethod | null
  onClose: () => void
}

/** One payment method. */
export function MethodEditor({ method, onClose }: MethodEditorProps) {
  const methods = useQuery(adminMethodsQuery)
  const [areErrorsShown, showErrors] = useState(false)
  const [fresh] = useState(() => newMethod(methods.data?.length ?? 0))
  const form = useRecordForm(methods, method, (record) => (record ? methodForm(record) : fresh))
  const { values, change } = form
  const errors = areErrorsShown ? methodErrors(values) : {}
  const save = useApiAction(
    async () => {
      const body = methodBody(await form.latest())
      return method === null
        ? askOnce('POST', '/api/admin/payment-methods', body)
        : askApi('PATCH', apiPath`/api/admin/payment-methods/${method.id}`, body)
    },
    {
      refreshes: methodKeys,
      done: { title: 'Success', description: method ? 'Payment method updated' : 'Payment method created' },
      then: onClose,
    },
  )
  const text = (name: 'name' | 'iconUrl' | 'processingTime' | 'minAmount' | 'maxAmount' | 'sortOrder') => ({
    value: values[name],
    error: errors[name],
    onValueChange: (typed: string) => change({ [name]: typed }),
  })
  return (
    <Form
      className="flex flex-col gap-4"
      onSubmit={() => {
        showErrors(true)
        if (Object.keys(methodErrors(values)).length === 0) save.run()
      }}
    >
      <FormRow label="Country" htmlFor="country-code" hint="Use ALL for global availability" error={errors.countryCode}>
        <SearchableSelect
          id="country-code"
          value={values.countryCode.toUpperCase() || 'ALL'}
          onValueChange={(code) => change({ countryCode: code.toUpperCase() })}
          options={countriesOf(methods.data ?? []).map((code) => ({ value: code, label: code }))}
          placeholder="Select country"
          searchPlaceholder="Type country code"
          emptyText="No country found"
          triggerTestId="select-country-code"
          searchInputTestId="input-search-country-code"
        />
      </FormRow>
      <TextFormRow
        id="method-name"
        label="Name"
        placeholder="e.g. Vodafone Cash"
        data-testid="input-method-name"
        {...text('name')}
      />
      <FormRow label="Type" htmlFor="method-type">
        <SearchableSelect
          id="method-type"
          value={values.type}
          onValueChange={(type) => change({ type })}
          options={methodTypes.map(({ value, label }) => ({ value, label }))}
          placeholder="Select type"
          searchPlaceholder="Type payment type"
          emptyText="No type found"
          triggerTestId="select-method-type"
          searchInputTestId="input-search-method-type"
        />
      </FormRow>
      <div className="grid grid-cols-2 gap-4">
        <NumberFormRow
          id="min-amount"
          label="Min Amount"
          placeholder="10"
          data-testid="input-min-amount"
          {...text('minAmount')}
        />
        <NumberFormRow
          id="max-amount"
          label="Max Amount"
          placeholder="10000"
          data-testid="input-max-amount"
          {...text('maxAmount')}
        />
      </div>
      <NumberFormRow id="sort-order" label="Sort Order" placeholder="0" data-testid="input-sort-order" {...text('sortOrder')} />
      <TextFormRow
        id="icon-url"
        label="Icon URL"
        placeholder="https://..."
        dir="ltr"
        hint="URL to the payment method icon (3D style recommended)"
        data-testid="input-icon-url"
        {...text('iconUrl')}
      />
      <TextFormRow
        id="processing-time"
        label="Processing Time"
        placeholder="e.g. Instant, 1-2 hours"
        data-testid="input-processing-time"
        {...text('processingTime')}
      />
      <FormRow label="Instructions" htmlFor="instructions">
        <Textarea
          id="instructions"
          dir="auto"
          value={values.instructions}
          onChange={({ target }) => change({ instructions: target.value })}
          placeholder="Instructions for the user..."
          data-testid="input-instructions"
        />
      </FormRow>
      <SwitchRow
        label="Active"
        description="Show this method to users"
        checked={values.isActive}
        onChange={(isActive) => change({ isActive })}
        testId="switch-is-active"
      />
      <SwitchRow
        label="Enable for withdrawals"
        description="Allow users to pick this method when creating a withdrawal request"
        checked={values.isWithdrawalEnabled}
        onChange={(isWithdrawalEnabled) => change({ isWithdrawalEnabled })}
        testId="switch-is-withdrawal-enabled"
      />
      <DialogFooter>
        <Button variant="outline" disabled={save.isSending} onClick={onClose}>
          Cancel
        </Button>
        <Button type="submit" loading={save.isSending} data-testid="button-submit-method">
          {method ? 'Update' : 'Create'}
        </Button>
      </DialogFooter>
    </Form>
  )
}
