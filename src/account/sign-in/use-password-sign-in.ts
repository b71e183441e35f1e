import {
  identifierProblem,
  type PasswordEntry,
  type PasswordMethod,
  sentIdentifier,
  withPlus,
} from '@/account/sign-in/password-methods'
import type { SignInFlow } from '@/account/sign-in/use-sign-in-flow'
import { readErrorBody } from '@/core/api/request-failure'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'

function isUnknownAccount(error: unknown): boolean {
  return readErrorBody(error).errorCode === 'INVALID_CREDENTIALS'
}

/** Signs in with a password, and offers an account where the server knows none. */
export function usePasswordSignIn({ run, show, selectTab, offers, showError, handleLoginResult }: SignInFlow) {
  const { t } = useI18n()
  const { loginByAccount, loginByPhone, loginByEmail } = useAuth()
  const logIn = { account: loginByAccount, phone: loginByPhone, email: loginByEmail }

  const offerAccountCreation = (type: PasswordMethod, identifier: string, password: string) => {
    if (offers.take()) return show({ name: 'create-account', request: { identifier, type, password } })
    if (type === 'account') show({ name: 'account-not-found', accountId: identifier })
    else selectTab('one-click')
    showError(t('auth.useQuickTab'))
  }

  return (method: PasswordMethod, { identifier, password }: PasswordEntry) => {
    const problem = identifierProblem(method, identifier)
    if (problem !== null) return showError(t(problem))
    /** Null where the server knows no such account. */
    const attempt = (name: string) =>
      logIn[method](name, password).catch((error: unknown) => {
        if (!isUnknownAccount(error) || identifier.trim() === '') throw error
        return null
      })
    void run(async () => {
      const sent = sentIdentifier(method, identifier)
      const otherForm = withPlus(method, sent)
      const result = (await attempt(sent)) ?? (otherForm && (await attempt(otherForm)))
      if (result) handleLoginResult(result, false)
      else offerAccountCreation(method, otherForm ?? identifier.trim(), password)
    })
  }
}
