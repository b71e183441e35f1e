/*
 * Asks whether an unknown identifier should become an account, and creates it with the password
 * already typed at sign-in. The request goes to createFromIdentifier, and its status decides what
 * follows: quick registration, entry to the site, the code step or a closed dialog. The call runs
 * inside the flow's run, so both buttons are locked until it ends.
 */
import { Mail, Phone, User } from 'lucide-react'
import { ButtonPair } from '@/account/sign-in/button-pair'
import { SHORTEST_PASSWORD } from '@/account/settings/security/password-rules'
import { createFromIdentifier } from '@/account/sign-in/create-from-identifier'
import { IdentifierBox } from '@/account/sign-in/labelled-value'
import type { CreateFromIdentifierRequest } from '@/account/sign-in/sign-in-step'
import { StepHeading } from '@/account/sign-in/step-heading'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast-manager'

/**
 * Keyed by the type of the request; a new type needs an entry here before it can be drawn.
 */
const kinds = {
  account: { icon: User, label: 'auth.accountId' },
  phone: { icon: Phone, label: 'auth.phone' },
  email: { icon: Mail, label: 'auth.email' },
} as const

/** Offers an account for an identifier that the server doesn't know. */
export function CreateAccount({ request }: { request: CreateFromIdentifierRequest }) {
  const { t } = useI18n()
  const { confirmOneClickLogin } = useAuth()
  const { busy, run, show, closeDialog, selectTab, offers, showError, enter, handleLoginResult } = useFlow()
  const { icon, label } = kinds[request.type]

  const turnToQuickRegistration = () => {
    // Uses up all remaining offers at once. The count is stored, so a device whose creation the
    // server blocked isn't offered it again after a reload either.
    offers.end()
    selectTab('one-click')
    if (request.type === 'account') show({ name: 'account-not-found', accountId: request.identifier })
    else closeDialog()
    showError(t('auth.useQuickTab'))
  }

  const create = async () => {
    // The password can't be changed in this dialog, so a short one closes it and sends the user
    // back to the form, before any request is made.
    if (request.password.length < SHORTEST_PASSWORD) {
      closeDialog()
      showError(t('validation.passwordMinLength'))
      return
    }
    const creation = await createFromIdentifier(request, offers.clientId(), t('common.error'))
    if (creation.status === 'blocked') return turnToQuickRegistration()
    if (creation.status === 'signed-in') {
      // The session is handed over before enter goes on. This branch returns early, so the toast
      // about verifying, further down, is not for someone already signed in.
      confirmOneClickLogin(creation.signedIn.user, creation.signedIn.token)
      return enter(true)
    }
    // The second argument marks the account as new, which CodeForm passes on again after the code.
    // An account created without a code step has nothing more to show, so the dialog closes.
    if (creation.status === 'code-needed') handleLoginResult(creation.step, true)
    else closeDialog()
    toast({ title: t('auth.createAccount'), description: t('auth.accountCreatedVerify') })
  }

  return (
    <>
      <StepHeading icon={icon} title={t('auth.accountNotFound')} description={t('auth.noAccountExists')} />
      <IdentifierBox label={t(label)} identifier={request.identifier} />
      <p className="text-sm text-muted-foreground">
        {request.type === 'account'
          ? t('auth.createAccountPrompt')
          : t('auth.createAccountCode', { contact: request.identifier })}
      </p>
      <ButtonPair>
        <Button className="w-full" variant="outline" disabled={busy} onClick={closeDialog} data-testid="button-cancel-create">
          {t('common.cancel')}
        </Button>
        <Button className="w-full" loading={busy} onClick={() => void run(create)} data-testid="button-confirm-create">
          {t('auth.createAccount')}
        </Button>
      </ButtonPair>
    </>
  )
}
