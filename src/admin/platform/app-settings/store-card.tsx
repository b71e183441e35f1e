import { useQuery } from '@tanstack/react-query'
import { Download } from 'lucide-react'
import {
  appSettingsQuery,
  APP_SETTINGS,
  fileNameIn,
  saveStore,
  type StoreForm,
} from '@/admin/platform/app-settings/app-setting-reads'
import { useApiAction } from '@/core/api/use-api-action'
import { adminHeaders, getAdminToken } from '@/core/session/staff-token'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { CardSkeleton, SettingsCard, SettingsGroup, SwitchRow } from '@/core/shared/settings-card'
import { TextFormRow } from '@/core/shared/text-form-row'
import { readAgain, useSeededForm } from '@/core/shared/use-seeded-form'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast-manager'

async function downloadBundle(): Promise<void> {
  const response = await fetch('/api/admin/downloads/aab', { headers: adminHeaders(), credentials: 'include' })
  if (!response.ok) throw new Error(`The download answered ${response.status}.`)
  const address = URL.createObjectURL(await response.blob())
  const link = Object.assign(document.createElement('a'), {
    href: address,
    download: fileNameIn(response.headers.get('content-disposition') ?? ''),
  })
  document.body.append(link)
  link.click()
  link.remove()
  URL.revokeObjectURL(address)
}

/** The install page's links and buttons. What nobody typed is saved as the server has it by then. */
export function StoreCard() {
  const { localized } = useI18n()
  const settings = useQuery(appSettingsQuery)
  const form = useSeededForm<StoreForm>(settings.data?.store, async () => (await readAgain(settings))?.store)
  const failure = (text: string, textAr: string) => ({
    variant: 'destructive' as const,
    title: localized('Error', 'خطأ'),
    description: localized(text, textAr),
  })
  const saving = useApiAction(
    async () => {
      const sent = await form.latest()
      await saveStore(sent)
      return sent
    },
    {
      refreshes: [[APP_SETTINGS], ['/api/settings/store-links']],
      done: {
        title: localized('Saved', 'تم الحفظ'),
        description: localized('Store link settings saved', 'تم حفظ إعدادات روابط التحميل'),
      },
      failed: failure('Failed to save setting', 'فشل حفظ الإعداد'),
      then: (sent) => form.reset(sent),
    },
  )
  const download = useApiAction(downloadBundle, {
    done: {
      title: localized('Download started', 'تم بدء التحميل'),
      description: localized('AAB package was downloaded from admin panel', 'تم تنزيل ملف AAB من لوحة الأدمن'),
    },
    failed: failure('Failed to download AAB package', 'فشل تحميل ملف AAB'),
  })
  const startDownload = () => {
    if (getAdminToken()) download.run()
    else
      toast({
        variant: 'destructive',
        title: localized('Unauthorized', 'غير مصرح'),
        description: localized('Please sign in as admin first', 'سجل دخول الأدمن أولاً'),
      })
  }
  const { values, change } = form
  return (
    <SettingsCard
      icon={Download}
      title={localized('Download Links & Store Buttons', 'روابط التحميل وأزرار المتاجر')}
      description={localized(
        'Manage download links and show/hide download buttons on the install page',
        'إدارة روابط التحميل وإظهار/إخفاء أزرار التحميل في صفحة تحميل التطبيق',
      )}
    >
      {settings.isPending && <CardSkeleton rows={3} />}
      {settings.data === undefined && settings.error && (
        <QueryErrorState compact error={settings.error} onRetry={() => void settings.refetch()} />
      )}
      {values && (
        <>
          <SettingsGroup title={localized('Show/Hide Buttons', 'إظهار/إخفاء الأزرار')}>
            <SwitchRow
              label={localized('PWA Install Button', 'زر تحميل PWA')}
              description={localized('Direct app install button', 'زر التحميل المباشر للتطبيق')}
              checked={values.showPwa}
              onChange={(showPwa) => change({ showPwa })}
            />
            <SwitchRow
              label={localized('Google Play Button', 'زر جوجل بلاي')}
              description={localized('Google Play Store download link', 'رابط التحميل من جوجل بلاي')}
              checked={values.showGooglePlay}
              onChange={(showGooglePlay) => change({ showGooglePlay })}
            />
            <SwitchRow
              label={localized('App Store Button', 'زر آبل ستور')}
              description={localized('Apple App Store download link', 'رابط التحميل من آبل ستور')}
              checked={values.showAppStore}
              onChange={(showAppStore) => change({ showAppStore })}
            />
          </SettingsGroup>
          <SettingsGroup title={localized('Download URLs', 'روابط التحميل')}>
            <div className="grid gap-4 sm:grid-cols-2">
              <TextFormRow
                id="google-play-url"
                label={localized('Google Play URL', 'رابط جوجل بلاي')}
                dir="ltr"
                placeholder="https://play.google.com/store/apps/details?id=com.example.app"
                disabled={!values.showGooglePlay}
                value={values.googlePlayUrl}
                onValueChange={(googlePlayUrl) => change({ googlePlayUrl })}
              />
              <TextFormRow
                id="app-store-url"
                label={localized('App Store URL', 'رابط آبل ستور')}
                dir="ltr"
                placeholder="https://apps.apple.com/app/id000000000"
                disabled={!values.showAppStore}
                value={values.appStoreUrl}
                onValueChange={(appStoreUrl) => change({ appStoreUrl })}
              />
            </div>
          </SettingsGroup>
          <SettingsGroup
            framed
            title={localized('AAB Package Download (Admin Only)', 'تحميل ملف AAB (للأدمن فقط)')}
            description={localized(
              'This package is fully hidden from the public install page and available here only for admins.',
              'الملف مخفي تمامًا من صفحة المستخدم، ومتاح هنا فقط عبر صلاحيات الأدمن.',
            )}
          >
            <Button variant="outline" className="self-start" loading={download.isPending} onClick={startDownload}>
              <Download aria-hidden /> {localized('Download AAB', 'تنزيل AAB')}
            </Button>
          </SettingsGroup>
          <Button className="self-start" loading={saving.isPending} onClick={() => saving.run()} data-testid="button-save-store">
            {localized('Save Store Settings', 'حفظ إعدادات التحميل')}
          </Button>
        </>
      )}
    </SettingsCard>
  )
}
