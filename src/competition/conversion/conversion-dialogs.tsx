import { ArrowLeftRight } from 'lucide-react'
import { useLocation } from 'wouter'
import { conversionTexts } from '@/competition/conversion/conversion-texts'
import type { QuickConversion } from '@/competition/conversion/use-quick-conversion'
import { formatUsd, typedSum } from '@/core/money/money'
import { AmountField } from '@/core/money/amount-field'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Detail, DetailList } from '@/kit/detail-list'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'

/** What a screen mounts once: the quick conversion, and the way to a deposit. */
export function ConversionDialogs({ conversion }: { conversion: QuickConversion }) {
  return (
    <>
      <QuickConversionDialog conversion={conversion} />
      <InsufficientBalanceDialog conversion={conversion} />
    </>
  )
}

export function QuickConversionDialog({ conversion }: { conversion: QuickConversion }) {
  const { t, localized } = useI18n()
  const { screen, need, balance, limits, amount, setAmount, isConverting, dialog, showDialog } = conversion
  const { title, required, mark } = conversionTexts[screen]
  const close = () => showDialog(null)
  const isTooMuch = (typedSum(amount) ?? 0) > balance
  return (
    <Dialog open={dialog === 'conversion'} onOpenChange={(open) => open || close()} dismissible={!isConverting}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle className="flex items-center gap-2">
            <ArrowLeftRight className="size-5 shrink-0 text-coin" aria-hidden />
            {localized(...title)}
          </DialogTitle>
          <DialogDescription className="flex flex-wrap items-center gap-x-1">
            {localized(...required)} <ProjectCurrencyAmount amount={need.coins} className="font-semibold text-foreground" />
          </DialogDescription>
        </DialogHeader>
        <DetailList className="rounded-lg border px-4">
          <Detail label={localized('Current USD balance:', 'الرصيد الحالي بالدولار:')}>
            <Money>{formatUsd(balance)}</Money>
          </Detail>
          <Detail label={localized('Estimated USD needed to convert:', 'المبلغ المقترح للتحويل:')}>
            <Money>{formatUsd(need.dollars)}</Money>
          </Detail>
        </DetailList>
        <FormRow
          label={localized('Conversion Amount (USD)', 'مبلغ التحويل (USD)')}
          htmlFor="quick-conversion-amount"
          error={isTooMuch && localized('Insufficient USD balance, deposit first.', 'الرصيد بالدولار غير كافٍ، قم بالإيداع أولًا.')}
        >
          <div className="flex items-center gap-2">
            <AmountField
              id="quick-conversion-amount"
              value={amount}
              onValueChange={setAmount}
              currency="USD"
              className="flex-1"
              data-testid={`input-${mark}popup-convert-amount`}
            />
            <Button variant="secondary" onClick={() => setAmount(String(Math.max(limits.least, need.dollars)))}>
              {localized('Suggest', 'اقتراح')}
            </Button>
          </div>
        </FormRow>
        <DialogFooter className="sm:flex-wrap">
          <Button variant="ghost" disabled={isConverting} onClick={close}>
            {t('common.cancel')}
          </Button>
          <Button variant="secondary" disabled={isConverting} onClick={() => showDialog('insufficient')}>
            {localized('Open Deposit Popup', 'فتح نافذة الإيداع')}
          </Button>
          <Button
            loading={isConverting}
            disabled={!conversion.canConvert}
            onClick={conversion.convert}
            data-testid={`button-${mark}popup-quick-convert`}
          >
            {isConverting ? t('common.loading') : localized('Convert Now', 'تحويل الآن')}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  )
}

export function InsufficientBalanceDialog({ conversion }: { conversion: QuickConversion }) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const { screen, need, balance, canTrade, dialog, showDialog } = conversion
  const { insufficient, mark } = conversionTexts[screen]
  const deposit = Math.max(1, need.dollars)
  const leaveFor = (address: string) => {
    showDialog(null)
    navigate(address)
  }
  return (
    <Dialog open={dialog === 'insufficient'} onOpenChange={(open) => open || showDialog(null)}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle>{localized('Insufficient Balance', 'الرصيد غير كافٍ')}</DialogTitle>
          <DialogDescription>{localized(...insufficient)}</DialogDescription>
        </DialogHeader>
        <DetailList className="rounded-lg border px-4">
          <Detail label={localized('Current USD balance:', 'الرصيد الحالي بالدولار:')}>
            <Money>{formatUsd(balance)}</Money>
          </Detail>
          <Detail label={localized('Suggested minimum deposit:', 'الحد الأدنى المقترح للإيداع:')}>
            <Money>{formatUsd(deposit)}</Money>
          </Detail>
        </DetailList>
        <div className="grid gap-2 sm:grid-cols-2">
          <Button
            variant="secondary"
            disabled={!canTrade}
            onClick={() => leaveFor('/p2p')}
            className="max-sm:order-2"
            data-testid={`button-${mark}open-p2p-market`}
          >
            {t('nav.p2p')}
          </Button>
          <Button
            onClick={() => leaveFor(`/wallet?modal=deposit&amount=${deposit.toFixed(2)}`)}
            data-testid={`button-${mark}open-wallet-deposit`}
          >
            {localized('Open Deposit Card', 'فتح كارت الإيداع')}
          </Button>
          <Button variant="ghost" onClick={() => showDialog(null)} className="order-3 sm:col-span-2">
            {t('common.cancel')}
          </Button>
        </div>
      </DialogContent>
    </Dialog>
  )
}
