/*
 * Changes the account password once the typed values pass the local rules. The three fields share
 * one state object, and a submit runs it through passwordErrors: with no errors the request goes
 * out, otherwise the messages of the rows are switched on. The repeated password is compared here
 * and isn't part of the request. A successful change empties the fields.
 */
import { Shield } from 'lucide-react'
import { type FormEvent, useState } from 'react'
import { passwordErrors } from '@/account/settings/security/password-rules'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import { SettingsCard } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

const empty = { currentPassword: '', newPassword: '', confirmPassword: '' }
/**
 * Each field name does triple duty: 'newPassword' picks values.newPassword, errors.newPassword and
 * the label settings.newPassword. Renaming one means renaming it in the rules and the catalogue
 * too.
 */
const fields = [
  { field: 'currentPassword', testId: 'input-current-password', autoComplete: 'current-password' },
  { field: 'newPassword', testId: 'input-new-password', autoComplete: 'new-password' },
  { field: 'confirmPassword', testId: 'input-confirm-password', autoComplete: 'new-password' },
] as const

export function PasswordCard() {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const { success } = useSettingsToasts()
  const [values, setValues] = useState(empty)
  const [isChecked, setChecked] = useState(false)
  // Worked out at each render while isChecked holds, so after a refused submit a message goes as
  // soon as its field is mended. Before that, nothing is reported.
  const errors = isChecked ? passwordErrors(values) : {}
  const { run, isSending } = useApiAction(
    ({ currentPassword, newPassword }: typeof empty) =>
      sendApiRequest('POST', '/api/user/change-password', { currentPassword, newPassword }),
    {
      done: success(t('settings.passwordChanged')),
      failed: localized('Failed to change password', 'تعذر تغيير كلمة المرور'),
      // The submit that led here had set isChecked to false, so the emptied fields aren't reported
      // as missing.
      then: () => setValues(empty),
    },
  )
  const submit = (event: FormEvent) => {
    event.preventDefault()
    // Checked afresh instead of reading errors, which stays empty until a submit has been refused.
    const isRight = Object.keys(passwordErrors(values)).length === 0
    setChecked(!isRight)
    if (isRight) run(values)
  }
  return (
    <SettingsCard icon={Shield} title={t('settings.changePassword')} description={t('settings.changePasswordDescription')}>
      <form noValidate onSubmit={submit} className="flex flex-col gap-4">
        {/* Tells the browser whose password it may keep. */}
        <input hidden readOnly autoComplete="username" value={user?.accountId ?? user?.username ?? ''} />
        {fields.map(({ field, testId, autoComplete }) => (
          <TextFormRow
            key={field}
            id={`change-${field}`}
            type="password"
            label={t(`settings.${field}`)}
            autoComplete={autoComplete}
            value={values[field]}
            onValueChange={(value) => setValues((held) => ({ ...held, [field]: value }))}
            error={errors[field]}
            data-testid={testId}
          />
        ))}
        <Button type="submit" loading={isSending} className="sm:self-start" data-testid="button-change-password">
          {t('settings.updatePassword')}
        </Button>
      </form>
    </SettingsCard>
  )
}
