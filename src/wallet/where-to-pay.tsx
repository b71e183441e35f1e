import { formatCurrencyAmount } from '@/core/money/money'
import { useI18n } from '@/core/translation/i18n-provider'
import { Money } from '@/kit/money'
import { limitsIn } from '@/wallet/deposit-rules'
import type { PaymentMethod } from '@/wallet/payment-method'

interface WhereToPayProps {
  methods: readonly PaymentMethod[]
  /** What is paid in. */
  currency: string
  /** Its units for one dollar. */
  rate: number
  symbols?: Record<string, string>
}

/** The platform's accounts for a kind of payment, one of which the player pays to before the request. */
export function WhereToPay({ methods, currency, rate, symbols }: WhereToPayProps) {
  const { t } = useI18n()
  const written = (sum: number | undefined) =>
    sum === undefined ? '–' : formatCurrencyAmount(sum, currency, symbols, { withCode: false })
  return (
    <ul className="flex flex-col divide-y rounded-lg bg-muted px-4 text-sm" data-testid="deposit-instructions">
      {methods.map((method) => {
        const { least, most } = limitsIn(rate, method)
        return (
          <li key={method.id} className="flex flex-col gap-1 py-3">
            <bdi className="font-medium">{method.name}</bdi>
            {method.instructions ? (
              <p dir="auto" className="whitespace-pre-line wrap-anywhere">
                {method.instructions}
              </p>
            ) : (
              <p>{t('wallet.askWhereToPay')}</p>
            )}
            <p className="text-xs text-muted-foreground">
              {t('deposit.minMax')}:{' '}
              <Money>
                {written(least)} – {written(most)}
              </Money>
              {method.processingTime && (
                <span className="block">
                  {t('transactions.processingTime')}: <bdi>{method.processingTime}</bdi>
                </span>
              )}
            </p>
          </li>
        )
      })}
    </ul>
  )
}
