/*
 * Asks for the one-time code that a sign-in or a new account waits for. The challenge token from
 * the step ties everything together: verifying sends it with the typed code, and asking for
 * another code sends it with a channel. Both run through the flow's run, whose busy state locks
 * the buttons meanwhile. Only the typed code is kept here; the channel and the target live in the
 * step, which a resend renews.
 */
import { KeyRound } from 'lucide-react'
import { type FormEvent, useState } from 'react'
import { ButtonPair } from '@/account/sign-in/button-pair'
import { CodeField } from '@/account/sign-in/code-field'
import type { CodeStep } from '@/account/sign-in/sign-in-step'
import { StepHeading } from '@/account/sign-in/step-heading'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { useAuth } from '@/core/session/auth-provider'
import type { CodeChannel } from '@/core/session/login-result'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast-manager'

export function CodeForm({ step }: { step: CodeStep }) {
  const { t } = useI18n()
  const { requestIdentifierOtp, verifyIdentifierOtp } = useAuth()
  const { busy, run, renew, handleLoginResult } = useFlow()
  const { awaited, isNewAccount } = step
  const { challengeToken, availableMethods, maskedTarget: target } = awaited
  const [code, setCode] = useState('')
  // The channel last asked for wins, then the first one on offer, and email if the list is empty.
  // With phone and email on offer, in that order, a fresh step gives phone; after a resend by
  // email it gives email.
  const method = step.channel ?? availableMethods[0] ?? 'email'
  const label = t('settings.verificationCodeLabel')
  // The bdi element keeps a masked number or address in its own reading order inside a
  // right-to-left sentence.
  const sentTo = (to: string) => <FilledText text={t('auth.codeSentTo')} parts={{ target: <bdi>{to}</bdi> }} />

  const verify = (event: FormEvent) => {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault()
    // The result is handled inside run as well, so a failure there is reported the same way as a
    // refused code.
    void run(async () => handleLoginResult(await verifyIdentifierOtp(challengeToken, code), isNewAccount))
  }

  const resend = (channel: CodeChannel) =>
    run(async () => {
      const { maskedTarget, expiresIn } = await requestIdentifierOtp(challengeToken, channel)
      // Spreading the old values keeps the challenge token and the list of methods, so the next
      // verification belongs to the same challenge. An answer without a masked target leaves the
      // earlier one in the step, while the toast below names a target only if this answer brought
      // one.
      renew(step, { ...step, channel, awaited: { ...awaited, maskedTarget: maskedTarget ?? target, expiresIn } })
      toast({
        title: t('common.success'),
        description: maskedTarget ? sentTo(maskedTarget) : label,
      })
    })

  return (
    <form onSubmit={verify} className="flex flex-col gap-4">
      <StepHeading
        icon={KeyRound}
        title={label}
        description={target ? sentTo(target) : t('settings.verificationDescription')}
      />
      <CodeField id="identifier-otp-code" label={label} value={code} onChange={setCode} />
      {availableMethods.length > 1 && (
        <div className="flex flex-col gap-2">
          <p className="text-sm text-muted-foreground">{t('support.chooseContact')}</p>
          <ButtonPair>
            {availableMethods.map((channel) => (
              <Button
                key={channel}
                variant={channel === method ? 'secondary' : 'outline'}
                className={channel === method ? 'w-full bg-accent' : 'w-full'}
                aria-pressed={channel === method}
                disabled={busy}
                onClick={() => void resend(channel)}
              >
                {t(channel === 'email' ? 'auth.email' : 'auth.phone')}
              </Button>
            ))}
          </ButtonPair>
        </div>
      )}
      <ButtonPair>
        <Button className="w-full" variant="outline" disabled={busy} onClick={() => void resend(method)}>
          {t('settings.resendCode')}
        </Button>
        <Button className="w-full" type="submit" loading={busy}>
          {t('settings.verify')}
        </Button>
      </ButtonPair>
    </form>
  )
}
