import { USER_ADDRESS } from '@/core/access/session-events'
import { currentSignIn } from '@/core/access/stored-token'
import { earlyContent, earlyHeaders } from '@/core/api/early-answers'
import { cacheUser } from '@/core/session/cached-user'
import { readUser } from '@/core/session/user'

/** Whoever comes back is known before the first drawing, if the platform has answered by then. */
export async function meetPlayer(): Promise<void> {
  const signIn = currentSignIn()
  const headers = await earlyHeaders(USER_ADDRESS)
  const user = readUser(earlyContent(USER_ADDRESS))
  if (user !== null && signIn === currentSignIn()) cacheUser(user, headers?.get('ETag') ?? null, signIn)
}
