/*
 * Two forms for an account with two-factor sign-in on: one has new backup codes mailed, the other
 * turns the protection off. Each holds the typed password in its own state and sends it along with
 * the request. After a success it empties the field, has the status query refreshed and calls back
 * to the card, which keeps track of awaited and uncopied codes. The two don't share a password, so
 * it is typed for each action separately.
 */
import { Mail } from 'lucide-react'
import { type FormEvent, useState } from 'react'
import { isGmailAddress, twoFactorStatusQuery } from '@/account/settings/security/two-factor'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { readJsonRecord } from '@/core/api/read-json-record'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { textOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { SettingsGroup } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

/**
 * Makes a form handler out of an action and stops the browser's own submit, which would load the
 * page anew. It calls run at each submit, so the check of the input belongs in the function passed
 * in.
 */
const onSubmit = (run: () => void) => (event: FormEvent) => {
  event.preventDefault()
  run()
}

/** New backup codes by mail. They never come to the page. */
export function BackupMail({ onSent }: { onSent: () => void }) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const { success } = useSettingsToasts()
  const [password, setPassword] = useState('')
  // With no user or no address this is false: the warning shows and the form can't be sent.
  const isEligible = isGmailAddress(user?.email)
  // The answer is read for the address in sentTo alone. The status is refreshed because a new set
  // can change the number of codes it reports as remaining.
  const { run, isSending } = useApiAction(
    async () => readJsonRecord(await sendApiRequest('POST', '/api/auth/2fa/send-backup-to-gmail', { password })),
    {
      refreshes: [twoFactorStatusQuery.queryKey],
      // Without an address in the answer, the message would end in a space; trim takes that off.
      done: ({ sentTo }) => success(`${t('settings.gmailBackupSent')} ${textOf(sentTo)}`.trim()),
      failed: localized('Failed to send backup codes', 'تعذر إرسال الرموز الاحتياطية'),
      // onSent makes the card stop waiting for codes: with a new set in the mail, the notice about
      // lost ones has served its purpose and goes.
      then: () => {
        setPassword('')
        onSent()
      },
    },
  )
  // Used by the submit handler as well as by the button, so the two can't disagree. The password
  // is compared as typed, so one made of spaces counts as filled in.
  const canSend = isEligible && password !== ''
  return (
    <SettingsGroup icon={Mail} title={t('settings.gmailBackup')} description={t('settings.gmailBackupDescription')}>
      <form noValidate onSubmit={onSubmit(() => canSend && run())} className="flex flex-col gap-4">
        <TextFormRow
          id="gmail-backup-address"
          label={t('settings.gmailBackupAddress')}
          value={user?.email ?? ''}
          onValueChange={() => undefined}
          readOnly
          placeholder={t('settings.gmailBackupMissing')}
          dir="ltr"
          className="text-muted-foreground rtl:text-right"
          data-testid="input-gmail-backup-address"
        />
        {!isEligible && (
          <p className="text-sm text-destructive-text" data-testid="text-gmail-required-warning">
            {t('settings.gmailBackupRequired')}
          </p>
        )}
        <TextFormRow
          id="gmail-backup-password"
          type="password"
          label={t('settings.gmailBackupPassword')}
          placeholder={t('settings.currentPassword')}
          autoComplete="current-password"
          value={password}
          onValueChange={setPassword}
          data-testid="input-gmail-backup-password"
        />
        <Button
          type="submit"
          loading={isSending}
          disabled={!canSend}
          className="sm:self-start"
          data-testid="button-send-gmail-backup"
        >
          {t('settings.gmailBackupSend')}
        </Button>
      </form>
    </SettingsGroup>
  )
}

/**
 * Needs the password but, unlike BackupMail, no particular address. The card answers onDisabled by
 * clearing the backup codes still shown and the draft of uncopied ones, so leaving the page no
 * longer raises a question about them.
 */
export function DisableTwoFactor({ onDisabled }: { onDisabled: () => void }) {
  const { t, localized } = useI18n()
  const { success } = useSettingsToasts()
  const [password, setPassword] = useState('')
  const { run, isSending } = useApiAction(() => sendApiRequest('POST', '/api/auth/2fa/disable', { password }), {
    refreshes: [twoFactorStatusQuery.queryKey],
    done: success(t('settings.twoFactorDisabledSuccess')),
    failed: localized('Failed to disable 2FA', 'تعذر تعطيل المصادقة الثنائية'),
    // Once the refreshed status says disabled, isOn in the card turns false and this form is no
    // longer rendered.
    then: () => {
      setPassword('')
      onDisabled()
    },
  })
  // The submit handler tests for an empty password itself, so it doesn't depend on the button
  // being disabled.
  return (
    <SettingsGroup title={t('settings.twoFactorDisable')} description={t('settings.twoFactorDisableDescription')}>
      <form noValidate onSubmit={onSubmit(() => password !== '' && run())} className="flex flex-col gap-4">
        <TextFormRow
          id="disable-two-factor-password"
          type="password"
          label={t('settings.twoFactorDisablePassword')}
          placeholder={t('settings.currentPassword')}
          autoComplete="current-password"
          value={password}
          onValueChange={setPassword}
          data-testid="input-disable-two-factor-password"
        />
        <Button
          type="submit"
          variant="destructive"
          loading={isSending}
          disabled={password === ''}
          className="sm:self-start"
          data-testid="button-disable-two-factor"
        >
          {t('settings.twoFactorDisableConfirm')}
        </Button>
      </form>
    </SettingsGroup>
  )
}
