/*
 * Shows a trust badge in its own colour, with a picture or an icon, its localized name and its
 * level.
 */
import { BadgeCheck } from 'lucide-react'
import { createElement } from 'react'
import type { TrustBadge } from '@/competition/player-records'
import { readableOn, solidColour } from '@/competition/profile/readable-on'
import { iconByName } from '@/core/parts/icon-by-name'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'

/**
 * Must stay in the six-digit form that `readableOn` slices up. Its brightness comes to about 0.33,
 * above the 0.179 limit, so the text on it is black.
 */
const DEFAULT_COLOUR = '#0ea5e9'
/**
 * Accepts a path from the root or an http(s) address; for other text, the empty one included, the
 * tag draws the icon.
 */
const isPicture = (address: string) => /^(\/|https?:\/\/)/i.test(address)

export function TrustBadgeTag({ badge }: { badge: TrustBadge }) {
  const { localized } = useI18n()
  const { name, nameAr, iconUrl, iconName, level } = badge
  // Has to run before `readableOn`, which can't work with colour names or short forms.
  const colour = solidColour(badge.color, DEFAULT_COLOUR)
  const icon = createElement(iconByName(iconName || 'ShieldCheck', BadgeCheck), { 'aria-hidden': true })
  return (
    <Badge style={{ backgroundColor: colour, color: readableOn(colour) }} data-testid="badge-profile-trust">
      {isPicture(iconUrl) ? <img src={iconUrl} alt={name} loading="lazy" className="size-3.5 object-contain" /> : icon}
      <bdi>{localized(name, nameAr)}</bdi>
      <bdi>L{level}</bdi>
    </Badge>
  )
}
