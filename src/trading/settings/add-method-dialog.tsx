import { Save } from 'lucide-react'
import { AccountFormRow } from '@/core/parts/account-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Select } from '@/kit/select'
import { methodTypes } from '@/trading/method-look'
import { OptionName } from '@/trading/offers/offer-parts'
import type { OwnMethodsState } from '@/trading/settings/use-own-methods'

export function AddMethodDialog({ methods }: { methods: OwnMethodsState }) {
  const { t, localized } = useI18n()
  const { form, change, method, catalogue } = methods

  function optionText(name: string, type: string): string {
    const known = methodTypes.get(type)
    return known ? `${name} (${localized(known.label, known.labelAr)})` : name
  }

  return (
    <Dialog open={methods.isOpen} onOpenChange={methods.setOpen} dismissible={!methods.isAdding}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle>{t('p2p.settings.addPaymentMethod')}</DialogTitle>
          <DialogDescription>{t('p2p.settings.addPaymentDesc')}</DialogDescription>
        </DialogHeader>
        {catalogue.isError && !catalogue.data && (
          <QueryErrorState compact error={catalogue.error} onRetry={() => void catalogue.refetch()} />
        )}
        <FormRow label={t('p2p.country')} htmlFor="payment-country">
          <Select
            id="payment-country"
            value={methods.country}
            onValueChange={methods.setCountry}
            options={methods.countries.map((code) => ({ value: code, label: code }))}
            triggerTestId="select-payment-country"
          />
        </FormRow>
        <FormRow label={t('p2p.paymentMethod')} htmlFor="payment-catalog-method">
          <Select
            id="payment-catalog-method"
            value={form.countryPaymentMethodId}
            onValueChange={methods.choose}
            placeholder={t('p2p.paymentMethod')}
            options={methods.offered.map(({ id, name, type }) => ({ value: id, label: <OptionName>{optionText(name, type)}</OptionName> }))}
            triggerTestId="select-payment-catalog-method"
          />
        </FormRow>
        <TextFormRow
          id="payment-display-label"
          label={t('p2p.settings.paymentName')}
          placeholder={t('p2p.settings.paymentNamePlaceholder')}
          value={form.displayLabel}
          onValueChange={(displayLabel) => change({ displayLabel })}
          data-testid="input-payment-display-label"
        />
        {method?.type === 'bank_transfer' && (
          <TextFormRow
            id="payment-bank-name"
            label={t('p2p.settings.bankName')}
            placeholder={t('p2p.settings.bankNamePlaceholder')}
            value={form.bankName}
            onValueChange={(bankName) => change({ bankName })}
            data-testid="input-bank-name"
          />
        )}
        {method ? (
          <p className="rounded-md bg-muted px-3 py-2 text-sm">
            {t('p2p.limit')}: <Money>${method.minAmount ?? '0'}</Money>
            {method.maxAmount !== undefined && (
              <>
                {' - '}
                <Money>${method.maxAmount}</Money>
              </>
            )}
          </p>
        ) : (
          <p className="rounded-md border border-dashed px-3 py-2 text-sm text-muted-foreground">
            {localized('Select a payment method first.', 'اختر طريقة الدفع أولًا.')}
          </p>
        )}
        <AccountFormRow
          id="payment-account-number"
          label={t('p2p.settings.accountNumber')}
          placeholder={t('p2p.settings.accountNumberPlaceholder')}
          value={form.accountNumber}
          onValueChange={(accountNumber) => change({ accountNumber })}
          data-testid="input-account-number"
        />
        <TextFormRow
          id="payment-holder-name"
          label={t('p2p.settings.holderName')}
          placeholder={t('p2p.settings.holderNamePlaceholder')}
          value={form.holderName}
          onValueChange={(holderName) => change({ holderName })}
          data-testid="input-holder-name"
        />
        <DialogFooter>
          <Button variant="outline" disabled={methods.isAdding} onClick={methods.startOver}>
            {t('common.cancel')}
          </Button>
          <Button loading={methods.isAdding} disabled={method === undefined || form.accountNumber.trim() === ''} onClick={methods.add}>
            <Save aria-hidden />
            {t('common.save')}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  )
}
