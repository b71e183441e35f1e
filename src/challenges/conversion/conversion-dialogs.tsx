import { useQuery } from '@tanstack/react-query'
import { ArrowRightLeft, CircleAlert } from 'lucide-react'
import { useLocation } from 'wouter'
import { ConvertedSum, ConversionSumRow } from '@/challenges/conversion/conversion-sum-row'
import { conversionTexts } from '@/challenges/conversion/conversion-texts'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { Unread, WhileCoinsAreSold } from '@/challenges/conversion/while-coins-are-sold'
import { formatUsd } from '@/core/money/money'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Detail, DetailList } from '@/kit/detail-list'
import { DialogFooter } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { MoneyDialog } from '@/wallet/money-dialog'
import { paymentMethodsQuery } from '@/wallet/wallet-reads'

/** What `useQuickConversion` opens. */
export function ConversionDialogs({ conversion }: { conversion: QuickConversion }) {
  return (
    <>
      <QuickConversionDialog conversion={conversion} />
      <InsufficientBalanceDialog conversion={conversion} />
    </>
  )
}

function QuickConversionDialog({ conversion }: { conversion: QuickConversion }) {
  const { localized } = useI18n()
  const { dialog, close, need, isKnown, isConverting } = conversion
  const texts = conversionTexts[conversion.screen]
  return (
    <MoneyDialog
      open={dialog === 'convert'}
      onOpenChange={close}
      isSending={isConverting}
      icon={<ArrowRightLeft className="text-coin" aria-hidden />}
      title={localized(...texts.title)}
      description={
        <>
          {localized(...texts.required)}{' '}
          {isKnown ? <ProjectCurrencyAmount amount={need.coins} className="font-medium text-foreground" /> : '–'}
        </>
      }
    >
      <WhileCoinsAreSold conversion={conversion}>
        <DetailList className="rounded-lg bg-muted px-4">
          <UsdBalance balance={conversion.balance} />
          <Detail label={localized('Estimated USD needed to convert:', 'المبلغ المقترح للتحويل:')}>
            <Money>{formatUsd(need.dollars)}</Money>
          </Detail>
        </DetailList>
        <ConversionSumRow
          id="quick-conversion-amount"
          conversion={conversion}
          tooMuch={localized('Insufficient USD balance, deposit first.', 'الرصيد بالدولار غير كافٍ، قم بالإيداع أولًا.')}
          data-testid={`input-${texts.mark}popup-convert-amount`}
        />
      </WhileCoinsAreSold>
      <QuickConversionFooter conversion={conversion} />
    </MoneyDialog>
  )
}

function QuickConversionFooter({ conversion }: { conversion: QuickConversion }) {
  const { t, localized } = useI18n()
  const { isConverting } = conversion
  const texts = conversionTexts[conversion.screen]
  return (
    <DialogFooter>
      <Button variant="secondary" disabled={isConverting} onClick={conversion.close}>
        {t('common.cancel')}
      </Button>
      {conversion.isKnown && !conversion.isReading && conversion.settings?.isActive && (
        <>
          <Button variant="secondary" disabled={isConverting} onClick={conversion.askForDeposit}>
            {localized('Open Deposit Popup', 'فتح نافذة الإيداع')}
          </Button>
          <Button
            loading={isConverting}
            disabled={!conversion.canConvert}
            onClick={conversion.convert}
            data-testid={`button-${texts.mark}popup-quick-convert`}
          >
            {isConverting ? t('common.loading') : localized('Convert Now', 'تحويل الآن')} <ConvertedSum conversion={conversion} />
          </Button>
        </>
      )}
    </DialogFooter>
  )
}

function InsufficientBalanceDialog({ conversion }: { conversion: QuickConversion }) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const { dialog, close, isKnown, isReading } = conversion
  const texts = conversionTexts[conversion.screen]
  const isOpen = dialog === 'insufficient'
  const { data: methods, isError } = useQuery({ ...paymentMethodsQuery, enabled: isOpen })
  const canTrade = methods?.some((method) => method.isOpen) ?? isError
  const isOffered = isKnown && !isReading
  const deposit = conversion.deposit.toFixed(2)
  const leaveFor = (address: string) => {
    close()
    navigate(address)
  }
  return (
    <MoneyDialog
      open={isOpen}
      onOpenChange={close}
      isSending={false}
      icon={<CircleAlert className="text-warning" aria-hidden />}
      title={localized('Insufficient Balance', 'الرصيد غير كافٍ')}
      description={localized(...texts.insufficient)}
    >
      {isOffered ? (
        <DetailList className="rounded-lg bg-muted px-4">
          <UsdBalance balance={conversion.balance} />
          <Detail label={localized('Suggested minimum deposit:', 'الحد الأدنى المقترح للإيداع:')}>
            <Money>{formatUsd(deposit)}</Money>
          </Detail>
        </DetailList>
      ) : (
        <Unread conversion={conversion} />
      )}
      <div className="flex flex-col gap-2">
        {isOffered && (
          <div className="grid grid-cols-2 gap-2">
            <Button
              variant="secondary"
              disabled={!canTrade}
              onClick={() => leaveFor('/p2p')}
              data-testid={`button-${texts.mark}open-p2p-market`}
            >
              {t('nav.p2p')}
            </Button>
            <Button
              onClick={() => leaveFor(`/wallet?modal=deposit&amount=${deposit}`)}
              data-testid={`button-${texts.mark}open-wallet-deposit`}
            >
              {localized('Open Deposit Card', 'فتح كارت الإيداع')}
            </Button>
          </div>
        )}
        <Button variant="secondary" onClick={conversion.close}>
          {t('common.cancel')}
        </Button>
      </div>
    </MoneyDialog>
  )
}

function UsdBalance({ balance }: Pick<QuickConversion, 'balance'>) {
  const { localized } = useI18n()
  return (
    <Detail label={localized('Current USD balance:', 'الرصيد الحالي بالدولار:')}>
      <Money>{formatUsd(balance)}</Money>
    </Detail>
  )
}
