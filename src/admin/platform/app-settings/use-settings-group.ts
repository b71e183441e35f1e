import { type QueryKey, useQuery } from '@tanstack/react-query'
import { APP_SETTINGS, type AppSettings, appSettingsQuery } from '@/admin/platform/app-settings/app-setting-reads'
import { useApiAction } from '@/core/actions/use-api-action'
import { readAgain, useSeededForm } from '@/core/actions/use-seeded-form'
import { useI18n } from '@/core/translation/i18n-provider'

/** Runs what stores a setting; while any of it is under way, every save button of the page waits. */
export type Storing = <Answer>(work: Promise<Answer>) => Promise<Answer>

interface SettingsGroup<Form> {
  read: (settings: AppSettings) => Form
  save: (form: Form) => Promise<void>
  storing: Storing
  /** The toast's second line. */
  done: string
  refreshes?: readonly QueryKey[]
}

/** The settings of one card as a form. */
export function useSettingsGroup<Form extends object>({ read, save, storing, done, refreshes = [] }: SettingsGroup<Form>) {
  const { localized } = useI18n()
  const settings = useQuery(appSettingsQuery)
  const { values, change, latest, reset } = useSeededForm<Form>(settings.data && read(settings.data), async () => {
    const newest = await readAgain(settings)
    return newest && read(newest)
  })
  const store = async () => {
    const sent = await latest()
    await save(sent)
    return sent
  }
  const saving = useApiAction(() => storing(store()), {
    refreshes: [[APP_SETTINGS], ...refreshes],
    done: { title: localized('Saved', 'تم الحفظ'), description: done },
    failed: {
      variant: 'destructive',
      title: localized('Error', 'خطأ'),
      description: localized('Failed to save setting', 'فشل حفظ الإعداد'),
    },
    refreshed: reset,
  })
  return { settings, values, change, save: () => saving.run() }
}
