import { expect, test, vi } from 'vitest'
import { Session } from '@/core/session/session'

test('a profile that is saved only after its player has left signs nobody in', () => {
  vi.stubGlobal('fetch', async () => new Response('{}'))
  vi.stubGlobal('navigator', {})
  const session = new Session()
  const user = { id: 'u-1', username: 'omar' }
  session.confirmOneClickLogin(user, 'token')
  session.updateUser({ ...user, nickname: 'Omar' })
  expect(session.snapshot().user?.nickname).toBe('Omar')
  session.logout()
  session.updateUser(user)
  expect(session.snapshot()).toMatchObject({ user: null, token: null })
})
