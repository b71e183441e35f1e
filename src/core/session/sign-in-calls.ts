import { isRecord, readText, recordOf } from '@/core/records/read-values'
import {
  type CodeChannel,
  type LoginResult,
  type OneClickRegistration,
  readAwaitedStep,
  readSignedIn,
  type SignedIn,
} from '@/core/session/login-result'
import { postSignIn } from '@/core/session/post-sign-in'

function complete(answer: unknown): SignedIn {
  const signedIn = readSignedIn(answer)
  if (signedIn === null) throw new Error('Authentication payload is incomplete')
  return signedIn
}

/** What the sign-in page asks the server; `begin` starts the session of whoever it lets in. */
export function signInCalls(begin: (signedIn: SignedIn) => void) {
  const accept = (answer: unknown): LoginResult => {
    const step = readAwaitedStep(answer)
    if (step !== null) return step
    begin(complete(answer))
    return { status: 'authenticated' }
  }

  return {
    login: async (username: string, password: string): Promise<void> =>
      begin(complete(await postSignIn('/api/auth/login', { username, password }, 'Login failed'))),

    loginByAccount: async (accountId: string, password: string): Promise<LoginResult> =>
      accept(await postSignIn('/api/auth/login-by-account', { accountId, password }, 'Login failed')),

    loginByPhone: async (phone: string, password: string): Promise<LoginResult> =>
      accept(await postSignIn('/api/auth/login-by-phone', { phone, password }, 'Login failed')),

    loginByEmail: async (email: string, password: string): Promise<LoginResult> =>
      accept(await postSignIn('/api/auth/login-by-email', { email, password }, 'Login failed')),

    requestIdentifierOtp: async (
      challengeToken: string,
      method: CodeChannel,
    ): Promise<{ maskedTarget?: string; expiresIn?: number }> => {
      const refusal = 'Failed to resend verification code'
      const answer = await postSignIn('/api/auth/login-otp/resend', { challengeToken, method }, refusal)
      if (!isRecord(answer)) return {}
      return {
        maskedTarget: readText(answer.maskedTarget) || undefined,
        expiresIn: typeof answer.expiresIn === 'number' ? answer.expiresIn : undefined,
      }
    },

    verifyIdentifierOtp: async (challengeToken: string, code: string): Promise<LoginResult> =>
      accept(await postSignIn('/api/auth/login-otp/verify', { challengeToken, code }, 'OTP verification failed')),

    verifyTwoFactorChallenge: async (challengeToken: string, code: string, isBackupCode = false): Promise<LoginResult> => {
      const body = { challengeToken, code, isBackupCode }
      return accept(await postSignIn('/api/auth/2fa/verify', body, 'Two-factor verification failed'))
    },

    /** Makes an account without signing it in: its credentials are shown first. */
    oneClickRegister: async (referralCode?: string): Promise<OneClickRegistration> => {
      const body = referralCode ? { referralCode } : {}
      const answer = await postSignIn('/api/auth/one-click-register', body, 'Registration failed')
      const credentials = recordOf(recordOf(answer).credentials)
      return {
        ...complete(answer),
        credentials: { accountId: String(credentials.accountId ?? ''), password: String(credentials.password ?? '') },
      }
    },

    register: async (record: Record<string, unknown>): Promise<void> =>
      begin(complete(await postSignIn('/api/auth/register', record, 'Registration failed'))),
  }
}
