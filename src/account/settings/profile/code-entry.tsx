/*
 * Takes the one-time code sent to an email address or phone and has the server verify it. The
 * parent owns the sending: it supplies the message, the code length and the time for a resend, and
 * is told of cancelling, resending and success. This form keeps only the digits typed. After a
 * successful check it closes itself through `onVerified` and then refreshes the user.
 */
import { Mail, Phone } from 'lucide-react'
import { useState } from 'react'
import { countdownText } from '@/account/settings/profile/contact-codes'
import { contactLabels, type ContactType } from '@/account/settings/profile/profile-values'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { readJsonRecord } from '@/core/api/read-json-record'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { textOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { latinDigits } from '@/core/helpers/latin-digits'
import { useNow } from '@/core/helpers/use-now'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { Notice } from '@/kit/notice'

interface CodeEntryProps {
  type: ContactType
  message?: string
  /**
   * How many digits make a complete code: input is cut to this length, and nothing is sent before
   * it is reached.
   */
  length: number
  /** When another code may be asked for. */
  resendAt: number
  /**
   * Concerns the sending of a code by the parent; the checking of one has its own
   * `verify.isSending`.
   */
  isSending: boolean
  onResend: () => void
  onCancel: () => void
  onVerified: () => void
}

export function CodeEntry(props: CodeEntryProps) {
  const { type, message, length, resendAt, isSending, onCancel, onVerified } = props
  const { t } = useI18n()
  const { refreshUser } = useAuth()
  const { success } = useSettingsToasts()
  // Holds digits only, at most `length` of them: with length 6, a pasted "12-34 567" becomes
  // "123456". `latinDigits` has to run before the filter, because \D removes everything but 0 to
  // 9, including the digits of other scripts.
  const [code, setCode] = useState('')
  // `resendAt` is a time in milliseconds. Rounding up keeps the resend button disabled until the
  // wait is fully over: 1500 ms left counts as 2 seconds and shows "00:02". Once the time has
  // passed, the result stays at 0 rather than going negative.
  const secondsLeft = Math.max(0, Math.ceil((resendAt - useNow(true, resendAt)) / 1000))

  const verify = useApiAction(
    async () => {
      // The code is read from state, so `run` needs no argument. Only the type of contact is sent
      // with it, not the address or number.
      const response = await sendApiRequest('POST', '/api/auth/otp/verify', { contactType: type, code })
      // The server's own message is returned, for `success` to use.
      return textOf((await readJsonRecord(response)).message)
    },
    {
      done: success,
      // The entry closes first: the last verified contact takes the whole card away.
      then: () => {
        onVerified()
        // Not awaited, as the entry has already been closed by then.
        void refreshUser()
      },
    },
  )
  return (
    <form
      noValidate
      onSubmit={(event) => {
        // Keeps the browser from submitting the form itself, which would reload the page.
        event.preventDefault()
        // Repeats the condition of the verify button, so an incomplete code isn't sent however the
        // submit came about.
        if (code.length === length) verify.run()
      }}
      className="flex flex-col gap-4"
    >
      <Notice
        icon={type === 'email' ? Mail : Phone}
        title={t('settings.enterVerificationCode', { type: t(contactLabels[type]) })}
      >
        {message}
      </Notice>
      <FormRow label={t('settings.verificationCodeLabel')} htmlFor="contact-code">
        <Input
          id="contact-code"
          autoFocus
          value={code}
          onChange={(event) => setCode(latinDigits(event.target.value).replace(/\D/g, '').slice(0, length))}
          placeholder={t('settings.otpPlaceholder')}
          inputMode="numeric"
          autoComplete="one-time-code"
          dir="ltr"
          className="h-14 text-center font-mono text-xl tracking-[0.3em] placeholder:font-sans placeholder:text-sm placeholder:tracking-normal"
          data-testid="input-otp-code"
        />
      </FormRow>
      <div className="flex flex-wrap items-center justify-between gap-2 rounded-md border border-dashed px-3 py-1 text-sm text-muted-foreground">
        <span className="tabular">
          {secondsLeft > 0 ? t('settings.resendCodeIn', { time: countdownText(secondsLeft) }) : t('settings.resendCodeReady')}
        </span>
        <Button
          variant="ghost"
          size="sm"
          loading={isSending}
          disabled={secondsLeft > 0}
          onClick={props.onResend}
          data-testid="button-resend-otp"
        >
          {t('settings.resendCode')}
        </Button>
      </div>
      <div className="grid grid-cols-2 gap-2">
        <Button variant="secondary" disabled={verify.isSending} onClick={onCancel} data-testid="button-cancel-verify">
          {t('common.cancel')}
        </Button>
        <Button type="submit" loading={verify.isSending} disabled={code.length !== length} data-testid="button-verify-otp">
          {t('settings.verify')}
        </Button>
      </div>
    </form>
  )
}
