import type { PreferenceChange } from '@/account/settings/preferences/preferences'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { sessionUserKey } from '@/core/access/session-events'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { depositConfigQuery } from '@/core/money/deposit-config'
import { useI18n } from '@/core/translation/i18n-provider'

const preferences = ['/api/user/preferences']
/** Every sum on the pages is written in the account's currency. */
const money = [depositConfigQuery.queryKey, sessionUserKey]

/** Saves one change at once. The controls show what is stored until it is read again. */
export function usePreferenceChange(): (change: PreferenceChange) => void {
  const { t } = useI18n()
  const { success } = useSettingsToasts()
  return useApiAction((change: PreferenceChange) => sendApiRequest('PATCH', '/api/user/preferences', change), {
    refreshes: ({ currency }) => (currency === undefined ? [preferences] : [preferences, ...money]),
    done: success(t('settings.preferencesUpdated')),
    failed: t('settings.preferencesUpdateFailed'),
  }).run
}
