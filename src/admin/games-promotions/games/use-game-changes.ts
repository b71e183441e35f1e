import { useQueryClient } from '@tanstack/react-query'
import { type DisplayLocation, gameKeys, gamePaths, type UnifiedGameRow } from '@/admin/games-promotions/games/game-rows'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { useRealtimeSocket } from '@/core/realtime/use-realtime-socket'
import { useI18n } from '@/core/translation/i18n-provider'

const pathOf = ({ kind, id }: UnifiedGameRow): string => `${gamePaths[kind]}/${encodeURIComponent(id)}`

/** Counts from the first close: 2, 4, 8 and 16 seconds, then no more. */
export const gamesRetryDelay = (failures: number): number | null => (failures < 4 ? 1000 * 2 ** (failures + 1) : null)

/** Reads both lists again when anybody has changed a game. */
export function useGameListNews(): void {
  const cache = useQueryClient()
  useRealtimeSocket({
    signIn: 'nobody',
    enabled: true,
    retry: gamesRetryDelay,
    onFrame: ({ type }) => {
      if (type === 'game_config_changed') for (const queryKey of gameKeys) void cache.invalidateQueries({ queryKey })
    },
  })
}

/** The changes that a row of the table sends. */
export function useGameChanges() {
  const { localized } = useI18n()
  const cache = useQueryClient()
  const status = useApiAction(
    ({ row, status: next }: { row: UnifiedGameRow; status: string }) => askApi('PATCH', pathOf(row), { status: next }),
    {
      refreshes: gameKeys,
      done: localized('Status updated', 'تم تحديث الحالة'),
      failed: localized('Failed to update status', 'فشل تحديث الحالة'),
    },
  )
  const locations = useApiAction(
    async ({ row, list }: { row: UnifiedGameRow; list: string[] }) => {
      await askApi('PATCH', pathOf(row), row.kind === 'multiplayer' ? { displayLocations: list } : { sections: list })
      // The next change starts from this list, so it waits for it.
      await cache.refetchQueries({ queryKey: [gamePaths[row.kind]] })
    },
    {
      refreshes: gameKeys,
      done: localized('Display locations updated', 'تم تحديث أماكن العرض'),
      failed: localized('Failed to update display locations', 'فشل تحديث أماكن العرض'),
    },
  )
  const removal = useApiAction((row: UnifiedGameRow) => askApi('DELETE', pathOf(row)), {
    refreshes: gameKeys,
    done: localized('Game deleted successfully', 'تم حذف اللعبة بنجاح'),
    failed: localized('Failed to delete game', 'فشل حذف اللعبة'),
  })
  const upload = useApiAction(
    async ({ row, file }: { row: UnifiedGameRow; file: File }) => {
      const { url } = await uploadFile({ name: file.name, data: await readFileAsDataUrl(file), type: file.type }, 'staff')
      await askApi('PATCH', pathOf(row), row.kind === 'multiplayer' ? { iconName: url } : { imageUrl: url, thumbnailUrl: url })
    },
    {
      refreshes: gameKeys,
      done: localized('Icon uploaded successfully', 'تم رفع الأيقونة بنجاح'),
      failed: localized('Failed to upload icon', 'فشل رفع الأيقونة'),
    },
  )
  const toggleLocation = (row: UnifiedGameRow, key: DisplayLocation) => {
    const { displayLocations: list } = row.fields
    locations.run({ row, list: list.includes(key) ? list.filter((one) => one !== key) : [...list, key] })
  }
  return { status, locations, removal, upload, toggleLocation }
}
