import { PLATFORMS } from '@/admin/platform/social-platforms/provider-records'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { SocialIcon } from '@/core/parts/social-icons'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'

export const newPlatform = { name: '', displayName: '', displayNameAr: '', type: 'oauth', icon: 'SiGoogle' }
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

export function NewPlatform({ draft, onChange, onClose }: NewPlatformProps) {
  const { localized } = useI18n()
  const adding = useApiAction((platform: PlatformDraft) => askApi('POST', PLATFORMS, platform), {
    refreshes: [[PLATFORMS]],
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
    <Form className="flex flex-col gap-4" onSubmit={() => adding.run(draft)}>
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
        <Button type="button" variant="outline" disabled={adding.isSending} onClick={onClose} data-testid="button-cancel-add">
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button
          type="submit"
          loading={adding.isSending}
          disabled={draft.name === '' || draft.displayName === ''}
          data-testid="button-confirm-add"
        >
          {localized('Add', 'إضافة')}
        </Button>
      </DialogFooter>
    </Form>
  )
}
