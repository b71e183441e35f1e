import { recordOf } from '@/core/records/read-values'
import { postSignIn } from '@/core/session/post-sign-in'

/** The server finds the account by whichever of the three fits. */
export function resetIdentifiers(identifier: string) {
  return {
    accountId: identifier,
    email: identifier.includes('@') ? identifier : undefined,
    phone: /^[0-9+]+$/.test(identifier) ? identifier : undefined,
  }
}

async function post(path: string, body: object): Promise<unknown> {
  const answer = await postSignIn(path, body, '')
  // The sign-in page of a hotel's network can answer in place of the server.
  if (answer === null) throw new Error()
  return answer
}

/** Has a code sent, and answers where to, partly hidden, when the server says so. */
export async function requestResetCode(identifier: string): Promise<string | null> {
  const answer = await post('/api/auth/forgot-password', resetIdentifiers(identifier))
  const delivery = recordOf(recordOf(answer).delivery)
  return typeof delivery.masked === 'string' && delivery.masked !== '' ? delivery.masked : null
}

export async function resetPassword(code: string, newPassword: string): Promise<void> {
  await post('/api/auth/reset-password', { token: code, newPassword })
}
