/*
 * Gives each known badge category its wording in English and Arabic and an icon. The editor offers
 * the table as its choices, and cards use the lookup, which copes with other values as well.
 */
import { Award, CalendarDays, Crown, type LucideIcon, ShieldCheck, Sparkles } from 'lucide-react'

interface CategoryLook {
  value: string
  text: string
  textAr: string
  icon: LucideIcon
}

/**
 * The order here is the order of the choices in the editor.
 */
export const badgeCategories: readonly CategoryLook[] = [
  { value: 'achievement', text: 'Achievement', textAr: 'إنجاز', icon: Award },
  { value: 'vip', text: 'VIP', textAr: 'VIP', icon: Crown },
  { value: 'special', text: 'Special', textAr: 'خاص', icon: Sparkles },
  { value: 'event', text: 'Event', textAr: 'حدث', icon: CalendarDays },
  { value: 'trust', text: 'Trust', textAr: 'ثقة', icon: ShieldCheck },
]

/** A category that isn't in the table goes by its raw name. */
export const categoryLook = (value: string): CategoryLook =>
  badgeCategories.find((known) => known.value === value) ?? { value, text: value, textAr: value, icon: Award }
