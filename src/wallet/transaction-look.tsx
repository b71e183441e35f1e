import { ArrowDownToLine, ArrowUpFromLine, Check, Clock, type LucideIcon, X } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'

export interface TypeLook {
  icon: LucideIcon
  colour: string
}

export const depositLook: TypeLook = { icon: ArrowDownToLine, colour: 'text-success' }
export const withdrawalLook: TypeLook = { icon: ArrowUpFromLine, colour: 'text-destructive-text' }

export function TypeIcon({ icon: Icon, colour }: TypeLook) {
  return (
    <span className={cn('flex size-10 shrink-0 items-center justify-center rounded-lg bg-muted', colour)} aria-hidden>
      <Icon className="size-5" />
    </span>
  )
}

export const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** For the types that the catalogue has no label for. */
const arabicNames: Readonly<Record<string, string>> = {
  reward: 'جائزة',
  gift: 'هدية',
  transfer: 'حوالة',
  conversion: 'تحويل عملة',
}

export function useTypeName() {
  const { textOr, localized } = useI18n()
  return (type: string) => textOr(`wallet.type.${type}`, localized(capitalised(type), arabicNames[type] ?? capitalised(type)))
}

const done = { variant: 'success', icon: Check } as const
const refused = { variant: 'destructive', icon: X } as const

const statusLooks: Readonly<Record<string, { variant: 'secondary' | 'success' | 'destructive'; icon: LucideIcon }>> = {
  pending: { variant: 'secondary', icon: Clock },
  completed: done,
  approved: done,
  rejected: refused,
  cancelled: refused,
}

/** A status that the page has no text for shows as it came. */
export function StatusBadge({ status, texts }: { status: string; texts: Readonly<Record<string, string>> }) {
  const look = statusLooks[status]
  const text = texts[status]
  if (look === undefined || text === undefined) return <Badge variant="outline">{status}</Badge>
  return (
    <Badge variant={look.variant}>
      <look.icon aria-hidden /> {text}
    </Badge>
  )
}
