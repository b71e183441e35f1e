import { cn } from '@/kit/cn'

/** The coin's icon, as high as the text beside it. */
export function ProjectCurrencySymbol({ className }: { className?: string }) {
  return (
    <img
      src="/icons/qdc-currency-icon.png"
      alt="QDC"
      draggable={false}
      className={cn('inline-block size-[max(1em,14px)] shrink-0 rounded-[3px] align-[-0.125em]', className)}
    />
  )
}

interface ProjectCurrencyAmountProps {
  amount: number | string | null | undefined
  className?: string
  symbolClassName?: string
  amountClassName?: string
  fractionDigits?: number
}

/** An amount in the platform's coin. */
export function ProjectCurrencyAmount(props: ProjectCurrencyAmountProps) {
  const { amount, className, symbolClassName, amountClassName, fractionDigits = 2 } = props
  return (
    <span className={cn('inline-flex items-center gap-1', className)} dir="ltr">
      <ProjectCurrencySymbol className={symbolClassName} />
      <span className={cn('tabular whitespace-nowrap', amountClassName)}>{coinText(amount, fractionDigits)}</span>
    </span>
  )
}

export function coinText(amount: ProjectCurrencyAmountProps['amount'], fractionDigits: number): string {
  const value = typeof amount === 'number' ? amount : Number.parseFloat(amount ?? '')
  return (Number.isFinite(value) ? value : 0).toFixed(fractionDigits)
}
