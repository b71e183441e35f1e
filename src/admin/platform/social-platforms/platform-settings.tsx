import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { SourceBox, VerificationBox } from '@/admin/platform/social-platforms/diagnostics'
import { flowTopics, Guide } from '@/admin/platform/social-platforms/guide'
import {
  credentialLabels,
  describeError,
  fieldsForPlatform,
  isMasked,
  platformPath,
  PLATFORMS,
  platformsQuery,
  readVerification,
  resolutionModeLabel,
  type SocialPlatform,
  type Verification,
} from '@/admin/platform/social-platforms/provider-records'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'

/** Of a code, in seconds. */
const USUAL_LIFETIME = '300'

/** As stored, except for what the provider can't do: then another usage is chosen, and codes are off. */
function formOf(platform: SocialPlatform) {
  const { type, canSignIn, canSendCodes, otpEnabled, otpExpiry, resolutionMode } = platform
  const isReported = canSignIn !== undefined || canSendCodes !== undefined
  const possible = canSignIn && canSendCodes ? type : canSignIn ? 'oauth' : 'otp'
  return {
    otpEnabled: otpEnabled && canSendCodes !== false,
    otpExpiry,
    type: isReported ? possible : type,
    oauthResolutionMode: resolutionMode,
  }
}

/** A stored secret is shown with dots. A changed text that still has them isn't a whole secret. */
const isHalfMask = (text: string, stored: string) => text !== stored && text.includes('••••')

/** One provider as it stood when the dialog opened. Of its credentials only what was typed is sent: a mask is none. */
export function PlatformSettings({ platform, onClose }: { platform: SocialPlatform; onClose: () => void }) {
  const { localized } = useI18n()
  const { values: form, change, latest } = useRecordForm(useQuery(platformsQuery), platform, formOf)
  const [typed, setTyped] = useState<Record<string, string>>({})
  const storedIn = (name: string) => platform.credentials[name] ?? ''
  const [verification, setVerification] = useState<Verification | null>(null)
  const path = platformPath(platform)
  const lost = localized('No answer came. Check your connection.', 'لم يصل رد. تحقق من اتصالك.')
  const verifying = useApiAction(async () => readVerification(await askApi('POST', `${path}/test`)), {
    done: ({ isReady }) => ({
      variant: isReady ? undefined : 'destructive',
      title: localized('Verification completed', 'تم تشغيل التحقق'),
      description: isReady
        ? localized('Configuration is production-ready', 'الإعدادات جاهزة للتشغيل')
        : localized('Configuration still has issues', 'الإعدادات تحتاج تصحيح'),
    }),
    then: setVerification,
    failed: (error) => ({ title: localized('Verification failed', 'فشل التحقق'), description: describeError(error, '') }),
    lost,
  })
  // An emptied lifetime is the usual one; where none is stored, the server has its own.
  const lifetimeOf = (otpExpiry: string) => otpExpiry || (platform.otpExpiry && USUAL_LIFETIME)
  const saving = useApiAction(
    async () => {
      const { otpExpiry, ...settings } = await latest()
      const lifetime = lifetimeOf(otpExpiry)
      return askApi('PATCH', path, { ...typed, ...settings, ...(lifetime && { otpExpiry: Number(lifetime) }) })
    },
    {
      refreshes: [[PLATFORMS]],
      done: { title: localized('Saved', 'تم الحفظ'), description: localized('Platform settings saved', 'تم حفظ إعدادات المنصة') },
      failed: (error) => ({
        title: localized('Error', 'خطأ'),
        description: localized('Failed to save settings: ', 'فشل حفظ الإعدادات: ') + describeError(error, ''),
      }),
      lost,
      then: onClose,
    },
  )
  const canSignIn = platform.canSignIn !== false
  const canSendCodes = platform.canSendCodes !== false
  const hasCodes = form.type !== 'oauth' && canSendCodes
  const fields = [...new Set([...fieldsForPlatform(platform), ...(hasCodes ? platform.requiredFields : [])])]
  const submit = () => {
    if (Object.entries(typed).some(([name, text]) => isHalfMask(text, storedIn(name)))) return
    const seconds = Number(lifetimeOf(form.otpExpiry) || USUAL_LIFETIME)
    if (form.type !== 'oauth' && (seconds < 60 || seconds > 600)) {
      saving.refuse(
        localized('OTP expiry must be between 60 and 600 seconds', 'مدة OTP يجب أن تكون بين 60 و 600 ثانية'),
        localized('Invalid OTP value', 'قيمة OTP غير صالحة'),
      )
    } else saving.run()
  }
  const usages = [
    canSignIn && { value: 'oauth', label: localized('Login Only', 'تسجيل دخول فقط') },
    canSendCodes && { value: 'otp', label: localized('OTP Only', 'OTP فقط') },
    canSignIn && canSendCodes && { value: 'both', label: localized('Login + OTP', 'تسجيل دخول + OTP') },
  ].filter((usage) => usage !== false)
  return (
    <Form className="flex flex-col gap-4" autoComplete="off" onSubmit={submit}>
      <SourceBox platform={platform} />
      <Guide topics={flowTopics} />
      <FormRow label={localized('Usage Type', 'نوع الاستخدام')} htmlFor="platform-type">
        <Select
          id="platform-type"
          value={form.type}
          onValueChange={(type) => change({ type })}
          options={usages}
          triggerTestId="select-platform-type"
        />
      </FormRow>
      {form.type !== 'otp' && canSignIn && (
        <FormRow
          label={localized('OAuth Source Priority', 'أولوية مصدر OAuth')}
          htmlFor="resolution-mode"
          hint={localized(
            'Choose the active source order per provider. Conflict diagnostics appear at the top when values diverge.',
            'يمكنك تغيير المصدر النشط لكل منصة. عند التعارض ستظهر تفاصيل السبب في أعلى النافذة.',
          )}
        >
          <Select
            id="resolution-mode"
            value={form.oauthResolutionMode}
            onValueChange={(oauthResolutionMode) => change({ oauthResolutionMode })}
            options={['env-first', 'admin-first'].map((value) => {
              const [text, textAr] = resolutionModeLabel(value)
              return { value, label: localized(text, textAr) }
            })}
            triggerTestId="select-oauth-resolution-mode"
          />
        </FormRow>
      )}
      {fields.map((name) => (
        <CredentialField
          key={name}
          name={name}
          platform={platform.name}
          stored={storedIn(name)}
          value={typed[name] ?? storedIn(name)}
          onValueChange={(text) => {
            const { [name]: _, ...others } = typed
            setTyped(text === storedIn(name) ? others : { ...typed, [name]: text })
          }}
        />
      ))}
      {hasCodes && (
        <>
          <SwitchRow
            label={localized('Enable OTP', 'تفعيل OTP')}
            description={localized(
              'Allow sending verification codes via this platform',
              'السماح بإرسال رموز التحقق عبر هذه المنصة',
            )}
            checked={form.otpEnabled}
            onChange={(otpEnabled) => change({ otpEnabled })}
            testId="switch-otp-enabled"
          />
          <NumberFormRow
            id="otp-expiry"
            label={localized('OTP Expiry (seconds)', 'مدة صلاحية OTP (ثانية)')}
            hint={
              platform.requiredFields.length > 0 &&
              `${localized('Required OTP fields:', 'الحقول المطلوبة للـ OTP:')} ${platform.requiredFields.join(', ')}`
            }
            isWhole
            placeholder={USUAL_LIFETIME}
            value={form.otpExpiry}
            onValueChange={(otpExpiry) => change({ otpExpiry })}
            data-testid="input-otp-expiry"
          />
        </>
      )}
      {verification && <VerificationBox verification={verification} />}
      <DialogFooter>
        <Button
          type="button"
          variant="secondary"
          loading={verifying.isSending}
          disabled={saving.isSending}
          onClick={() => verifying.run()}
          data-testid="button-test-settings"
        >
          {localized('Verify now', 'تحقق الآن')}
        </Button>
        <Button
          type="button"
          variant="outline"
          disabled={saving.isSending}
          onClick={onClose}
          data-testid="button-cancel-settings"
        >
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button type="submit" loading={saving.isSending} data-testid="button-save-settings">
          {localized('Save', 'حفظ')}
        </Button>
      </DialogFooter>
    </Form>
  )
}

interface CredentialFieldProps {
  name: string
  platform: string
  stored: string
  value: string
  onValueChange: (text: string) => void
}

function CredentialField({ name, platform, stored, value, onValueChange }: CredentialFieldProps) {
  const { localized } = useI18n()
  const look = Object.hasOwn(credentialLabels, name) ? credentialLabels[name] : undefined
  const label = look ? localized(look.text, look.textAr) : name
  if (name === 'otpTemplate') {
    return (
      <FormRow label={label} htmlFor={name}>
        <Textarea
          id={name}
          rows={3}
          dir="auto"
          placeholder={localized('Your verification code is: {{code}}', 'رمز التحقق الخاص بك هو: {{code}}')}
          value={value}
          onChange={({ target }) => onValueChange(target.value)}
          data-testid={`input-${name}`}
        />
      </FormRow>
    )
  }
  return (
    <TextFormRow
      id={name}
      label={label}
      dir="ltr"
      // Otherwise the browser fills in the password of whoever is signed in.
      type={isMasked(name) ? 'password' : 'text'}
      autoComplete={isMasked(name) ? 'new-password' : 'off'}
      placeholder={label}
      hint={
        name === 'callbackUrl' && (
          <>
            {localized('Expected callback path:', 'المسار المتوقع:')} <bdi>/api/auth/social/{platform}/callback</bdi>
          </>
        )
      }
      error={
        isHalfMask(value, stored) &&
        localized('Enter the whole value, or leave it as it was.', 'أدخل القيمة كاملة، أو اتركها كما كانت.')
      }
      onFocus={({ currentTarget }) => value === stored && isMasked(name) && currentTarget.select()}
      value={value}
      onValueChange={onValueChange}
      data-testid={`input-${name}`}
    />
  )
}
