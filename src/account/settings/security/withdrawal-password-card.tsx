/*
 * Shows whether a withdrawal password is set and lets the user set or replace it. The preferences
 * query supplies the server's answer, WithdrawalPassword combines it with what has just been done
 * on the page, and the form checks the fields and sends them. After a success the form reports
 * back through onSet, so the page shows the new state at once while the preferences are read
 * again.
 */
import { useQuery } from '@tanstack/react-query'
import { KeyRound } from 'lucide-react'
import { type FormEvent, useState } from 'react'
import { preferencesQuery } from '@/account/settings/preferences/preferences'
import { withdrawalPasswordFault } from '@/account/settings/security/password-rules'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard, SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

/**
 * Named as withdrawalPasswordFault expects them, so the whole object can be passed to it.
 */
const empty = { newPassword: '', confirmPassword: '', currentPassword: '' }
/** Browsers keep nothing of a one-time code, so this password never takes the place of the account's own. */
const notKept = 'one-time-code'
/**
 * field is the key in the values, name ends the id and the test id, label and placeholder are keys
 * of the catalogue. The last row asks for the login password, the one that a browser may fill in.
 */
const fields = [
  {
    field: 'newPassword',
    name: 'new-password',
    label: 'settings.newWithdrawalPassword',
    placeholder: 'settings.newWithdrawalPasswordPlaceholder',
    autoComplete: notKept,
  },
  {
    field: 'confirmPassword',
    name: 'confirm-password',
    label: 'settings.confirmWithdrawalPassword',
    placeholder: 'settings.confirmWithdrawalPasswordPlaceholder',
    autoComplete: notKept,
  },
  {
    field: 'currentPassword',
    name: 'login-password',
    label: 'settings.currentLoginPassword',
    placeholder: 'settings.loginPasswordPlaceholder',
    autoComplete: 'current-password',
  },
] as const

export function WithdrawalPasswordCard() {
  const { t } = useI18n()
  const { data, error, refetch } = useQuery(preferencesQuery)
  // An answer already loaded stays on the page if a later read fails; the error shows when there
  // is none.
  return (
    <SettingsCard
      icon={KeyRound}
      title={t('settings.withdrawalPassword')}
      description={t('settings.withdrawalPasswordDescription')}
    >
      {data !== undefined ? (
        <WithdrawalPassword stated={data.withdrawalPasswordEnabled} />
      ) : error === null ? (
        <CardSkeleton rows={1} />
      ) : (
        <QueryErrorState error={error} onRetry={() => void refetch()} />
      )}
    </SettingsCard>
  )
}

/**
 * stated is undefined where the preferences don't say. That starts as not required, and later on
 * it changes nothing.
 */
function WithdrawalPassword({ stated }: { stated: boolean | undefined }) {
  const { t } = useI18n()
  // Kept apart from stated because it can run ahead of it, from a successful send until the new
  // preferences arrive.
  const [isRequired, setRequired] = useState(stated === true)
  // The last answer that was taken over. Say it is false and a password gets set: onSet makes
  // isRequired true, while stated and lastStated are both still false, so nothing is undone. When
  // the refresh brings true, the two differ and the answer is taken over.
  const [lastStated, setLastStated] = useState(stated)
  // Only a changed answer counts: just after a password was set, the old one is still here.
  if (stated !== undefined && stated !== lastStated) {
    // Without this line the condition would hold again in the next pass, and React would render in
    // a loop.
    setLastStated(stated)
    setRequired(stated)
  }
  // Switching on just opens the form; nothing is required until it has been sent. Switching off
  // closes the form, and the switch still shows on if a password is required.
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <SwitchRow
        label={t('settings.enableWithdrawalPassword')}
        description={t('settings.enableWithdrawalPasswordDesc')}
        // The server knows no way to drop the password again: the switch stays on as long as it is asked for.
        checked={isRequired || isOpen}
        onChange={setOpen}
        testId="switch-withdrawal-password"
      />
      {isOpen && (
        <WithdrawalPasswordForm
          onSet={() => {
            // Goes together with closing the form: the switch is on through either flag, so with
            // isOpen alone changed it would drop to off until the preferences are read again.
            setRequired(true)
            setOpen(false)
          }}
        />
      )}
      {isRequired && !isOpen && (
        <Button
          variant="outline"
          onClick={() => setOpen(true)}
          className="sm:self-start"
          data-testid="button-reset-withdrawal-password"
        >
          <KeyRound aria-hidden /> {t('settings.resetWithdrawalPassword')}
        </Button>
      )}
    </>
  )
}

/**
 * Rendered while open, so closing it discards what was typed and the next opening starts with
 * empty fields.
 */
function WithdrawalPasswordForm({ onSet }: { onSet: () => void }) {
  const { t } = useI18n()
  const { success } = useSettingsToasts()
  const [values, setValues] = useState(empty)
  // The request uses other names than the form: newPassword goes as password, currentPassword as
  // loginPassword. The repeated password isn't sent.
  const { run, refuse, isSending } = useApiAction(
    ({ newPassword, currentPassword }: typeof empty) =>
      sendApiRequest('POST', '/api/user/withdrawal-password', { password: newPassword, loginPassword: currentPassword }),
    {
      refreshes: [preferencesQuery.queryKey],
      done: success(t('settings.withdrawalPasswordSetSuccess')),
      failed: t('settings.withdrawalPasswordSetFailed'),
      then: onSet,
    },
  )
  const submit = (event: FormEvent) => {
    event.preventDefault()
    // There is one fault for the form as a whole, so it is told through refuse and not at a field
    // as in the card for the account's password. With 'pin', 'pan' and no login password, the
    // mismatch is told; the missing field comes up at the next try.
    const fault = withdrawalPasswordFault(values)
    if (fault === undefined) run(values)
    else refuse(t(fault))
  }
  return (
    <form noValidate onSubmit={submit} className="flex flex-col gap-4 border-t pt-4">
      {fields.map(({ field, name, label, placeholder, autoComplete }) => (
        <TextFormRow
          key={field}
          id={`withdrawal-${name}`}
          type="password"
          label={t(label)}
          placeholder={t(placeholder)}
          autoComplete={autoComplete}
          value={values[field]}
          onValueChange={(value) => setValues((held) => ({ ...held, [field]: value }))}
          data-testid={`input-withdrawal-${name}`}
        />
      ))}
      <Button type="submit" loading={isSending} className="sm:self-start" data-testid="button-set-withdrawal-password">
        {t('settings.setWithdrawalPassword')}
      </Button>
    </form>
  )
}
