import type { PasswordMethod } from '@/account/sign-in/password-methods'
import type { LoginResult, OneClickRegistration } from '@/core/session/login-result'

export interface CreateFromIdentifierRequest {
  identifier: string
  type: PasswordMethod
  password: string
}

export type AwaitedCode = Extract<LoginResult, { status: 'identifier_otp_required' }>

/** What the page's dialog shows. */
export type SignInStep =
  | { name: 'code'; awaited: AwaitedCode; isNewAccount: boolean }
  | { name: 'two-factor'; challengeToken: string; isNewAccount: boolean }
  | { name: 'create-account'; request: CreateFromIdentifierRequest }
  | { name: 'account-not-found'; accountId: string }
  | { name: 'credentials'; registration: OneClickRegistration }
  /** `isKnown`: an older account that never chose a name can go in without one. */
  | { name: 'nickname'; registration: OneClickRegistration; isKnown?: boolean }
  | { name: 'password-reset' }
