import { KeyRound } from 'lucide-react'
import { type FormEvent, useEffect } from 'react'
import { ButtonPair } from '@/account/sign-in/button-pair'
import { enteredCode } from '@/account/sign-in/entered-code'
import { keepReset } from '@/account/sign-in/kept-step'
import { LabelledValue } from '@/account/sign-in/labelled-value'
import { requestResetCode, resetPassword } from '@/account/sign-in/reset-requests'
import { StepHeading } from '@/account/sign-in/step-heading'
import type { SentReset } from '@/account/sign-in/sign-in-step'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { latinDigits } from '@/core/helpers/latin-digits'
import { TextFormRow } from '@/core/parts/text-form-row'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast-manager'

export interface ResetEntry extends SentReset {
  stage: 'request' | 'new-password' | 'done'
  code: string
  password: string
  confirmation: string
}

export const noReset: ResetEntry = { stage: 'request', identifier: '', sentTo: '', code: '', password: '', confirmation: '' }

/** A closed dialog keeps its step, since a code is on its way, but nothing secret. */
export const withoutSecrets = (entry: ResetEntry): ResetEntry => ({ ...entry, code: '', password: '', confirmation: '' })

interface PasswordResetProps {
  entry: ResetEntry
  onChange: (entry: ResetEntry) => void
}

export function PasswordReset(props: PasswordResetProps) {
  return props.entry.stage === 'request' ? <ResetRequest {...props} /> : <NewPassword {...props} />
}

/** Has a code sent, the first one or another, and goes on to the new password. */
function useCodeRequest({ entry, onChange }: PasswordResetProps) {
  const { t } = useI18n()
  const { run } = useFlow()
  return () =>
    run(async () => {
      const target = await requestResetCode(entry.identifier)
      onChange({ ...entry, stage: 'new-password', sentTo: target ?? '', code: '' })
      const sent = t('auth.resetTokenGenerated')
      toast({
        title: t('common.success'),
        description: target === null ? sent : <LabelledValue label={sent} value={target} />,
      })
    })
}

function ResetRequest(props: PasswordResetProps) {
  const { entry, onChange } = props
  const { t } = useI18n()
  const { busy } = useFlow()
  const requestCode = useCodeRequest(props)

  const request = (event: FormEvent) => {
    event.preventDefault()
    void requestCode()
  }

  return (
    <form onSubmit={request} className="flex flex-col gap-4">
      <StepHeading icon={KeyRound} title={t('auth.resetPassword')} description={t('auth.resetDesc')} />
      <TextFormRow
        id="identifier"
        label={t('auth.identifierLabel')}
        value={entry.identifier}
        onValueChange={(typed) => onChange({ ...entry, identifier: latinDigits(typed) })}
        placeholder={t('auth.enterIdentifier')}
        autoComplete="username"
        autoCapitalize="none"
        spellCheck={false}
        required
        dir="ltr"
        className="text-ellipsis placeholder:text-sm rtl:text-right"
        data-testid="input-forgot-identifier"
      />
      <Button className="w-full" type="submit" loading={busy} data-testid="button-request-reset">
        {t('auth.requestReset')}
      </Button>
    </form>
  )
}

function NewPassword(props: PasswordResetProps) {
  const { entry, onChange } = props
  const { t } = useI18n()
  const requestCode = useCodeRequest(props)
  const { busy, run, showError, closeDialog } = useFlow()
  const { identifier, sentTo } = entry
  useEffect(() => (identifier === '' ? undefined : keepReset({ identifier, sentTo })), [identifier, sentTo])

  const reset = (event: FormEvent) => {
    event.preventDefault()
    if (entry.password !== entry.confirmation) return showError(t('auth.passwordsNoMatch'))
    void run(async () => {
      await resetPassword(entry.code, entry.password)
      toast({ title: t('common.success'), description: t('auth.resetSuccess') })
      closeDialog()
      onChange({ ...noReset, stage: 'done' })
    })
  }

  return (
    <form onSubmit={reset} className="flex flex-col gap-4">
      <StepHeading icon={KeyRound} title={t('auth.setNewPassword')} description={t('auth.newPasswordDesc')} />
      <TextFormRow
        id="resetCode"
        label={t('settings.verificationCodeLabel')}
        hint={sentTo && <FilledText text={t('auth.codeSentTo')} parts={{ target: <bdi>{sentTo}</bdi> }} />}
        value={entry.code}
        onValueChange={(typed) => onChange({ ...entry, code: enteredCode(typed) })}
        placeholder={t('auth.codePlaceholder')}
        autoComplete="one-time-code"
        autoCapitalize="characters"
        spellCheck={false}
        required
        dir="ltr"
        className="rtl:text-right"
        data-testid="input-reset-code"
      />
      <TextFormRow
        id="newPassword"
        label={t('auth.newPassword')}
        type="password"
        value={entry.password}
        onValueChange={(password) => onChange({ ...entry, password })}
        placeholder={t('auth.enterNewPassword')}
        autoComplete="new-password"
        required
        data-testid="input-new-password"
      />
      <TextFormRow
        id="confirmPassword"
        label={t('auth.confirmPassword')}
        type="password"
        value={entry.confirmation}
        onValueChange={(confirmation) => onChange({ ...entry, confirmation })}
        placeholder={t('auth.confirmNewPassword')}
        autoComplete="new-password"
        required
        data-testid="input-confirm-password"
      />
      <Button className="w-full" type="submit" loading={busy} data-testid="button-reset-password">
        {t('auth.resetPassword')}
      </Button>
      <ButtonPair>
        <Button
          className="w-full"
          variant="outline"
          disabled={busy}
          onClick={() => onChange({ ...withoutSecrets(entry), stage: 'request' })}
          data-testid="button-reset-back"
        >
          {t('common.back')}
        </Button>
        <Button
          className="w-full"
          variant="outline"
          disabled={busy}
          onClick={() => void requestCode()}
          data-testid="button-reset-resend"
        >
          {t('settings.resendCode')}
        </Button>
      </ButtonPair>
    </form>
  )
}
