/*
 * Decides what a badge's disc holds: a picture when the address passes the check, otherwise the
 * named icon, with Award handed over as the fallback.
 */
import { Award } from 'lucide-react'
import { drawnColour } from '@/admin/access-finance/badges/badge-form'
import { isUsableIconUrl } from '@/admin/access-finance/badges/badge-records'
import { iconByName } from '@/core/parts/icon-by-name'
import { IconSlot } from '@/kit/icon-slot'

/** A badge as players see it: its picture, or its icon, on its colour. */
export function BadgeDisc({ color, iconUrl, iconName }: { color: string; iconUrl: string; iconName: string }) {
  // Hidden from screen readers as decoration, which is why the picture's alternative text is
  // empty. Blanks around the address are trimmed before the browser loads it.
  return (
    <span
      className="flex size-12 shrink-0 items-center justify-center overflow-hidden rounded-full text-white [&_svg]:size-6"
      style={{ backgroundColor: drawnColour(color) }}
      aria-hidden
    >
      {isUsableIconUrl(iconUrl) ? (
        <img src={iconUrl.trim()} alt="" className="size-full object-cover" />
      ) : (
        <IconSlot icon={iconByName(iconName, Award)} />
      )}
    </span>
  )
}
