import { CircleCheck, CircleMinus, CircleX, TriangleAlert } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import {
  adminRequest,
  configSourceLabel,
  credentialLabels,
  describeError,
  fieldsForPlatform,
  isMasked,
  PLATFORMS,
  readVerification,
  resolutionModeLabel,
  type SocialPlatform,
  type Verification,
} from '@/admin/platform/social-platforms/provider-records'
import { useApiAction } from '@/core/api/use-api-action'
import { NumberFormRow } from '@/core/shared/number-form-row'
import { SettingsGroup, SwitchRow } from '@/core/shared/settings-card'
import { TextFormRow } from '@/core/shared/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from '@/kit/accordion'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'
import { toast } from '@/kit/toast-manager'

/** What the provider can do decides what is offered; a switch for codes starts as stored unless they can't be sent. */
function formOf(platform: SocialPlatform) {
  const { type, canSignIn, canSendCodes, credentials, otpEnabled, otpExpiry, resolutionMode } = platform
  const isReported = canSignIn !== undefined || canSendCodes !== undefined
  const possible = canSignIn && canSendCodes ? type : canSignIn ? 'oauth' : 'otp'
  return {
    credentials,
    otpEnabled: otpEnabled && canSendCodes !== false,
    otpExpiry: String(otpExpiry),
    type: isReported ? possible : type,
    oauthResolutionMode: resolutionMode,
  }
}

/** One provider as it stood when the dialog opened. */
export function PlatformSettings({ platform, onClose }: { platform: SocialPlatform; onClose: () => void }) {
  const { localized } = useI18n()
  const [form, setForm] = useState(() => formOf(platform))
  const [verification, setVerification] = useState<Verification | null>(null)
  const path = `${PLATFORMS}/${encodeURIComponent(platform.id)}`
  const verifying = useApiAction(async () => readVerification(await adminRequest('POST', `${path}/test`)), {
    then: (result) => {
      setVerification(result)
      toast({
        variant: result.isReady ? undefined : 'destructive',
        title: localized('Verification completed', 'تم تشغيل التحقق'),
        description: result.isReady
          ? localized('Configuration is production-ready', 'الإعدادات جاهزة للتشغيل')
          : localized('Configuration still has issues', 'الإعدادات تحتاج تصحيح'),
      })
    },
    failed: (error) => ({
      variant: 'destructive',
      title: localized('Verification failed', 'فشل التحقق'),
      description: describeError(error),
    }),
  })
  const saving = useApiAction(
    () => {
      const { credentials, otpExpiry, ...settings } = form
      return adminRequest('PATCH', path, { ...credentials, ...settings, otpExpiry: Number(otpExpiry) })
    },
    {
      refreshes: [[PLATFORMS], ['/api/social-platforms']],
      done: { title: localized('Saved', 'تم الحفظ'), description: localized('Platform settings saved', 'تم حفظ إعدادات المنصة') },
      failed: (error) => ({
        variant: 'destructive',
        title: localized('Error', 'خطأ'),
        description: localized('Failed to save settings: ', 'فشل حفظ الإعدادات: ') + describeError(error),
      }),
      then: onClose,
    },
  )
  const canSignIn = platform.canSignIn !== false
  const canSendCodes = platform.canSendCodes !== false
  const hasCodes = form.type !== 'oauth' && canSendCodes
  const fields = [...new Set([...fieldsForPlatform(platform), ...(hasCodes ? platform.requiredFields : [])])]
  const submit = () => {
    const seconds = Number(form.otpExpiry)
    if (form.type !== 'oauth' && (seconds < 60 || seconds > 600)) {
      toast({
        variant: 'destructive',
        title: localized('Invalid OTP value', 'قيمة OTP غير صالحة'),
        description: localized('OTP expiry must be between 60 and 600 seconds', 'مدة OTP يجب أن تكون بين 60 و 600 ثانية'),
      })
      return
    }
    saving.run()
  }
  const usages = [
    canSignIn && { value: 'oauth', label: localized('Login Only', 'تسجيل دخول فقط') },
    canSendCodes && { value: 'otp', label: localized('OTP Only', 'OTP فقط') },
    canSignIn && canSendCodes && { value: 'both', label: localized('Login + OTP', 'تسجيل دخول + OTP') },
  ].filter((usage) => usage !== false)
  return (
    <form
      className="flex flex-col gap-4"
      autoComplete="off"
      onSubmit={(event) => {
        event.preventDefault()
        submit()
      }}
    >
      <SourceBox platform={platform} />
      <Guides />
      <FormRow label={localized('Usage Type', 'نوع الاستخدام')} htmlFor="platform-type">
        <Select
          id="platform-type"
          value={form.type}
          onValueChange={(type) => setForm({ ...form, type })}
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
            onValueChange={(oauthResolutionMode) => setForm({ ...form, oauthResolutionMode })}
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
          value={form.credentials[name] ?? ''}
          onValueChange={(text) => setForm({ ...form, credentials: { ...form.credentials, [name]: text } })}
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
            onChange={(otpEnabled) => setForm({ ...form, otpEnabled })}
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
            placeholder="300"
            value={form.otpExpiry}
            onValueChange={(text) => setForm({ ...form, otpExpiry: Number(text) > 0 ? text : '300' })}
            data-testid="input-otp-expiry"
          />
        </>
      )}
      {verification && <VerificationBox verification={verification} />}
      <DialogFooter>
        <Button
          type="button"
          variant="secondary"
          loading={verifying.isPending}
          disabled={saving.isPending}
          onClick={() => verifying.run()}
          data-testid="button-test-settings"
        >
          {localized('Verify now', 'تحقق الآن')}
        </Button>
        <Button
          type="button"
          variant="outline"
          disabled={saving.isPending}
          onClick={onClose}
          data-testid="button-cancel-settings"
        >
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button type="submit" loading={saving.isPending} data-testid="button-save-settings">
          {localized('Save', 'حفظ')}
        </Button>
      </DialogFooter>
    </form>
  )
}

interface CredentialFieldProps {
  name: string
  platform: string
  value: string
  onValueChange: (text: string) => void
}

function CredentialField({ name, platform, value, onValueChange }: CredentialFieldProps) {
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
        name === 'callbackUrl' &&
        `${localized('Expected callback path:', 'المسار المتوقع:')} /api/auth/social/${platform}/callback`
      }
      value={value}
      onValueChange={onValueChange}
      data-testid={`input-${name}`}
    />
  )
}

function Warning({ children, isGrave = false }: { children: ReactNode; isGrave?: boolean }) {
  return (
    <p className={`flex items-start gap-2 ${isGrave ? 'text-destructive-text' : 'text-warning'}`}>
      <TriangleAlert className="mt-0.5 size-4 shrink-0" aria-hidden /> <span className="wrap-anywhere">{children}</span>
    </p>
  )
}

/** Where the credentials in use come from. */
function SourceBox({ platform }: { platform: SocialPlatform }) {
  const { localized } = useI18n()
  const [mode, modeAr] = resolutionModeLabel(platform.resolutionMode)
  const [source, sourceAr] = configSourceLabel(platform.configSource)
  return (
    <SettingsGroup framed title={localized('Config Source + Compatibility', 'مصدر الإعدادات + التوافق')}>
      <div className="flex flex-col gap-1 text-sm text-muted-foreground">
        {platform.oauth.isEnabled && (
          <>
            <p>{localized(`Resolution mode: ${mode}`, `نمط حل المصدر: ${modeAr}`)}</p>
            <p>{localized(`Effective source: ${source}`, `المصدر الفعلي الحالي: ${sourceAr}`)}</p>
            <p dir="auto">{platform.selectedReason}</p>
          </>
        )}
        {platform.envFields.length > 0 && (
          <p className="wrap-anywhere">
            {localized('Related ENV variables:', 'متغيرات ENV المرتبطة:')} <bdi>{platform.envFields.join(', ')}</bdi>
          </p>
        )}
        {platform.warnings.slice(0, 2).map((warning) => (
          <Warning key={warning}>{warning}</Warning>
        ))}
        {platform.credentialConflicts.map((conflict) => (
          <Warning key={conflict} isGrave>
            {conflict}
          </Warning>
        ))}
      </div>
    </SettingsGroup>
  )
}

function Guides() {
  const { localized } = useI18n()
  return (
    <Accordion>
      <AccordionItem value="flow">
        <AccordionTrigger>{localized('Login Flow (Web + App)', 'تدفق تسجيل الدخول (ويب + تطبيق)')}</AccordionTrigger>
        <AccordionContent className="flex flex-col gap-2">
          <p>
            {localized(
              'Web: clicking Google icon opens OAuth popup, confirms login, then returns automatically.',
              'الويب: الضغط على أيقونة Google يفتح نافذة منبثقة OAuth ثم يتم التأكيد والعودة تلقائيا.',
            )}
          </p>
          <p>
            {localized(
              'App: system browser is used, then it returns via /auth/callback to complete secure sign-in.',
              'التطبيق: يتم فتح متصفح النظام ثم العودة عبر /auth/callback لإكمال تسجيل الدخول بشكل آمن.',
            )}
          </p>
        </AccordionContent>
      </AccordionItem>
      <AccordionItem value="policy">
        <AccordionTrigger>{localized('Admin vs .env Policy', 'سياسة Admin مقابل .env')}</AccordionTrigger>
        <AccordionContent className="flex flex-col gap-2">
          <p>
            {localized(
              'Precedence is configurable per provider: ENV-first or Admin-first.',
              'الأولوية قابلة للتغيير لكل منصة: ENV أولاً أو الأدمن أولاً.',
            )}
          </p>
          <p>
            {localized(
              'When ENV and Admin values differ, conflict diagnostics will explain why and which source is active.',
              'عند وجود قيم مختلفة بين المصدرين ستظهر تحذيرات تعارض مع السبب والمصدر الفعلي المستخدم.',
            )}
          </p>
        </AccordionContent>
      </AccordionItem>
    </Accordion>
  )
}

function VerificationBox({ verification }: { verification: Verification }) {
  const { localized } = useI18n()
  const { isReady, checks, issues } = verification
  const passed = checks.filter(({ status }) => status === 'pass').length
  const mark = (status: string) =>
    status === 'pass' ? (
      <CircleCheck className="size-4 shrink-0 text-success" aria-hidden />
    ) : status === 'fail' ? (
      <CircleX className="size-4 shrink-0 text-destructive-text" aria-hidden />
    ) : (
      <CircleMinus className="size-4 shrink-0 text-muted-foreground" aria-hidden />
    )
  return (
    <div role="status" className="flex flex-col gap-2 rounded-md border p-3 text-sm">
      <p className="flex items-center gap-2 font-semibold">
        {mark(isReady ? 'pass' : 'fail')}
        <span className="flex-1">
          {isReady
            ? localized('Verification: Ready', 'تم التحقق: جاهز')
            : localized('Verification: Needs fixes', 'تم التحقق: يحتاج إصلاح')}
        </span>
        <Badge variant="secondary">
          <bdi>{`${passed}/${checks.length}`}</bdi> {localized('passed', 'نجح')}
        </Badge>
      </p>
      {issues.slice(0, 4).map((issue) => (
        <Warning key={issue} isGrave>
          {issue}
        </Warning>
      ))}
      {checks.map(({ name, status, detail }) => (
        <p key={name} className="flex items-center gap-2 rounded-md border px-2 py-1.5">
          {mark(status)} <strong>{name}</strong>
          <span className="ms-auto text-end text-muted-foreground">{detail}</span>
        </p>
      ))}
    </div>
  )
}
