/*
 * Lists the user's unverified contacts and leads one at a time through verification by code. A
 * click on a row asks for a code; the answer opens CodeEntry for that contact and sets its code
 * length and the time of the next request. The entry state names both type and contact, and each
 * render compares it with the current user, so a changed address falls back to the list. Closing
 * the entry or verifying the contact clears that state.
 */
import { Mail, Phone, ShieldCheck } from 'lucide-react'
import { useState } from 'react'
import { CodeEntry } from '@/account/settings/profile/code-entry'
import { sendContactCode } from '@/account/settings/profile/contact-codes'
import { contactLabels, type ContactType } from '@/account/settings/profile/profile-values'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { readErrorBody } from '@/core/api/request-failure'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import type { User } from '@/core/session/user'
import { SettingsCard } from '@/core/parts/settings-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { toast } from '@/kit/toast-manager'

const contacts = [
  { type: 'email', icon: Mail, note: 'settings.emailNotVerified' },
  { type: 'phone', icon: Phone, note: 'settings.phoneNotVerified' },
] as const

/**
 * A missing or empty contact does not count, as there is nothing to send a code to.
 */
const isUnverified = (user: User, type: ContactType) => Boolean(user[type]) && !user[`${type}Verified`]

interface CodeWish {
  type: ContactType
  contact: string
  /** Whether the code entry is open already. */
  isAgain: boolean
}

/** A refusal that names a wait still leads to the code entry: the code sent before it is on its way. */
async function askForCode({ type, contact }: CodeWish) {
  try {
    return { ...(await sendContactCode(type, contact)), refusal: undefined }
  } catch (error) {
    // A refusal without retryAfter counts as a wait of 0 and is thrown on as a plain failure. With
    // retryAfter 30 the result is a wait of 30 and no length, so the length known from before
    // stays in use.
    const { error: refusal, retryAfter = 0 } = readErrorBody(error)
    if (retryAfter <= 0) throw error
    return { refusal, message: undefined, wait: retryAfter, length: undefined }
  }
}

export function ContactVerificationCard() {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const { success, failure } = useSettingsToasts()
  const [entry, setEntry] = useState<{ type: ContactType; contact: string; message?: string } | null>(null)
  // Used until an answer states a length; close goes back to it, so one contact's length does not
  // carry over to the next.
  const [length, setLength] = useState(6)
  /** When another code may be asked for, by contact. */
  const [resendAt, setResendAt] = useState<Readonly<Record<string, number>>>({})
  // Once the contact is changed, the code that went to the old one is worth nothing.
  const opened = entry !== null && user?.[entry.type] === entry.contact ? entry : null

  const failed = localized('Failed to send OTP', 'تعذر إرسال رمز التحقق')
  const { run, isSending, pendingInput } = useApiAction(askForCode, {
    done: ({ refusal, message }) =>
      refusal === undefined ? success(message || t('settings.otpSent')) : failure(refusal || failed),
    failed,
    then: (answer, { type, contact, isAgain }) => {
      // A wait of 42.7 seconds is cut to 42 and stored as now plus 42000 ms; a negative one
      // becomes 0, which means at once. Spreading the old times keeps the waits of other contacts.
      setResendAt((times) => ({ ...times, [contact]: Date.now() + 1000 * Math.max(0, Math.trunc(answer.wait)) }))
      if (answer.length !== undefined) setLength(answer.length)
      // A resend whose answer arrives after the entry was closed leaves it closed. A first request
      // opens the entry, whatever stood there before.
      setEntry((before) => (isAgain && before === null ? null : { type, contact, message: answer.message }))
    },
  })
  // This comes after the hooks, which must run in the same order on each render. It also hides an
  // open entry once no contact is left to verify.
  if (user === null || !contacts.some(({ type }) => isUnverified(user, type))) return null

  const send = (type: ContactType, isAgain: boolean) => {
    const contact = user[type]
    // Without the message, which is about the last code.
    if (isAgain && contact) setEntry({ type, contact })
    if (contact) run({ type, contact, isAgain })
    else toast(failure(t('settings.addContactFirst', { type: t(contactLabels[type]) })))
  }
  const close = () => {
    setEntry(null)
    setLength(6)
  }
  return (
    <SettingsCard icon={ShieldCheck} title={t('settings.verification')} description={t('settings.verificationDescription')}>
      {opened === null ? (
        contacts
          .filter(({ type }) => isUnverified(user, type))
          .map(({ type, icon: Icon, note }) => (
            <div
              key={type}
              className={cn(
                'flex items-center gap-3 rounded-md border px-3 py-2',
                type === 'email' && 'border-warning/25 bg-warning/10',
              )}
            >
              <Icon className="size-5 shrink-0 text-muted-foreground" aria-hidden />
              <div className="flex min-w-0 flex-1 flex-col text-sm">
                <bdi dir="ltr" className="font-medium wrap-anywhere rtl:text-right">
                  {user[type]}
                </bdi>
                <span className="text-xs text-muted-foreground">{t(note)}</span>
              </div>
              <Button
                size="sm"
                disabled={isSending}
                loading={pendingInput?.type === type}
                onClick={() => send(type, false)}
                data-testid={`button-verify-${type}`}
              >
                {t('settings.verify')}
              </Button>
            </div>
          ))
      ) : (
        <CodeEntry
          key={opened.contact}
          type={opened.type}
          message={opened.message}
          length={length}
          resendAt={resendAt[opened.contact] ?? 0}
          isSending={isSending}
          onResend={() => send(opened.type, true)}
          onCancel={close}
          onVerified={() => {
            // Zero lies in the past, so no wait remains for the contact just verified.
            setResendAt((times) => ({ ...times, [opened.contact]: 0 }))
            close()
          }}
        />
      )}
    </SettingsCard>
  )
}
