import { Coins, Landmark, type LucideIcon, Wallet } from 'lucide-react'
import { IconTile } from '@/kit/icon-tile'
import type { P2PPaymentMethod } from '@/trading/trading-records'

interface MethodType {
  icon: LucideIcon
  label: string
  labelAr: string
}

export const methodTypes = new Map<string, MethodType>([
  ['bank_transfer', { icon: Landmark, label: 'Bank Transfer', labelAr: 'تحويل بنكي' }],
  ['e_wallet', { icon: Wallet, label: 'E-Wallet', labelAr: 'محفظة إلكترونية' }],
  ['crypto', { icon: Coins, label: 'Crypto', labelAr: 'عملة رقمية' }],
])

export function MethodIcon({ type }: { type: string }) {
  const Icon = methodTypes.get(type)?.icon ?? Coins
  return (
    <IconTile className="rounded-full bg-primary/12 text-primary-text">
      <Icon className="size-4" aria-hidden />
    </IconTile>
  )
}

/** The trader's own label, and the method's name beneath it where that says more. */
export function methodNames({ displayLabel, name }: Pick<P2PPaymentMethod, 'displayLabel' | 'name'>): { title: string; detail?: string } {
  const label = displayLabel.trim()
  return label === '' || label === name ? { title: name } : { title: label, detail: name }
}
