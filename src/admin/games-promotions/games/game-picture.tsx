/*
 * Draws the small square in front of a game: its picture when the row has a usable address,
 * otherwise an icon on a coloured ground. The row makers have already settled the address, icon
 * name and tint, so this only chooses between them, and it pulses while isBusy is set.
 */
import { gameIcon, isIconUrl } from '@/admin/games-promotions/games/game-looks'
import type { UnifiedGameRow } from '@/admin/games-promotions/games/game-rows'
import { tintOf } from '@/admin/shared/tint-of'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { IconSlot } from '@/kit/icon-slot'
import { tints } from '@/kit/tints'

/** The game's own picture, or the built-in icon on its tint. */
export function GamePicture({ row, isBusy }: { row: UnifiedGameRow; isBusy: boolean }) {
  const { localized } = useI18n()
  const { fields, iconUrl, iconName, tint } = row
  // The value 'primary' has its own theme classes; any other tint goes through tintOf to find its
  // entry in tints.
  const look = tint === 'primary' ? 'bg-primary/12 text-primary-text' : tints[tintOf(tint)].soft
  return (
    <span
      className={cn(
        'flex size-10 shrink-0 items-center justify-center overflow-hidden rounded-lg [&_svg]:size-5',
        isIconUrl(iconUrl) ? 'bg-muted' : look,
        isBusy && 'animate-pulse',
      )}
    >
      {isIconUrl(iconUrl) ? (
        <img
          src={iconUrl}
          loading="lazy"
          alt={localized(`${fields.nameEn} icon`, `أيقونة ${fields.nameAr}`)}
          className="size-full object-cover"
        />
      ) : (
        <IconSlot icon={gameIcon(iconName)} />
      )}
    </span>
  )
}
