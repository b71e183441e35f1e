import { useState } from 'react'
import { AmountField } from '@/core/money/amount-field'
import { convertFromUsd, currencyRate, wholeCents } from '@/core/money/money'
import { readNumber } from '@/core/records/read-values'
import { numberIn } from '@/core/helpers/typed-number'
import { useNumberTrouble } from '@/core/parts/use-number-reading'
import { useI18n } from '@/core/translation/i18n-provider'
import { Detail, DetailList } from '@/kit/detail-list'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { Select } from '@/kit/select'
import { WrittenText } from '@/kit/written-text'
import { isWithinLimits } from '@/trading/offers/offer-filters'
import { OfferLimits, OptionName, SideBadge, takerSide } from '@/trading/offers/offer-parts'
import type { P2POffer } from '@/trading/trading-records'
import { TradedSums, useOwnCurrency } from '@/trading/traded-sums'
import { normalizeP2PCode, useTradingTexts } from '@/trading/trading-texts'
import { BalanceAfterwards, MoneyDialog, MoneyDialogFooter } from '@/wallet/money-dialog'
import { useFreeFunds } from '@/wallet/use-free-funds'
import { useWalletMoney } from '@/wallet/use-wallet-money'
import { useWithdrawalPassword } from '@/wallet/withdrawal-password-field'

export interface TradeRequest {
  offerId: string
  /** As typed. */
  amount: string
  paymentMethod: string
  withdrawalPassword?: string
}

interface TradeFormProps {
  offer: P2POffer
  submitting: boolean
  onOpenChange: (open: boolean) => void
  onConfirm: (request: TradeRequest) => void
  onRefused: (trouble: string) => void
}

/** The last step before a trade: how much, how it is paid, and what the maker asks for. Open for an offer. */
export function StartTradeDialog({ offer, ...props }: Omit<TradeFormProps, 'offer'> & { offer: P2POffer | null }) {
  return offer && <TradeForm key={offer.id} offer={offer} {...props} />
}

function TradeForm({ offer, submitting, onOpenChange, onConfirm, onRefused }: TradeFormProps) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const numberTrouble = useNumberTrouble()
  const [amount, setAmount] = useState((readNumber(offer.minLimit) ? offer.minLimit : offer.amount) ?? '')
  const [method, setMethod] = useState(offer.paymentMethods[0] ?? '')
  const password = useWithdrawalPassword()
  // A sale is paid from the balance.
  const isSale = takerSide(offer) === 'sell'

  const typed = numberIn(amount) ?? 0
  const isOutside = typed > 0 && !isWithinLimits(typed, offer)
  const amountText = texts.amount(typed, offer.currency)
  const total = texts.money(wholeCents(typed * (readNumber(offer.price) ?? 0)), offer.fiatCurrency)
  const [given, received] = isSale ? [amountText, total] : [total, amountText]

  const { money, balance, ownBalance } = useWalletMoney()
  const inOwnCurrency = useOwnCurrency()
  const isBalanceCurrency = normalizeP2PCode(offer.currency) === ownBalance.currency
  const rate = currencyRate(offer.currency, money)
  // The balance pays for a sale in any currency, at the rate of the moment.
  const isFromBalance = isSale && (isBalanceCurrency || rate !== undefined)
  const dollars = wholeCents(typed / (rate ?? 1))
  const { free, available, frozen, nextRelease } = useFreeFunds()
  const isTooMuch = isFromBalance && (isBalanceCurrency ? typed > (available.amount ?? Infinity) : dollars > (free ?? Infinity))
  const frozenText = t('wallet.frozenUntil', {
    amount: texts.money(frozen.amount, frozen.currency),
    date: texts.dateTime(nextRelease),
  })
  const unreadable = amount.trim() !== '' && numberIn(amount) === undefined && numberTrouble(amount, texts.reading.decimals)
  const limitText = `${t('p2p.limit')}: ${texts.limits(offer.minLimit, offer.maxLimit, offer.currency)}`

  function confirm() {
    const trouble =
      unreadable ||
      (!(typed > 0) && t('transactions.enterAmount')) ||
      (isOutside && limitText) ||
      (method === '' && t('p2p.paymentMethod'))
    if (trouble) return onRefused(trouble)
    onConfirm({ offerId: offer.id, amount: amount.trim(), paymentMethod: method, ...(isSale && password.take()) })
  }

  return (
    <MoneyDialog
      open
      onOpenChange={onOpenChange}
      isSending={submitting}
      title={t('p2p.trade')}
      description={t('p2p.tradeInitiatedDesc')}
    >
      <div className="flex flex-col gap-1 rounded-lg bg-muted px-4 py-3 text-sm">
        <span className="flex min-w-0 items-center justify-between gap-2">
          <span dir="auto" className="truncate font-semibold">
            {offer.username}
          </span>
          <SideBadge type={takerSide(offer)} />
        </span>
        <span>
          <Money>{texts.amount(offer.amount, offer.currency)}</Money> @{' '}
          <Money>{texts.price(offer.price, offer.fiatCurrency)}</Money>
        </span>
        <span className="text-muted-foreground">
          {t('p2p.limit')}: <OfferLimits offer={offer} />
        </span>
      </div>
      <FormRow
        label={t('common.amount')}
        htmlFor="trade-amount"
        error={
          unreadable ||
          (isOutside && limitText) ||
          (isTooMuch && `${t('wallet.aboveBalance')} ${frozen.amount > 0 ? frozenText : ''}`)
        }
        hint={isSale && t('p2p.waitsInEscrow')}
      >
        <AmountField
          id="trade-amount"
          value={amount}
          onValueChange={setAmount}
          currency={offer.currency}
          reading={texts.reading}
          data-testid="input-trade-amount"
        />
      </FormRow>
      <DetailList data-testid="trade-amount-preview">
        <Detail label={t('common.amount')}>
          <Money>{amountText}</Money>
        </Detail>
        <Detail label={t('p2p.price')}>
          <Money>{texts.price(offer.price, offer.fiatCurrency)}</Money>
        </Detail>
        <Detail label={t('p2p.totalPrice')}>
          <Money className="text-base font-semibold">{total}</Money>
        </Detail>
        <Detail label={t('p2p.limit')}>
          <OfferLimits offer={offer} />
        </Detail>
      </DetailList>
      <FormRow label={t('p2p.paymentMethod')} htmlFor="trade-payment-method">
        <Select
          id="trade-payment-method"
          value={method}
          onValueChange={setMethod}
          placeholder={t('p2p.paymentMethod')}
          options={offer.paymentMethods.map((name) => ({ value: name, label: <OptionName>{name}</OptionName> }))}
          triggerTestId="select-trade-payment-method"
        />
      </FormRow>
      {offer.terms !== '' && (
        <Notice tone="warning">
          <p dir="auto">
            <WrittenText>{offer.terms}</WrittenText>
          </p>
        </Notice>
      )}
      {isSale && password.field}
      {typed > 0 && (
        <div className="flex flex-col gap-1">
          <TradedSums given={given} received={received} own={inOwnCurrency(typed, offer.currency)} isSale={isSale} />
          {isFromBalance && !isTooMuch && balance !== undefined && (
            <DetailList className="px-4">
              <BalanceAfterwards>
                {texts.traded(convertFromUsd(balance - dollars, money).amount, ownBalance.currency)}
              </BalanceAfterwards>
            </DetailList>
          )}
        </div>
      )}
      <MoneyDialogFooter
        isSending={submitting}
        isComplete={!isSale || !password.isMissing}
        onCancel={() => onOpenChange(false)}
        onConfirm={confirm}
        sum={typed > 0 && !submitting ? given : undefined}
        testId="button-confirm-create-trade"
      >
        {submitting ? t('common.loading') : t('common.confirm')}
      </MoneyDialogFooter>
    </MoneyDialog>
  )
}
