import { ANNOUNCEMENTS } from '@/admin/platform/announcements/announcement-records'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'

/** Takes the announcement's id. */
export function usePublishing(then?: () => void) {
  const { t } = useI18n()
  return useApiAction((id: string) => askApi('POST', apiPath`/api/admin/announcements/${id}/publish`, {}), {
    refreshes: [[ANNOUNCEMENTS]],
    done: { title: t('common.success'), description: t('admin.announcements.published') },
    then,
  })
}
