import { isRecord, recordOf } from '@/core/records/read-values'
import { readUser, type User } from '@/core/session/user'

export type CodeChannel = 'email' | 'phone'

/** What a sign-in leads to. */
export type LoginResult =
  | { status: 'authenticated' }
  | {
      status: 'identifier_otp_required'
      challengeToken: string
      availableMethods: CodeChannel[]
      maskedTarget: string
      expiresIn?: number
    }
  | { status: 'two_factor_required'; challengeToken: string; expiresIn?: number }

/** A further step before the player is signed in. */
export type AwaitedStep = Exclude<LoginResult, { status: 'authenticated' }>

export interface SignedIn {
  user: User
  token: string
}

export interface OneClickRegistration extends SignedIn {
  credentials?: { accountId: string; password: string }
}

/** Only the channels that the client can offer, in the server's order. */
function codeChannels(methods: unknown): CodeChannel[] {
  if (!Array.isArray(methods)) return []
  return methods.filter((method): method is CodeChannel => method === 'email' || method === 'phone')
}

export function readSignedIn(answer: unknown): SignedIn | null {
  const { user, token } = recordOf(answer)
  const signedIn = readUser(user)
  return signedIn === null || typeof token !== 'string' || token === '' ? null : { user: signedIn, token }
}

/** The step that an answer asks for, or null. */
export function readAwaitedStep(answer: unknown): AwaitedStep | null {
  if (!isRecord(answer) || typeof answer.challengeToken !== 'string') return null
  const { challengeToken } = answer
  const expiresIn = typeof answer.expiresIn === 'number' ? answer.expiresIn : undefined
  if (answer.requiresIdentifierOtp === true) {
    return {
      status: 'identifier_otp_required',
      challengeToken,
      availableMethods: codeChannels(answer.availableMethods),
      maskedTarget: typeof answer.maskedTarget === 'string' ? answer.maskedTarget : '',
      expiresIn,
    }
  }
  return answer.requires2FA === true ? { status: 'two_factor_required', challengeToken, expiresIn } : null
}
