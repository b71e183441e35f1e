import type { PasswordMethod } from '@/account/sign-in/password-methods'
import type { AwaitedStep, CodeChannel, OneClickRegistration } from '@/core/session/login-result'

export interface CreateFromIdentifierRequest {
  identifier: string
  type: PasswordMethod
  password: string
}

export type AwaitedCode = Extract<AwaitedStep, { status: 'identifier_otp_required' }>

export interface CodeStep {
  name: 'code'
  awaited: AwaitedCode
  /** Where the last code went, once the player has chosen. */
  channel?: CodeChannel
  isNewAccount: boolean
}

/** Where the code for a new password went: partly hidden, and empty when the server doesn't tell. */
export interface SentReset {
  identifier: string
  sentTo: string
}

/** What the page's dialog shows. */
export type SignInStep =
  | CodeStep
  | { name: 'two-factor'; awaited: Exclude<AwaitedStep, AwaitedCode>; isNewAccount: boolean }
  | { name: 'create-account'; request: CreateFromIdentifierRequest }
  | { name: 'account-not-found'; accountId: string }
  | { name: 'credentials'; registration: OneClickRegistration }
  | { name: 'nickname'; registration: OneClickRegistration }
  | { name: 'password-reset'; sent?: SentReset }

export function stepFor(awaited: AwaitedStep, isNewAccount: boolean): SignInStep {
  return awaited.status === 'two_factor_required'
    ? { name: 'two-factor', awaited, isNewAccount }
    : { name: 'code', awaited, isNewAccount }
}
