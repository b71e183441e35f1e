import { ArrowRight } from 'lucide-react'
import { convertFromUsd, currencyRate, wholeCents } from '@/core/money/money'
import { readNumber } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'
import { normalizeP2PCode } from '@/trading/trading-texts'
import { useWalletMoney } from '@/wallet/use-wallet-money'

/** What an amount moves in the player's balance, which is kept in whole cents of a dollar: "≈ $8.23". Nothing for the same sum. */
export function useOwnCurrency() {
  const { money, ownBalance, brief } = useWalletMoney()
  return (amount: unknown, code: string): string | undefined => {
    const [units, rate] = [readNumber(amount), currencyRate(code, money)]
    if (units === undefined || rate === undefined) return undefined
    const moved = convertFromUsd(wholeCents(units / rate), money).amount
    const isSame = normalizeP2PCode(code) === ownBalance.currency && moved === units
    return isSame ? undefined : `≈ ${brief(moved, ownBalance.currency)}`
  }
}

interface TradedSumsProps {
  given: string
  received: string
  /** What of it moves the balance, in its currency. */
  own?: string
  isSale: boolean
  className?: string
}

/** What the player gives in a trade, and what for. */
export function TradedSums({ given, received, own, isSale, className }: TradedSumsProps) {
  const { t } = useI18n()
  return (
    <div
      className={cn('flex flex-wrap items-center justify-between gap-x-3 gap-y-1 rounded-lg bg-muted px-4 py-2', className)}
      data-testid="traded-sums"
    >
      <TradedSum label={t('p2p.youPay')} sum={given} own={isSale && own} />
      <ArrowRight className="size-4 shrink-0 text-muted-foreground rtl:-scale-x-100" aria-hidden />
      <TradedSum label={t('p2p.youReceive')} sum={received} own={!isSale && own} />
    </div>
  )
}

function TradedSum({ label, sum, own }: { label: string; sum: string; own: string | false | undefined }) {
  return (
    <span className="flex flex-col">
      <span className="text-xs text-muted-foreground">{label}</span>
      <Money className="font-semibold">{sum}</Money>
      {own && (
        <Money tone="muted" className="text-xs">
          {own}
        </Money>
      )}
    </span>
  )
}
