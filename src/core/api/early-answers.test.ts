import { beforeEach, expect, test, vi } from 'vitest'
import { askEarly, earlyContent, takeEarlyAnswer } from '@/core/api/early-answers'

const stored = vi.hoisted(() => ({ token: 'mine' }))
vi.mock('@/core/access/stored-token', () => ({ readStoredToken: () => stored.token }))

const by = (token: string) => ({ headers: { Authorization: `Bearer ${token}` } })

beforeEach(() => {
  stored.token = 'mine'
  vi.stubGlobal('fetch', async () => Response.json({ won: 3 }))
  askEarly(['/api/me/stats'], 'mine')
  askEarly(['/api/auth/settings'], null)
})

test('an early answer is drawn at once, and serves the read of its own session once', async () => {
  await vi.waitFor(() => expect(earlyContent('/api/me/stats')).toEqual({ won: 3 }))
  const answer = await takeEarlyAnswer('/api/me/stats', by('mine'))
  expect(await answer?.json()).toEqual({ won: 3 })
  expect(takeEarlyAnswer('/api/me/stats', by('mine'))).toBeNull()
})

test.each([
  ['another session', '/api/me/stats', by('other')],
  ['a reader without a session', '/api/me/stats', {}],
  ['a session that reads what was asked for without one', '/api/auth/settings', by('mine')],
  ['a write', '/api/me/stats', { method: 'POST', ...by('mine') }],
  ['another address', '/api/me', by('mine')],
])('%s gets an answer of its own', (_, address, request) => {
  expect(takeEarlyAnswer(address, request)).toBeNull()
})

test('the next player sees nothing of what the last one was told', async () => {
  await vi.waitFor(() => expect(earlyContent('/api/me/stats')).toBeDefined())
  stored.token = 'other'
  expect(earlyContent('/api/me/stats')).toBeUndefined()
})
