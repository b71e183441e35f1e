import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { AccountFormRow } from '@/core/parts/account-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'
import { EVERYWHERE, methodCountries, methodsIn } from '@/trading/method-choices'
import { OptionName } from '@/trading/offers/offer-parts'
import { paymentMethodsQuery } from '@/wallet/wallet-reads'

const empty = { country: EVERYWHERE, countryPaymentMethodId: '', accountNumber: '', bankName: '', holderName: '', details: '' }

/** Adds a way to be paid without leaving the offer. */
export function InlinePaymentMethodDialog({ open, onOpenChange }: { open: boolean; onOpenChange: (open: boolean) => void }) {
  const { t } = useI18n()
  const methods = useQuery(paymentMethodsQuery)
  const catalogue = methods.data ?? []
  const [form, setForm] = useState(empty)
  const change = (part: Partial<typeof empty>) => setForm({ ...form, ...part })
  const offered = methodsIn(catalogue, form.country)
  const method = offered.find(({ id }) => id === form.countryPaymentMethodId)

  function finish() {
    onOpenChange(false)
    setForm(empty)
  }

  const addition = useApiAction((body: object) => askApi('POST', '/api/p2p/payment-methods', body), {
    refreshes: [['/api/p2p/payment-methods'], ['/api/p2p/offer-eligibility']],
    done: { title: t('common.success'), description: t('p2p.settings.paymentAdded') },
    lost: t('p2p.settings.paymentUncertain'),
    onUncertain: () => onOpenChange(false),
    then: finish,
  })

  function save() {
    const { countryPaymentMethodId, accountNumber, bankName, holderName, details } = form
    const filled = Object.entries({ bankName, holderName, details }).filter(([, text]) => text !== '')
    addition.run({ countryPaymentMethodId, accountNumber, ...Object.fromEntries(filled) })
  }

  return (
    <Dialog open={open} onOpenChange={onOpenChange} dismissible={!addition.isSending}>
      <DialogContent showClose={!addition.isSending}>
        <DialogHeader>
          <DialogTitle>{t('p2p.settings.addPaymentMethod')}</DialogTitle>
          <DialogDescription>{t('p2p.settings.addPaymentDesc')}</DialogDescription>
        </DialogHeader>
        {methods.isError && <QueryErrorState compact error={methods.error} onRetry={() => void methods.refetch()} />}
        <FormRow label={t('p2p.country')} htmlFor="inline-payment-country">
          <Select
            id="inline-payment-country"
            value={form.country}
            onValueChange={(country) => {
              const isOffered = methodsIn(catalogue, country).some(({ id }) => id === form.countryPaymentMethodId)
              change({ country, ...(!isOffered && { countryPaymentMethodId: '' }) })
            }}
            options={methodCountries(catalogue).map((code) => ({ value: code, label: code }))}
            triggerTestId="select-inline-payment-country"
          />
        </FormRow>
        <FormRow label={t('p2p.paymentMethod')} htmlFor="inline-payment-method">
          <Select
            id="inline-payment-method"
            value={form.countryPaymentMethodId}
            onValueChange={(countryPaymentMethodId) => change({ countryPaymentMethodId })}
            placeholder={t('p2p.paymentMethod')}
            options={offered.map(({ id, name }) => ({ value: id, label: <OptionName>{name}</OptionName> }))}
            triggerTestId="select-inline-payment-method"
          />
        </FormRow>
        {method?.type === 'bank_transfer' && (
          <TextFormRow
            id="inline-bank-name"
            label={t('p2p.settings.bankName')}
            placeholder={t('p2p.settings.bankNamePlaceholder')}
            value={form.bankName}
            onValueChange={(bankName) => change({ bankName })}
            data-testid="input-inline-bank-name"
          />
        )}
        <AccountFormRow
          id="inline-account-number"
          label={t('p2p.settings.accountNumber')}
          placeholder={t('p2p.settings.accountNumberPlaceholder')}
          value={form.accountNumber}
          onValueChange={(accountNumber) => change({ accountNumber })}
          data-testid="input-inline-account-number"
        />
        <TextFormRow
          id="inline-holder-name"
          label={t('p2p.settings.holderName')}
          placeholder={t('p2p.settings.holderNamePlaceholder')}
          value={form.holderName}
          onValueChange={(holderName) => change({ holderName })}
          data-testid="input-inline-holder-name"
        />
        <FormRow label={t('p2p.dispute.additionalDetailsPlaceholder')} htmlFor="inline-payment-details">
          <Textarea
            dir="auto"
            id="inline-payment-details"
            rows={3}
            value={form.details}
            onChange={(event) => change({ details: event.target.value })}
            placeholder={t('p2p.dispute.additionalDetailsPlaceholder')}
            data-testid="input-inline-payment-details"
          />
        </FormRow>
        <DialogFooter>
          <Button variant="secondary" disabled={addition.isSending} onClick={finish}>
            {t('common.cancel')}
          </Button>
          <Button
            loading={addition.isSending}
            disabled={method === undefined || form.accountNumber.trim() === ''}
            onClick={save}
            data-testid="button-inline-save-payment-method"
          >
            {addition.isSending ? t('common.loading') : t('common.save')}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  )
}
