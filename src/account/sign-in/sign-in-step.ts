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

/** What the page's dialog shows. */
export type SignInStep =
  | CodeStep
  | { name: 'two-factor'; awaited: Exclude<AwaitedStep, AwaitedCode>; isNewAccount: boolean }
  | { name: 'create-account'; request: CreateFromIdentifierRequest }
  | { name: 'account-not-found'; accountId: string }
  | { name: 'credentials'; registration: OneClickRegistration }
  | { name: 'nickname'; registration: OneClickRegistration }
  | { name: 'password-reset'; resetFor?: string }

export function stepFor(awaited: AwaitedStep, isNewAccount: boolean): SignInStep {
  return awaited.status === 'two_factor_required'
    ? { name: 'two-factor', awaited, isNewAccount }
    : { name: 'code', awaited, isNewAccount }
}
