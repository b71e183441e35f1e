/*
 * Asks for proof of identity before a held profile save goes through. The user picks one of the
 * offered methods; for e-mail and phone, CodeRequest sends a code on demand, while a two-factor
 * code needs no sending. The typed code and the method go to onConfirm, and the parent repeats the
 * save with them. Method and code live here just for one demand, because the parent mounts a new
 * instance for each round.
 */
import { ShieldCheck } from 'lucide-react'
import { useState } from 'react'
import { sendContactCode } from '@/account/settings/profile/contact-codes'
import { contactLabels, maskEmail, maskPhone, type SecurityMethod } from '@/account/settings/profile/profile-values'
import type { HeldSave, SecurityProof } from '@/account/settings/profile/use-profile-save'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { useApiAction } from '@/core/actions/use-api-action'
import type { User } from '@/core/session/user'
import { latinDigits } from '@/core/helpers/latin-digits'
import { TextFormRow } from '@/core/parts/text-form-row'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'
import { toast } from '@/kit/toast-manager'

const methodLabels = { two_factor: 'settings.twoFactorAuth', ...contactLabels } as const

/** Where a screen is short, the block would open out of sight. */
const bringIntoView = (element: HTMLElement | null) => element?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })

interface SecurityCheckProps {
  held: HeldSave
  user: User
  isSaving: boolean
  onConfirm: (proof: SecurityProof) => void
  onCancel: () => void
}

/** Asks for a code that only the account's owner can have. */
export function SecurityCheck({ held, user, isSaving, onConfirm, onCancel }: SecurityCheckProps) {
  const { t } = useI18n()
  const { methods } = held
  // Read on mount alone, which suffices as a new round remounts the component. Two-factor comes
  // first wherever it is offered, else the first method in the list; an empty list gives undefined
  // and nothing is shown.
  const [method, setMethod] = useState<SecurityMethod | undefined>(methods.includes('two_factor') ? 'two_factor' : methods[0])
  const [code, setCode] = useState('')
  // Derived on each render, so the field keeps what was typed while the checks and the request use
  // the converted, trimmed form: ' 123 ' counts as 3 and cannot be confirmed.
  const securityCode = latinDigits(code).trim()
  if (method === undefined) return null
  // bringIntoView is declared outside the component, so the ref callback stays the same between
  // renders and the block scrolls into view when it appears, not at each keystroke.
  return (
    <Notice
      ref={bringIntoView}
      tone="warning"
      icon={ShieldCheck}
      title={t('settings.security')}
      className="scroll-mb-24"
      data-testid="profile-security-challenge"
    >
      <p className="text-muted-foreground">{t('settings.verificationDescription')}</p>
      <form
        noValidate
        onSubmit={(event) => {
          event.preventDefault()
          // The same minimum of 4 disables the confirm button below; the two must change together.
          if (securityCode.length >= 4) onConfirm({ securityMethod: method, securityCode })
        }}
        className="mt-2 flex flex-col gap-4"
      >
        <div className="flex flex-wrap gap-2">
          {methods.map((offered) => (
            <Button
              key={offered}
              size="sm"
              variant={offered === method ? 'default' : 'outline'}
              aria-pressed={offered === method}
              className="h-auto min-h-9 max-w-full py-1.5 whitespace-normal"
              onClick={() => {
                setMethod(offered)
                // A code belongs to the method it was made for, so it does not carry over.
                setCode('')
              }}
              data-testid={`button-profile-security-method-${offered}`}
            >
              {t(methodLabels[offered])}
            </Button>
          ))}
        </div>
        {method !== 'two_factor' && <CodeRequest key={method} method={method} contact={user[method] ?? ''} />}
        <TextFormRow
          id="profile-security-code"
          label={t(method === 'two_factor' ? 'settings.twoFactorCode' : 'settings.verificationCodeLabel')}
          value={code}
          onValueChange={setCode}
          placeholder={t('settings.otpPlaceholder')}
          inputMode="numeric"
          autoComplete="one-time-code"
          maxLength={12}
          data-testid="input-profile-security-code"
        />
        <div className="grid grid-cols-2 gap-2">
          <Button variant="secondary" disabled={isSaving} onClick={onCancel} data-testid="button-cancel-profile-security">
            {t('common.cancel')}
          </Button>
          <Button
            type="submit"
            loading={isSaving}
            disabled={securityCode.length < 4}
            data-testid="button-confirm-profile-security"
          >
            {t('common.confirm')}
          </Button>
        </div>
      </form>
    </Notice>
  )
}

/** The code goes to the contact on record, never to the one that is to take its place. */
function CodeRequest({ method, contact }: { method: 'email' | 'phone'; contact: string }) {
  const { t, localized } = useI18n()
  const { success, failure } = useSettingsToasts()
  // The parent keys this component by method, so a switch from e-mail to phone starts again with
  // nothing sent.
  const [isSent, setSent] = useState(false)
  const { run, isSending } = useApiAction(() => sendContactCode(method, contact), {
    done: ({ message }) => success(message || t('settings.otpSent')),
    failed: localized('Failed to send security code', 'تعذر إرسال رمز الأمان'),
    // Removes the hint that no code has been sent and shows the sent line; the button stays, for
    // another code.
    then: () => setSent(true),
  })
  // With no contact on record there is nowhere to send a code, so this shows a failure and makes
  // no request.
  const send = () => (contact === '' ? toast(failure(t('settings.profileUpdateFailed'))) : run())
  return (
    <div className="flex flex-wrap items-center gap-x-3 gap-y-2">
      {!isSent && contact !== '' && (
        <p className="basis-full">
          <FilledText
            text={t('settings.noCodeYet')}
            parts={{
              button: t('settings.resendCode'),
              target: <bdi dir="ltr">{method === 'email' ? maskEmail(contact) : maskPhone(contact)}</bdi>,
            }}
          />
        </p>
      )}
      <Button variant="outline" loading={isSending} onClick={send} data-testid="button-send-profile-security-otp">
        {t('settings.resendCode')}
      </Button>
      {isSent && <p className="text-sm text-success">{t('settings.otpSent')}</p>}
    </div>
  )
}
