import { ArrowRight } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'

interface TradedSumsProps {
  given: string
  received: string
  className?: string
}

/** What the player gives in a trade, and what for. */
export function TradedSums({ given, received, className }: TradedSumsProps) {
  const { t } = useI18n()
  return (
    <div
      className={cn('flex flex-wrap items-center justify-between gap-x-3 gap-y-1 rounded-lg bg-muted px-4 py-2', className)}
      data-testid="traded-sums"
    >
      <TradedSum label={t('p2p.youPay')} sum={given} />
      <ArrowRight className="size-4 shrink-0 text-muted-foreground rtl:-scale-x-100" aria-hidden />
      <TradedSum label={t('p2p.youReceive')} sum={received} />
    </div>
  )
}

function TradedSum({ label, sum }: { label: string; sum: string }) {
  return (
    <span className="flex flex-col">
      <span className="text-xs text-muted-foreground">{label}</span>
      <Money className="font-semibold">{sum}</Money>
    </span>
  )
}
