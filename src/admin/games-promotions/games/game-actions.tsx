import { Check, EllipsisVertical, Pencil, Trash2, Upload, X } from 'lucide-react'
import { type DisplayLocation, displayLocations, locationKeys } from '@/admin/games-promotions/games/game-looks'
import type { UnifiedGameRow } from '@/admin/games-promotions/games/game-rows'
import { useLocationsChange } from '@/admin/games-promotions/games/use-game-changes'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button, buttonVariants } from '@/kit/button'
import { IconSlot } from '@/kit/icon-slot'
import { Menu, MenuContent, MenuItem, MenuLabel, MenuSeparator, MenuTrigger } from '@/kit/menu'

interface GameActionsProps {
  row: UnifiedGameRow
  /** The location whose games are shown; null for all games. */
  section: DisplayLocation | null
  /** False while another picture is being uploaded. */
  canUpload: boolean
  onUpload: () => void
  onEdit: () => void
  /** Asks before the game leaves the section. */
  onRemove: (remove: () => void) => void
  onDelete: () => void
}

/** What can be done with a game, at the end of its row. */
export function GameActions({ row, section, canUpload, onUpload, onEdit, onRemove, onDelete }: GameActionsProps) {
  const { localized } = useI18n()
  const locations = useLocationsChange(row)
  const name = localized(row.fields.nameEn, row.fields.nameAr)
  const uploading = localized('Upload icon from device', 'رفع أيقونة من الجهاز')
  const { displayLocations: list } = row.fields
  const toggle = (key: DisplayLocation) => locations.run(list.includes(key) ? list.filter((one) => one !== key) : [...list, key])
  return (
    <span className="flex items-center">
      <Button
        variant="ghost"
        size="icon"
        title={uploading}
        aria-label={`${uploading}: ${name}`}
        disabled={!canUpload}
        onClick={onUpload}
        data-testid={`button-upload-icon-${row.id}`}
      >
        <Upload />
      </Button>
      <Button
        variant="ghost"
        size="icon"
        aria-label={`${localized('Edit Game', 'تعديل اللعبة')}: ${name}`}
        onClick={onEdit}
        data-testid={`button-edit-${row.id}`}
      >
        <Pencil />
      </Button>
      <Menu>
        <MenuTrigger
          aria-label={`${localized('Actions', 'الإجراءات')}: ${name}`}
          className={buttonVariants({ variant: 'ghost', size: 'icon' })}
          data-testid={`button-actions-${row.id}`}
        >
          <EllipsisVertical aria-hidden />
        </MenuTrigger>
        <MenuContent>
          <MenuLabel>{localized('Display Locations', 'أماكن العرض')}</MenuLabel>
          {locationKeys.map((key) => {
            const { text, textAr, icon } = displayLocations[key]
            return (
              <MenuItem
                key={key}
                disabled={locations.isBusy}
                onSelect={() => toggle(key)}
                data-testid={`menu-toggle-${key}-${row.id}`}
              >
                <IconSlot icon={icon} />
                {localized(text, textAr)}
                {list.includes(key) && <Check className="ms-auto text-success" aria-hidden />}
              </MenuItem>
            )
          })}
          <MenuSeparator />
          {section && (
            <MenuItem
              disabled={locations.isBusy}
              onSelect={() => onRemove(() => toggle(section))}
              data-testid={`menu-remove-from-section-${row.id}`}
            >
              <X /> {localized(`Remove from ${displayLocations[section].text}`, `إزالة من ${displayLocations[section].textAr}`)}
            </MenuItem>
          )}
          <MenuItem destructive onSelect={onDelete} data-testid={`menu-delete-${row.id}`}>
            <Trash2 /> {localized('Delete Permanently', 'حذف نهائي')}
          </MenuItem>
        </MenuContent>
      </Menu>
    </span>
  )
}
