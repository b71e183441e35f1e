import { useQuery } from '@tanstack/react-query'
import { CircleCheck, CircleOff, Plus, Settings2, Trash2, TriangleAlert } from 'lucide-react'
import { useState } from 'react'
import { PlatformSettings } from '@/admin/platform/social-platforms/platform-settings'
import {
  adminRequest,
  configSourceLabel,
  PLATFORMS,
  platformsQuery,
  type Readiness,
  type SocialPlatform,
} from '@/admin/platform/social-platforms/provider-records'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { useApiAction } from '@/core/api/use-api-action'
import { ConfirmDialog } from '@/core/shared/confirm-dialog'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { CardSkeleton } from '@/core/shared/settings-card'
import { SocialIcon } from '@/core/shared/social-icons'
import { TextFormRow } from '@/core/shared/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from '@/kit/accordion'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { DialogFooter } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Page, PageHeader, Section } from '@/kit/page'
import { Select } from '@/kit/select'

const refreshes = [[PLATFORMS], ['/api/social-platforms']]
const pathOf = ({ id }: SocialPlatform, step = '') => `${PLATFORMS}/${encodeURIComponent(id)}${step}`

/** The providers through which players sign in and get their codes. */
export default function SocialPlatformsPage() {
  const { localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(platformsQuery)
  const [edited, setEdited] = useState<SocialPlatform | null>(null)
  const [doomed, setDoomed] = useState<SocialPlatform | null>(null)
  const [isAdding, setAdding] = useState(false)
  const [draft, setDraft] = useState(newPlatform)
  const deletion = useApiAction((platform: SocialPlatform) => adminRequest('DELETE', pathOf(platform)), {
    refreshes,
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
  const groups = [
    {
      title: localized('Enabled Platforms', 'المنصات المفعّلة'),
      icon: <CircleCheck className="size-5 text-success" aria-hidden />,
      isOn: true,
    },
    {
      title: localized('Disabled Platforms', 'المنصات المعطّلة'),
      icon: <CircleOff className="size-5 text-muted-foreground" aria-hidden />,
      isOn: false,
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
                {data.filter(({ isEnabled }) => isEnabled).length} {localized('enabled', 'مفعّل')}
              </Badge>
            )}
            <Button onClick={() => setAdding(true)} data-testid="button-add-platform">
              <Plus aria-hidden /> {localized('Add Platform', 'إضافة منصة')}
            </Button>
          </>
        }
      />
      <SetupGuide />
      {isPending && <CardSkeleton rows={3} className="h-28" />}
      {data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
      {groups.map(({ title, icon, isOn }) => {
        const platforms = (data ?? []).filter(({ isEnabled }) => isEnabled === isOn)
        return (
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
                  <PlatformCard
                    key={platform.id}
                    platform={platform}
                    onEdit={() => setEdited(platform)}
                    onDelete={() => setDoomed(platform)}
                  />
                ))}
              </div>
            </Section>
          )
        )
      })}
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
        loading={deletion.isPending}
        onConfirm={() => doomed && deletion.run(doomed)}
        onCancel={() => setDoomed(null)}
      />
    </Page>
  )
}

function SetupGuide() {
  const { localized } = useI18n()
  return (
    <Card>
      <CardHeader>
        <CardTitle>{localized('Professional Setup Guide for Web + App', 'دليل إعداد احترافي للويب + التطبيق')}</CardTitle>
        <CardDescription>
          {localized(
            'Web uses OAuth popup windows, while app uses system browser with secure callback return.',
            'الويب يستخدم نافذة OAuth منبثقة، والتطبيق يستخدم متصفح النظام ثم العودة الآمنة عبر callback.',
          )}
        </CardDescription>
      </CardHeader>
      <CardContent>
        <Accordion>
          <AccordionItem value="sources">
            <AccordionTrigger>{localized('Admin vs .env', 'Admin مقابل .env')}</AccordionTrigger>
            <AccordionContent className="flex flex-col gap-2">
              <p>
                {localized(
                  'Source precedence is configurable per provider: ENV-first or Admin-first.',
                  'الأولوية قابلة للتحديد لكل مزود: ENV أولاً أو الأدمن أولاً.',
                )}
              </p>
              <p>
                {localized(
                  'If .env and Admin values differ, conflict diagnostics explain why and which source is currently active.',
                  'عند اختلاف القيم بين .env ولوحة الأدمن ستظهر تفاصيل التعارض والسبب والمصدر الفعلي المستخدم.',
                )}
              </p>
            </AccordionContent>
          </AccordionItem>
          <AccordionItem value="codes">
            <AccordionTrigger>{localized('OTP Stability', 'استقرار OTP')}</AccordionTrigger>
            <AccordionContent className="flex flex-col gap-2">
              <p>
                {localized(
                  'Enable OTP only after required provider fields are set and keep expiry between 60 and 600 seconds.',
                  'فعّل OTP فقط بعد إدخال الحقول المطلوبة لكل مزود، وتحقق أن مدة الصلاحية بين 60 و 600 ثانية.',
                )}
              </p>
              <p>
                {localized(
                  'Use Verify now inside platform settings to confirm readiness before enabling.',
                  'استخدم زر تحقق الآن داخل إعدادات المنصة لتأكيد الجاهزية قبل التفعيل.',
                )}
              </p>
            </AccordionContent>
          </AccordionItem>
        </Accordion>
      </CardContent>
    </Card>
  )
}

interface PlatformCardProps {
  platform: SocialPlatform
  onEdit: () => void
  onDelete: () => void
}

/** One provider, with a switch of its own: the server flips what it finds, so a second press waits for the first. */
function PlatformCard({ platform, onEdit, onDelete }: PlatformCardProps) {
  const { localized } = useI18n()
  const { name, displayName, displayNameAr, type, icon, isEnabled, oauth, otp } = platform
  const toggling = useApiAction(() => adminRequest('POST', pathOf(platform, '/toggle')), {
    refreshes,
    done: {
      title: localized('Updated', 'تم التحديث'),
      description: localized('Platform status changed', 'تم تغيير حالة المنصة'),
    },
    failed: {
      variant: 'destructive',
      title: localized('Error', 'خطأ'),
      description: localized('Failed to change platform status', 'فشل تغيير حالة المنصة'),
    },
  })
  const [source, sourceAr] = configSourceLabel(platform.configSource)
  const state = ({ isEnabled: isUsed, isReady }: Readiness, kind: 'OAuth' | 'OTP') =>
    isEnabled &&
    isUsed && (
      <Badge variant={isReady ? 'success' : 'destructive'}>
        {isReady ? localized(`${kind} Ready`, `${kind} جاهز`) : localized(`${kind} Not Ready`, `${kind} غير جاهز`)}
      </Badge>
    )
  const [issue] = [...oauth.issues, ...otp.issues]
  const [conflict = platform.conflicts[0]] = platform.credentialConflicts
  return (
    <Card>
      <CardContent className="flex h-full flex-col gap-3">
        <div className="flex items-start gap-3">
          <span
            className={cn(
              'flex size-11 shrink-0 items-center justify-center rounded-full [&_svg]:size-5',
              isEnabled ? 'bg-primary/12 text-primary-text' : 'bg-muted text-muted-foreground',
            )}
          >
            <SocialIcon name={icon} />
          </span>
          <div className="flex min-w-0 flex-1 flex-col gap-2">
            <h3 className="font-semibold">{localized(displayName, displayNameAr)}</h3>
            <div className="flex flex-wrap gap-1.5">
              <Badge variant={isEnabled ? 'default' : 'secondary'}>
                {isEnabled ? localized('Enabled', 'مفعّل') : localized('Disabled', 'معطّل')}
              </Badge>
              {state(oauth, 'OAuth')}
              {state(otp, 'OTP')}
              {isEnabled && oauth.isEnabled && (
                <Badge
                  variant={
                    platform.configSource === 'missing' ? 'destructive' : platform.configSource === 'env' ? 'warning' : 'info'
                  }
                >
                  {localized(source, sourceAr)}
                </Badge>
              )}
              {type !== 'otp' && <Badge variant="outline">{localized('Login', 'تسجيل دخول')}</Badge>}
              {type !== 'oauth' && <Badge variant="outline">OTP</Badge>}
            </div>
          </div>
        </div>
        {isEnabled && (
          <div className="flex flex-col gap-1 text-sm">
            {issue && <p className="text-destructive-text">{issue}</p>}
            {platform.warnings[0] && (
              <p className="flex items-center gap-1.5 text-warning">
                <TriangleAlert className="size-4 shrink-0" aria-hidden /> {platform.warnings[0]}
              </p>
            )}
            {conflict && (
              <p className="flex items-center gap-1.5 text-destructive-text">
                <TriangleAlert className="size-4 shrink-0" aria-hidden /> {conflict}
              </p>
            )}
          </div>
        )}
        <div className="mt-auto flex items-center gap-2">
          <Button size="sm" variant="outline" onClick={onEdit} data-testid={`button-edit-${name}`}>
            <Settings2 aria-hidden /> {localized('Settings', 'الإعدادات')}
          </Button>
          <Button
            size="sm"
            variant={isEnabled ? 'destructive' : 'default'}
            loading={toggling.isPending}
            onClick={() => toggling.run()}
            data-testid={`button-toggle-${name}`}
          >
            {isEnabled ? localized('Disable', 'إيقاف') : localized('Enable', 'تفعيل')}
          </Button>
          <Button
            variant="ghost"
            size="icon"
            className="ms-auto text-destructive-text"
            aria-label={`${localized('Delete', 'حذف')}: ${displayName}`}
            onClick={onDelete}
            data-testid={`button-delete-${name}`}
          >
            <Trash2 />
          </Button>
        </div>
      </CardContent>
    </Card>
  )
}

const newPlatform = { name: '', displayName: '', displayNameAr: '', type: 'oauth', icon: 'SiGoogle' }
type PlatformDraft = typeof newPlatform

const icons = [
  ['SiGoogle', 'Google'],
  ['SiFacebook', 'Facebook'],
  ['SiTelegram', 'Telegram'],
  ['SiWhatsapp', 'WhatsApp'],
  ['SiX', 'X (Twitter)'],
  ['SiApple', 'Apple'],
  ['SiDiscord', 'Discord'],
  ['SiLinkedin', 'LinkedIn'],
  ['SiGithub', 'GitHub'],
  ['SiTiktok', 'TikTok'],
  ['SiInstagram', 'Instagram'],
  ['Phone', 'SMS'],
] as const

interface NewPlatformProps {
  /** Outlives the closed dialog. */
  draft: PlatformDraft
  onChange: (draft: PlatformDraft) => void
  onClose: () => void
}

function NewPlatform({ draft, onChange, onClose }: NewPlatformProps) {
  const { localized } = useI18n()
  const adding = useApiAction((platform: PlatformDraft) => adminRequest('POST', PLATFORMS, platform), {
    refreshes,
    done: {
      title: localized('Added', 'تمت الإضافة'),
      description: localized('Platform added successfully', 'تمت إضافة المنصة بنجاح'),
    },
    failed: {
      variant: 'destructive',
      title: localized('Error', 'خطأ'),
      description: localized('Failed to add platform', 'فشل إضافة المنصة'),
    },
    then: () => {
      onChange(newPlatform)
      onClose()
    },
  })
  return (
    <form
      className="flex flex-col gap-4"
      onSubmit={(event) => {
        event.preventDefault()
        adding.run(draft)
      }}
    >
      <TextFormRow
        id="platform-name"
        label={localized('Name (identifier)', 'الاسم (معرف)')}
        dir="ltr"
        placeholder="e.g., discord"
        value={draft.name}
        onValueChange={(text) => onChange({ ...draft, name: text.toLowerCase().replace(/\s+/g, '_') })}
        data-testid="input-new-platform-name"
      />
      <TextFormRow
        id="platform-display-name"
        label={localized('Display Name', 'اسم العرض (English)')}
        placeholder="e.g., Discord"
        value={draft.displayName}
        onValueChange={(displayName) => onChange({ ...draft, displayName })}
        data-testid="input-new-platform-display-name"
      />
      <TextFormRow
        id="platform-display-name-ar"
        label={localized('Display Name (Arabic)', 'اسم العرض (عربي)')}
        dir="rtl"
        placeholder="ديسكورد"
        value={draft.displayNameAr}
        onValueChange={(displayNameAr) => onChange({ ...draft, displayNameAr })}
        data-testid="input-new-platform-display-name-ar"
      />
      <div className="grid gap-4 sm:grid-cols-2">
        <FormRow label={localized('Type', 'النوع')} htmlFor="new-platform-type">
          <Select
            id="new-platform-type"
            value={draft.type}
            onValueChange={(type) => onChange({ ...draft, type })}
            options={[
              { value: 'oauth', label: 'OAuth' },
              { value: 'otp', label: 'OTP' },
              { value: 'both', label: localized('Both', 'كلاهما') },
            ]}
            triggerTestId="select-new-platform-type"
          />
        </FormRow>
        <FormRow label={localized('Icon', 'الأيقونة')} htmlFor="new-platform-icon">
          <Select
            id="new-platform-icon"
            value={draft.icon}
            onValueChange={(icon) => onChange({ ...draft, icon })}
            options={[...icons, ['Globe', localized('Generic', 'عام')] as const].map(([value, label]) => ({
              value,
              label: (
                <span className="flex items-center gap-2 [&_svg]:size-4">
                  <SocialIcon name={value} /> {label}
                </span>
              ),
            }))}
            triggerTestId="select-new-platform-icon"
          />
        </FormRow>
      </div>
      <DialogFooter>
        <Button type="button" variant="outline" disabled={adding.isPending} onClick={onClose} data-testid="button-cancel-add">
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button
          type="submit"
          loading={adding.isPending}
          disabled={draft.name === '' || draft.displayName === ''}
          data-testid="button-confirm-add"
        >
          {localized('Add', 'إضافة')}
        </Button>
      </DialogFooter>
    </form>
  )
}
