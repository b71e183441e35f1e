import { useQueryClient } from '@tanstack/react-query'
import { gameKeys, gamePath, gamePaths, type UnifiedGameRow } from '@/admin/games-promotions/games/game-rows'
import { failureText } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { useRealtimeSocket } from '@/core/realtime/use-realtime-socket'
import { useI18n } from '@/core/translation/i18n-provider'

/** Counts from the first close: 2, 4, 8 and 16 seconds, then no more. */
const retryDelay = (failures: number): number | null => (failures < 4 ? 1000 * 2 ** (failures + 1) : null)

/** Reads both lists again when anybody has changed a game. */
export function useGameListNews(): void {
  const cache = useQueryClient()
  useRealtimeSocket({
    signIn: 'nobody',
    enabled: true,
    retry: retryDelay,
    onFrame: ({ type }) => {
      if (type === 'game_config_changed') for (const queryKey of gameKeys) void cache.invalidateQueries({ queryKey })
    },
  })
}

/** Each row has its own, so that the others can be changed while one is being saved. */
export function useStatusChange(row: UnifiedGameRow) {
  const { localized } = useI18n()
  return useApiAction((status: string) => askApi('PATCH', gamePath(row), { status }), {
    refreshes: gameKeys,
    done: localized('Status updated', 'تم تحديث الحالة'),
    failed: { title: localized('Failed to update status', 'فشل تحديث الحالة') },
  })
}

/** Changes where the game is shown. */
export function useLocationsChange(row: UnifiedGameRow) {
  const { localized } = useI18n()
  const cache = useQueryClient()
  return useApiAction(
    async (list: string[]) => {
      try {
        await askApi('PATCH', gamePath(row), row.kind === 'multiplayer' ? { displayLocations: list } : { sections: list })
      } finally {
        // The next change starts from this list, so it waits for it.
        await cache.refetchQueries({ queryKey: [gamePaths[row.kind]] })
      }
    },
    {
      done: localized('Display locations updated', 'تم تحديث أماكن العرض'),
      failed: { title: localized('Failed to update display locations', 'فشل تحديث أماكن العرض') },
    },
  )
}

/** What the page does with a game that one of its dialogs was about. */
export function useGameChanges() {
  const { localized } = useI18n()
  const removal = useApiAction((row: UnifiedGameRow) => askApi('DELETE', gamePath(row)), {
    refreshes: gameKeys,
    done: localized('Game deleted successfully', 'تم حذف اللعبة بنجاح'),
    failed: { title: localized('Failed to delete game', 'فشل حذف اللعبة') },
  })
  const upload = useApiAction(
    async ({ row, file }: { row: UnifiedGameRow; file: File }) => {
      const { url } = await uploadFile({ name: file.name, data: await readFileAsDataUrl(file), type: file.type }, 'staff')
      await askApi('PATCH', gamePath(row), row.kind === 'multiplayer' ? { iconName: url } : { imageUrl: url, thumbnailUrl: url })
    },
    {
      refreshes: gameKeys,
      done: localized('Icon uploaded successfully', 'تم رفع الأيقونة بنجاح'),
      failed: (error) => {
        const reason = error instanceof FileRefused ? 'Failed to read file' : localized('Failed to upload file', 'فشل رفع الملف')
        return { title: localized('Failed to upload icon', 'فشل رفع الأيقونة'), description: failureText(error, reason) }
      },
    },
  )
  return { removal, upload }
}
