import { CircleCheck, CircleOff, Download, Play, Smartphone } from 'lucide-react'
import { fileNameIn, saveStore } from '@/admin/platform/app-settings/app-setting-reads'
import { type Storing, useSettingsGroup } from '@/admin/platform/app-settings/use-settings-group'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { getAdminToken } from '@/core/access/staff-token'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard, SettingsGroup, SwitchRow } from '@/core/parts/settings-card'
import { SocialIcon } from '@/core/parts/social-icons'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast-manager'

async function downloadBundle(): Promise<void> {
  const response = await sendApiRequest('GET', '/api/admin/downloads/aab')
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

const buttons = [
  {
    name: 'showPwa',
    icon: <Smartphone aria-hidden />,
    text: 'PWA Install Button',
    textAr: 'زر تحميل PWA',
    line: 'Direct app install button',
    lineAr: 'زر التحميل المباشر للتطبيق',
  },
  {
    name: 'showGooglePlay',
    icon: <Play aria-hidden />,
    text: 'Google Play Button',
    textAr: 'زر جوجل بلاي',
    line: 'Google Play Store download link',
    lineAr: 'رابط التحميل من جوجل بلاي',
  },
  {
    name: 'showAppStore',
    icon: <SocialIcon name="SiApple" />,
    text: 'App Store Button',
    textAr: 'زر آبل ستور',
    line: 'Apple App Store download link',
    lineAr: 'رابط التحميل من آبل ستور',
  },
] as const

/** The install page's links and buttons, and the package for administrators. */
export function StoreCard({ storing, isStoring }: { storing: Storing; isStoring: boolean }) {
  const { localized } = useI18n()
  const { settings, values, change, save } = useSettingsGroup({
    read: ({ store }) => store,
    save: saveStore,
    storing,
    done: localized('Store link settings saved', 'تم حفظ إعدادات روابط التحميل'),
    refreshes: [['/api/settings/store-links']],
  })
  const download = useApiAction(downloadBundle, {
    done: {
      title: localized('Download started', 'تم بدء التحميل'),
      description: localized('AAB package was downloaded from admin panel', 'تم تنزيل ملف AAB من لوحة الأدمن'),
    },
    failed: {
      variant: 'destructive',
      title: localized('Error', 'خطأ'),
      description: localized('Failed to download AAB package', 'فشل تحميل ملف AAB'),
    },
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
  return (
    <SettingsCard
      icon={Download}
      title={localized('Download Links & Store Buttons', 'روابط التحميل وأزرار المتاجر')}
      description={localized(
        'Manage download links and show/hide download buttons on the install page',
        'إدارة روابط التحميل وإظهار/إخفاء أزرار التحميل في صفحة تحميل التطبيق',
      )}
    >
      {settings.isPending && <CardSkeleton rows={3} className="h-56 sm:h-45" />}
      {settings.data === undefined && settings.error && (
        <QueryErrorState compact error={settings.error} onRetry={() => void settings.refetch()} />
      )}
      {values && (
        <>
          <SettingsGroup title={localized('Show/Hide Buttons', 'إظهار/إخفاء الأزرار')}>
            {buttons.map(({ name, icon, text, textAr, line, lineAr }) => (
              <SwitchRow
                key={name}
                label={
                  <span className="flex items-center gap-2 [&_svg]:size-4">
                    {icon} {localized(text, textAr)}
                    {values[name] ? (
                      <CircleCheck className="text-success" aria-hidden />
                    ) : (
                      <CircleOff className="text-muted-foreground" aria-hidden />
                    )}
                  </span>
                }
                description={localized(line, lineAr)}
                checked={values[name]}
                onChange={(isShown) => change({ [name]: isShown })}
              />
            ))}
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
            <Button variant="outline" className="self-start" loading={download.isSending} onClick={startDownload}>
              <Download aria-hidden /> {localized('Download AAB', 'تنزيل AAB')}
            </Button>
          </SettingsGroup>
          <Button className="self-start" loading={isStoring} onClick={save} data-testid="button-save-store">
            {localized('Save Store Settings', 'حفظ إعدادات التحميل')}
          </Button>
        </>
      )}
    </SettingsCard>
  )
}
