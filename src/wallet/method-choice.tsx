import { Bitcoin, CreditCard, Landmark, type LucideIcon, Smartphone } from 'lucide-react'
import type { ReactNode } from 'react'
import { Choice } from '@/kit/choice'

const methodIcons: Readonly<Record<string, LucideIcon>> = {
  bank_transfer: Landmark,
  card: CreditCard,
  e_wallet: Smartphone,
  crypto: Bitcoin,
}

interface MethodChoiceProps {
  label: string
  /** `type` is a payment method's. */
  methods: readonly { id: string; type: string; name: string; disabled?: boolean; testId?: string }[]
  chosen: string
  onChoose: (id: string) => void
  error?: ReactNode
  /** For names of any length: on phones each has a line of its own. */
  isWide?: boolean
}

/** Ways to pay, one to be chosen. */
export function MethodChoice({ methods, isWide = false, ...choice }: MethodChoiceProps) {
  return (
    <Choice
      {...choice}
      columns={isWide ? 'sm:grid-cols-2' : 'grid-cols-2'}
      isStacked={!isWide}
      options={methods.map(({ id, type, name, disabled, testId }) => ({
        value: id,
        label: name,
        icon: methodIcons[type] ?? CreditCard,
        disabled,
        testId,
      }))}
    />
  )
}
