import { useQuery } from '@tanstack/react-query'
import { CircleCheck, CircleOff, Plus } from 'lucide-react'
import { useState } from 'react'
import { Guide, setupTopics } from '@/admin/platform/social-platforms/guide'
import { newPlatform, NewPlatform } from '@/admin/platform/social-platforms/new-platform'
import { PlatformCard } from '@/admin/platform/social-platforms/platform-card'
import { PlatformSettings } from '@/admin/platform/social-platforms/platform-settings'
import {
  platformPath,
  PLATFORMS,
  platformsQuery,
  type SocialPlatform,
} from '@/admin/platform/social-platforms/provider-records'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton } from '@/core/parts/settings-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { Page, PageHeader, Section } from '@/kit/page'
import { useHeldRows } from '@/kit/use-held-rows'

/** The providers through which players sign in and get their codes. */
export default function SocialPlatformsPage() {
  const { localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(platformsQuery)
  const [edited, setEdited] = useState<SocialPlatform | null>(null)
  const [doomed, setDoomed] = useState<SocialPlatform | null>(null)
  const [isAdding, setAdding] = useState(false)
  const [draft, setDraft] = useState(newPlatform)
  const deletion = useApiAction((platform: SocialPlatform) => askApi('DELETE', platformPath(platform)), {
    refreshes: [[PLATFORMS]],
    done: {
      title: localized('Deleted', 'تم الحذف'),
      description: localized('Platform deleted successfully', 'تم حذف المنصة بنجاح'),
    },
    failed: {
      variant: 'destructive',
      title: localized('Error', 'خطأ'),
      description: localized('Failed to delete platform', 'فشل حذف المنصة'),
    },
    then: () => setDoomed(null),
  })
  const enabled = (data ?? []).filter(({ isEnabled }) => isEnabled)
  const disabled = (data ?? []).filter(({ isEnabled }) => !isEnabled)
  // Known by its group, too: a platform that is switched on stays among the disabled ones until the pointer has left.
  const { rows, list, left } = useHeldRows([...enabled, ...disabled], ({ id, isEnabled }) => `${id} ${isEnabled}`)
  const groups = [
    {
      title: localized('Enabled Platforms', 'المنصات المفعّلة'),
      icon: <CircleCheck className="size-5 text-success" aria-hidden />,
      platforms: rows.filter(({ isEnabled }) => isEnabled),
    },
    {
      title: localized('Disabled Platforms', 'المنصات المعطّلة'),
      icon: <CircleOff className="size-5 text-muted-foreground" aria-hidden />,
      platforms: rows.filter(({ isEnabled }) => !isEnabled),
    },
  ]
  return (
    <Page width="wide">
      <PageHeader
        title={localized('Social Platforms', 'منصات التواصل الاجتماعي')}
        description={localized(
          'Manage login platforms and OTP verification providers',
          'إدارة منصات تسجيل الدخول وإرسال رموز التحقق OTP',
        )}
        actions={
          <>
            {data && (
              <Badge variant="secondary">
                {enabled.length} {localized('enabled', 'مفعّل')}
              </Badge>
            )}
            <Button onClick={() => setAdding(true)} data-testid="button-add-platform">
              <Plus aria-hidden /> {localized('Add Platform', 'إضافة منصة')}
            </Button>
          </>
        }
      />
      <TitledCard
        title={localized('Professional Setup Guide for Web + App', 'دليل إعداد احترافي للويب + التطبيق')}
        description={localized(
          'Web uses OAuth popup windows, while app uses system browser with secure callback return.',
          'الويب يستخدم نافذة OAuth منبثقة، والتطبيق يستخدم متصفح النظام ثم العودة الآمنة عبر callback.',
        )}
      >
        <Guide topics={setupTopics} />
      </TitledCard>
      {isPending && <CardSkeleton rows={3} className="h-28" />}
      {data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
      <div ref={list} className="contents">
        {groups.map(
          ({ title, icon, platforms }) =>
            platforms.length > 0 && (
              <Section
                key={title}
                title={
                  <span className="flex items-center gap-2">
                    {icon} {title}
                  </span>
                }
              >
                <div className="grid gap-3 lg:grid-cols-2">
                  {platforms.map((platform) => (
                    <div key={platform.id} className="grid" {...left(platform)}>
                      <PlatformCard platform={platform} onEdit={() => setEdited(platform)} onDelete={() => setDoomed(platform)} />
                    </div>
                  ))}
                </div>
              </Section>
            ),
        )}
      </div>
      <RecordDialog
        record={edited}
        keyOf={({ id }) => id}
        onClose={() => setEdited(null)}
        title={({ displayName, displayNameAr }) =>
          localized(`${displayName} Settings`, `إعدادات ${displayNameAr || displayName}`)
        }
        description={localized(
          'Configure authentication and integration settings for this platform',
          'قم بتكوين إعدادات المصادقة والتكامل لهذه المنصة',
        )}
        className="sm:max-w-2xl"
      >
        {(platform) => <PlatformSettings platform={platform} onClose={() => setEdited(null)} />}
      </RecordDialog>
      <RecordDialog
        record={isAdding ? 'new' : null}
        onClose={() => setAdding(false)}
        title={localized('Add New Platform', 'إضافة منصة جديدة')}
        description={localized('Enter the details for the new platform', 'أدخل تفاصيل المنصة الجديدة')}
      >
        {() => <NewPlatform draft={draft} onChange={setDraft} onClose={() => setAdding(false)} />}
      </RecordDialog>
      <ConfirmDialog
        open={doomed !== null}
        variant="destructive"
        title={localized('Delete Platform', 'حذف المنصة')}
        description={localized(
          `Are you sure you want to delete "${doomed?.displayName}"? This action cannot be undone.`,
          `هل أنت متأكد من حذف "${doomed?.displayName}"؟ لا يمكن التراجع عن هذا الإجراء.`,
        )}
        confirmLabel={localized('Delete', 'حذف')}
        cancelLabel={localized('Cancel', 'إلغاء')}
        loading={deletion.isSending}
        onConfirm={() => doomed && deletion.run(doomed)}
        onCancel={() => setDoomed(null)}
      />
    </Page>
  )
}
