import { queryOptions } from '@tanstack/react-query'
import { Award, BadgeCheck, Crown, type LucideIcon, Shield, ShieldCheck, Star, TrendingUp, UserCheck, Zap } from 'lucide-react'
import { isRecord, type Read, readList, textOf } from '@/core/records/read-values'

/** What a trader has earned, or could. */
export type P2PBadge = Read<typeof readBadge>

export function readBadge(value: unknown) {
  if (!isRecord(value) || !textOf(value.slug)) return undefined
  const color = textOf(value.color)
  return {
    slug: textOf(value.slug),
    icon: textOf(value.icon),
    /** "#16a34a"; empty where the server sent no such colour. */
    color: /^#[\da-f]{6}$/i.test(color) ? color : '',
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    description: textOf(value.description),
    descriptionAr: textOf(value.descriptionAr),
  }
}

export const badgesQuery = queryOptions({
  queryKey: ['/api/p2p/badges'],
  select: (answer: unknown) => readList(answer, readBadge),
})

const icons = new Map<string, LucideIcon>([
  ['shield-check', ShieldCheck],
  ['badge-check', BadgeCheck],
  ['zap', Zap],
  ['trending-up', TrendingUp],
  ['star', Star],
  ['crown', Crown],
  ['award', Award],
  ['shield', Shield],
  ['user-check', UserCheck],
])

export const badgeIcon = (name: string): LucideIcon => icons.get(name) ?? Shield

/** The name is mixed with the text colour: some badges' own couldn't be read in one of the two themes. */
export const badgeColors = ({ color }: P2PBadge) =>
  color === '' ? {} : { icon: { color }, veil: { backgroundColor: `${color}20` }, text: { color: `color-mix(in oklab, ${color} 50%, var(--foreground))` } }
