/*
 * Lets the player type a sum in their own currency, previews the coins it brings and sends the
 * conversion in dollars. Each keystroke leads from the typed text to `sum`, then to `trouble`, the
 * first reason against it, and to `dollars`, which is what the request carries. The preview, the
 * error and the confirm button all follow from these three, so they can't disagree about whether
 * the sum is acceptable. Once a conversion is done the dialog closes, and the wording depends on
 * whether approval is still pending.
 */
import { Coins } from 'lucide-react'
import { convertFromUsd, convertToUsd, currencyRate, dollarsToSend, formatUsd, wholeCents } from '@/core/money/money'
import { ProjectCurrencyAmount, ProjectCurrencySymbol } from '@/core/money/project-currency'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { CoinRate } from '@/wallet/coin-card'
import { type CoinSettings, coinsForDollars } from '@/wallet/conversion'
import { BalanceAfterwards, MoneyDialog, MoneyDialogFooter, type WalletDialogProps } from '@/wallet/money-dialog'
import { conversionRefreshes, requestConversion } from '@/wallet/payment-requests'
import { SumFormRow } from '@/wallet/sum-form-row'
import { useCoinTerms, useRateTerms } from '@/wallet/use-money-terms'
import { useSumField } from '@/wallet/use-sum-field'
import { useWalletMoney } from '@/wallet/use-wallet-money'

/** Changes a part of the balance into the platform's coin. */
export function ConversionDialog({
  coin,
  open,
  onOpenChange,
  onUncertain,
  linkedDollars,
}: WalletDialogProps & { coin: CoinSettings }) {
  const { t, localized } = useI18n()
  // `balance` counts in dollars, ownBalance.amount in the player's currency. The typed sum is
  // compared with the second, the dollars to send with the first.
  const { money, balance, ownBalance, written, fromDollars, brief } = useWalletMoney()
  const { currency } = ownBalance
  // The same fallback as on the coin card, so both show one rate: an unknown rate counts as 1.
  const rate = currencyRate(currency, money) ?? 1
  const amount = useSumField('converted sum', { currency, rate, dollars: linkedDollars })

  // The footer calls run with `dollars`, not with the typed text, so the request never depends on
  // the player's currency.
  const conversion = usePaymentAction(requestConversion, {
    terms: [useCoinTerms(open), useRateTerms(open, currency)],
    // A pending conversion has only been submitted, so the text must not say that the coins are
    // there.
    done: ({ isPending }) => ({
      title: t('common.success'),
      description: isPending
        ? localized('Conversion submitted for approval', 'أُرسل طلب التحويل للموافقة')
        : localized('Converted to project currency successfully!', 'تم التحويل إلى عملة المشروع بنجاح!'),
    }),
    refreshes: conversionRefreshes,
    onUncertain,
    then: () => onOpenChange(false),
    clear: () => amount.type(''),
  })

  // The coin's limits are set in dollars. At 50 EGP to the dollar a minimum of 1 becomes 50, which
  // can be compared with what was typed and shown in the hint.
  const least = convertFromUsd(coin.minConversion, money).amount
  const most = convertFromUsd(coin.maxConversion, money).amount
  // Nothing typed, unreadable text and 0 all become undefined: no error appears, the preview stays
  // away and the button isn't complete.
  const sum = amount.sum !== undefined && amount.sum > 0 ? amount.sum : undefined
  // troubleWith is hoisted, but it reads `least` and `most`, so this call has to stay below those
  // two constants or it would throw.
  const trouble = sum === undefined ? null : troubleWith(sum)
  // These bounds are in dollars, unlike `least` and `most` above. The upper one is the smaller of
  // balance and maximum: with a balance of 30 and a maximum of 100 it is 30. Whatever is unknown
  // counts as Infinity and so doesn't bind.
  const dollars = dollarsToSend(amount.text, money, {
    least: coin.minConversion,
    most: Math.min(balance ?? Infinity, coin.maxConversion ?? Infinity),
  })
  // What is sent stays within the limits; a sum outside them is shown as it was typed.
  const coins = coinsForDollars(trouble === null ? Number(dollars) : convertToUsd(amount.text, money), coin)
  // As text with one decimal, 0.025 becoming "2.5"; the places that show it are left out when the
  // coin has no fee.
  const fee = (coin.fee * 100).toFixed(1)

  // Gives only the first reason, so the order matters. With a balance of 5 and a minimum of 10, a
  // sum of 7 breaks both rules, and the player hears about the balance.
  function troubleWith(sum: number): string | null {
    // Comes first because no other sum would help: at 0 coins to the dollar every conversion would
    // bring nothing.
    if (coin.coinsPerDollar === 0) return t('wallet.coinsUnavailable')
    // A balance that isn't known yet stops nobody here.
    if (sum > (ownBalance.amount ?? Infinity)) return t('wallet.aboveBalance')
    if (sum < least) return t('wallet.belowMinimum')
    // Only a maximum above 0 is a limit, and the hint under the field names it on the same
    // condition.
    if (most > 0 && sum > most) return t('wallet.aboveMaximum')
    return null
  }

  // A sum with trouble still gets its preview of coins, but neither the dollars to be sent nor the
  // balance afterwards, since `dollars` is held within the limits and would not match what was
  // typed. The same trouble keeps isComplete false.
  return (
    <MoneyDialog
      open={open}
      onOpenChange={onOpenChange}
      isSending={conversion.isSending}
      icon={<Coins className="text-coin" aria-hidden />}
      title={
        <>
          {localized('Convert to', 'التحويل إلى')} <bdi>{coin.name}</bdi>
        </>
      }
      description={
        <>
          <span className="block">
            {localized(`Convert your ${currency} balance to`, `حوّل رصيدك بعملة ${currency} إلى`)} <ProjectCurrencySymbol />.
          </span>
          <span className="block">
            {localized('Rate', 'السعر')}: <CoinRate currency={currency} rate={rate} coin={coin} />
            {coin.fee > 0 && ` (${localized('Fee', 'الرسوم')}: ${fee}%)`}
          </span>
        </>
      }
    >
      <p className="rounded-lg bg-muted px-4 py-3 text-sm">
        {t('wallet.availableBalance')}: <Money className="font-semibold">{written(ownBalance.amount)}</Money>
      </p>
      <SumFormRow
        id="conversion-amount"
        label={`${t('common.amount')} (${currency})`}
        value={amount.text}
        onValueChange={amount.type}
        currency={currency}
        // A placeholder holds no elements: marks keep "$1.00 USD" together and after the Arabic words.
        placeholder={localized(`Min: ${written(least)}`, `\u2067الحد الأدنى: \u2066${written(least)}\u2069\u2069`)}
        error={trouble}
        hint={
          <>
            {localized('Min', 'الحد الأدنى')}: <Money>{written(least)}</Money>
            {most > 0 && (
              <>
                {' | '}
                {localized('Max', 'الحد الأقصى')}: <Money>{written(most)}</Money>
              </>
            )}
          </>
        }
        data-testid="input-convert-amount"
      />
      {sum !== undefined && (
        <DetailList className="rounded-lg border px-4" data-testid="conversion-preview">
          <Detail label={`${localized('You pay', 'تدفع')}:`}>
            <span className="flex flex-col items-end">
              <Money>{written(sum)}</Money>
              {currency !== 'USD' && trouble === null && (
                <Money tone="muted" className="text-xs font-normal">
                  {formatUsd(dollars)} USD
                </Money>
              )}
            </span>
          </Detail>
          <Detail label={`${localized('Gross amount', 'الإجمالي')}:`}>
            <ProjectCurrencyAmount amount={coins.gross} />
          </Detail>
          {coin.fee > 0 && (
            <Detail label={`${localized('Fee', 'الرسوم')} (${fee}%):`}>
              <span dir="ltr" className="flex items-center">
                -<ProjectCurrencyAmount amount={coins.fee} />
              </span>
            </Detail>
          )}
          <Detail label={`${localized('You receive', 'تستلم')}:`} className="text-base">
            <ProjectCurrencyAmount amount={wholeCents(coins.net)} className="font-semibold text-primary-text" />
          </Detail>
          {trouble === null && balance !== undefined && (
            <BalanceAfterwards>{fromDollars(balance - Number(dollars))}</BalanceAfterwards>
          )}
        </DetailList>
      )}
      <Notice tone="warning">
        {t('wallet.coinsStay')} {coin.isApprovedFirst && t('wallet.coinsAfterApproval')}
      </Notice>
      <MoneyDialogFooter
        isSending={conversion.isSending}
        isComplete={sum !== undefined && trouble === null}
        onCancel={() => onOpenChange(false)}
        onConfirm={() => conversion.run(dollars)}
        sum={brief(sum, currency)}
        testId="button-confirm-convert"
      >
        <span>
          {localized('Convert to', 'التحويل إلى')} <ProjectCurrencySymbol />
        </span>
      </MoneyDialogFooter>
    </MoneyDialog>
  )
}
