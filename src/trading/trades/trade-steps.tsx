import { Check } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { type StepState, stepState, tradeSteps } from '@/trading/trades/trade-rules'
import { tradeStatuses } from '@/trading/trading-status'

const chipLooks: Record<StepState, string> = {
  done: 'bg-success/15 text-success',
  current: 'bg-warning/15 text-warning',
  idle: 'bg-muted text-muted-foreground',
}

const dotLooks: Record<StepState, string> = { done: 'bg-success', current: 'bg-warning', idle: 'bg-muted-foreground/40' }

/** How far a trade has come: chips in a row, or dots beneath each other. */
export function TradeSteps({ status, vertical = false }: { status: string; vertical?: boolean }) {
  const { t } = useI18n()
  return (
    <ol className={vertical ? 'flex flex-col gap-3' : 'grid grid-cols-2 gap-2 sm:grid-cols-4'}>
      {tradeSteps.map((step) => {
        const state = stepState(status, step)
        // "Paid" and "confirmed" have one badge, "Processing"; what the second step waits for is the release.
        const label = t(step === 'confirmed' ? 'p2p.release' : tradeStatuses[step].label)
        const now = state === 'current' ? 'step' : undefined
        return vertical ? (
          <li
            key={step}
            aria-current={now}
            className={cn('flex items-center gap-3 text-sm', state === 'idle' && 'text-muted-foreground')}
          >
            <span className={cn('size-2.5 rounded-full', dotLooks[state])} aria-hidden />
            {label}
          </li>
        ) : (
          <li
            key={step}
            aria-current={now}
            className={cn(
              'flex min-h-8 items-center justify-center gap-1 rounded-full px-3 text-xs font-medium',
              chipLooks[state],
            )}
          >
            {state === 'done' && <Check className="size-3.5" aria-hidden />}
            {label}
          </li>
        )
      })}
    </ol>
  )
}
