import { Palette } from 'lucide-react'
import { saveBranding } from '@/admin/platform/app-settings/app-setting-reads'
import { type Storing, useSettingsGroup } from '@/admin/platform/app-settings/use-settings-group'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

const colours = [
  { name: 'primaryColor', text: 'Primary Color', textAr: 'اللون الأساسي', usual: '#00c853', testId: 'input-primary-color' },
  { name: 'secondaryColor', text: 'Secondary Color', textAr: 'اللون الثانوي', usual: '#ff9800', testId: 'input-secondary-color' },
  { name: 'accentColor', text: 'Accent Color', textAr: 'لون التمييز', usual: '#1a2332', testId: 'input-accent-color' },
] as const

/** The app's name, logo and colours. */
export function BrandingCard({ storing, isStoring }: { storing: Storing; isStoring: boolean }) {
  const { localized } = useI18n()
  const { settings, values, change, save } = useSettingsGroup({
    read: ({ branding }) => branding,
    save: saveBranding,
    storing,
    done: localized('Branding settings saved', 'تم حفظ إعدادات العلامة التجارية'),
  })
  return (
    <SettingsCard
      icon={Palette}
      title={localized('App Branding', 'العلامة التجارية')}
      description={localized('Customize app appearance and colors', 'تخصيص مظهر التطبيق والألوان')}
    >
      {settings.isPending && <CardSkeleton rows={4} className="h-33.5 sm:h-17" />}
      {settings.data === undefined && settings.error && (
        <QueryErrorState compact error={settings.error} onRetry={() => void settings.refetch()} />
      )}
      {values && (
        <>
          <div className="grid gap-4 sm:grid-cols-2">
            <TextFormRow
              id="app-name"
              label={localized('App Name (English)', 'اسم التطبيق (إنجليزي)')}
              placeholder="JEBO Gaming"
              value={values.appName}
              onValueChange={(appName) => change({ appName })}
              data-testid="input-app-name"
            />
            <TextFormRow
              id="app-name-ar"
              label={localized('App Name (Arabic)', 'اسم التطبيق (عربي)')}
              dir="rtl"
              placeholder="جيبو للألعاب"
              value={values.appNameAr}
              onValueChange={(appNameAr) => change({ appNameAr })}
              data-testid="input-app-name-ar"
            />
          </div>
          <TextFormRow
            id="app-icon-url"
            label={localized('App Icon/Logo URL', 'رابط شعار التطبيق')}
            dir="ltr"
            placeholder="https://example.com/logo.png"
            value={values.appIconUrl}
            onValueChange={(appIconUrl) => change({ appIconUrl })}
            data-testid="input-app-icon-url"
          />
          <div className="@container">
            <div className="grid gap-4 @lg:grid-cols-3">
              {colours.map(({ name, text, textAr, usual, testId }) => (
                <div key={name} className="flex items-end gap-2">
                  <input
                    type="color"
                    aria-label={localized(text, textAr)}
                    value={/^#[\da-f]{6}$/i.test(values[name]) ? values[name] : usual}
                    onChange={({ target }) => change({ [name]: target.value })}
                    className="h-11 w-12 shrink-0 rounded-md border border-input bg-transparent p-1"
                  />
                  <div className="min-w-0 flex-1">
                    <TextFormRow
                      id={name}
                      label={localized(text, textAr)}
                      dir="ltr"
                      placeholder={usual}
                      value={values[name]}
                      onValueChange={(colour) => change({ [name]: colour })}
                      data-testid={testId}
                    />
                  </div>
                </div>
              ))}
            </div>
          </div>
          <Button className="self-start" loading={isStoring} onClick={save} data-testid="button-save-branding">
            {localized('Save Branding', 'حفظ العلامة التجارية')}
          </Button>
        </>
      )}
    </SettingsCard>
  )
}
