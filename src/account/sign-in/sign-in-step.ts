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
  | { name: 'nickname'; registration: OneClickRegistration }
  | { name: 'password-reset' }
