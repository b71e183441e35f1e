import { copyAnswerAhead } from '@/core/api/answers-ahead'
import { cacheUser } from '@/core/session/cached-user'
import { currentSignIn } from '@/core/access/stored-token'
import { readUser } from '@/core/session/user'

/** Whoever comes back is known before the first drawing, if the start script has been told by then. */
export async function meetPlayer(): Promise<void> {
  const signIn = currentSignIn()
  const answer = await copyAnswerAhead('/api/auth/me')
  const user = answer ? readUser(await answer.json()) : null
  if (user !== null && signIn === currentSignIn()) cacheUser(user, answer?.headers.get('ETag') ?? null, signIn)
}
