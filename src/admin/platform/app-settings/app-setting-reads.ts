import { queryOptions } from '@tanstack/react-query'
import { readTexts } from '@/admin/shared/read-texts'
import { askApi } from '@/core/api/send-api-request'
import { readList, readNumber, recordOf, textOf } from '@/core/records/read-values'

export const APP_SETTINGS = '/api/admin/app-settings'
export const LOGIN_CONFIGS = '/api/admin/login-configs'

/** The first record with a key counts. */
export const appSettingsQuery = queryOptions({
  queryKey: [APP_SETTINGS],
  select: (answer: unknown) => {
    const records = readList(answer, readTexts('key', 'value', 'valueAr'))
    const of = (key: string) => records.find((record) => record.key === key)
    const text = (key: string) => of(key)?.value ?? ''
    return {
      branding: {
        appName: text('app_name'),
        appNameAr: of('app_name')?.valueAr ?? '',
        appIconUrl: text('app_icon_url'),
        primaryColor: text('primary_color'),
        secondaryColor: text('secondary_color'),
        accentColor: text('accent_color'),
      },
      store: {
        googlePlayUrl: text('store_google_play_url'),
        appStoreUrl: text('store_apple_url'),
        showPwa: text('store_show_pwa') !== 'false',
        showGooglePlay: text('store_show_google_play') !== 'false',
        showAppStore: text('store_show_apple') !== 'false',
      },
    }
  },
})

export type AppSettings = ReturnType<NonNullable<typeof appSettingsQuery.select>>

type Entry = [key: string, value: string, valueAr?: string]

/** One request after the other; the first that fails ends the row. */
async function saveAll(category: string, entries: Entry[]): Promise<void> {
  for (const [key, value, valueAr] of entries) {
    await askApi('PUT', `${APP_SETTINGS}/${key}`, { value, ...(valueAr !== undefined && { valueAr }), category })
  }
}

export const saveBranding = (form: AppSettings['branding']) =>
  saveAll('branding', [
    ['app_name', form.appName, form.appNameAr],
    ['app_icon_url', form.appIconUrl],
    ['primary_color', form.primaryColor],
    ['secondary_color', form.secondaryColor],
    ['accent_color', form.accentColor],
  ])

export const saveStore = (form: AppSettings['store']) =>
  saveAll('store_links', [
    ['store_google_play_url', form.googlePlayUrl],
    ['store_apple_url', form.appStoreUrl],
    ['store_show_pwa', String(form.showPwa)],
    ['store_show_google_play', String(form.showGooglePlay)],
    ['store_show_apple', String(form.showAppStore)],
  ])

/** How players sign in with one method; one without a record is switched off. */
export function readLoginConfig(value: unknown) {
  const { method, isEnabled, otpEnabled, otpLength, otpExpiryMinutes } = recordOf(value)
  return {
    method: textOf(method),
    isEnabled: isEnabled === true,
    otpEnabled: otpEnabled === true,
    otpLength: readNumber(otpLength) ?? 6,
    otpExpiryMinutes: readNumber(otpExpiryMinutes) ?? 5,
  }
}

export type LoginConfig = ReturnType<typeof readLoginConfig>

export const loginConfigsQuery = queryOptions({
  queryKey: [LOGIN_CONFIGS],
  select: (answer: unknown) => readList(answer, readLoginConfig),
})

/** The name that the server gives the file: plain or extended, with or without quotes. */
export function fileNameIn(disposition: string): string {
  const name = /filename\*?=(?:UTF-8'')?"?([^";]+)/i.exec(disposition)?.[1] ?? 'JEBO-official-release.aab'
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}
