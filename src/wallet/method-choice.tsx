import { Bitcoin, CreditCard, Landmark, type LucideIcon, Smartphone } from 'lucide-react'
import { cn } from '@/kit/cn'

export const methodIcons: Readonly<Record<string, LucideIcon>> = {
  bank_transfer: Landmark,
  card: CreditCard,
  e_wallet: Smartphone,
  crypto: Bitcoin,
}

interface MethodChoiceProps {
  label: string
  /** `type` is a payment method's. */
  methods: readonly { id: string; type: string; name: string; testId?: string }[]
  chosen: string
  onChoose: (id: string) => void
  /** For names of any length: on phones each has a line of its own. */
  isWide?: boolean
}

/** Ways to pay, one to be chosen. */
export function MethodChoice({ label, methods, chosen, onChoose, isWide = false }: MethodChoiceProps) {
  return (
    <div role="group" aria-label={label} className="flex flex-col gap-2">
      <span className="text-sm font-medium">{label}</span>
      <div className={cn('grid grid-cols-2 gap-2', isWide && 'max-sm:grid-cols-1')}>
        {methods.map(({ id, type, name, testId }) => {
          const Icon = methodIcons[type] ?? CreditCard
          return (
            <button
              key={id}
              type="button"
              aria-pressed={id === chosen}
              onClick={() => onChoose(id)}
              className={cn(
                'flex min-h-11 min-w-0 items-center gap-2 rounded-md border border-input px-3 py-2 text-start text-sm font-medium',
                'transition-colors duration-150 hover:bg-muted active:bg-accent',
                !isWide && 'max-sm:flex-col max-sm:gap-1 max-sm:px-1 max-sm:text-center',
                'aria-pressed:border-primary aria-pressed:bg-primary/15 aria-pressed:text-primary-text',
              )}
              data-testid={testId}
            >
              <Icon className="size-5 shrink-0" aria-hidden />
              <span className="min-w-0 wrap-anywhere">{name}</span>
            </button>
          )
        })}
      </div>
    </div>
  )
}
