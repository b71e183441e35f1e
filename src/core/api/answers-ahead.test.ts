import { hashKey } from '@tanstack/react-query'
import { afterEach, expect, test, vi } from 'vitest'
import { contentAhead, readAnswersAhead, takeAnswerAhead } from '@/core/api/answers-ahead'

afterEach(() => vi.unstubAllGlobals())

const answer = Promise.resolve(new Response('mine'))
const asked = () => vi.stubGlobal('window', { answersAhead: { '/api/me/stats': { by: 'mine', answer } } })
const by = (token: string) => ({ headers: { Authorization: `Bearer ${token}` } })

test('an answer that was asked for ahead serves its own session once', () => {
  asked()
  expect(takeAnswerAhead('/api/me/stats', by('mine'))).toBe(answer)
  expect(takeAnswerAhead('/api/me/stats', by('mine'))).toBeUndefined()
})

test('what was asked for before anybody signed in serves nobody who has', () => {
  vi.stubGlobal('window', { answersAhead: { '/api/auth/settings': { by: null, answer } } })
  expect(takeAnswerAhead('/api/auth/settings', by('mine'))).toBeUndefined()
  expect(takeAnswerAhead('/api/auth/settings')).toBe(answer)
})

test.each([
  ['another session', '/api/me/stats', by('other')],
  ['a reader without a session', '/api/me/stats', {}],
  ['a write', '/api/me/stats', { method: 'POST', ...by('mine') }],
  ['another address', '/api/me', by('mine')],
])('%s gets an answer of its own', (_, address, request) => {
  asked()
  expect(takeAnswerAhead(address, request)).toBeUndefined()
})

test('a page finds what the start was told, once, and the answer still serves its own read', async () => {
  const told = { by: null, answer: Promise.resolve(new Response('[{"id":"c-1"}]')) }
  vi.stubGlobal('window', { answersAhead: { '/api/challenges?status=pending': told } })
  readAnswersAhead()
  const pending = hashKey(['/api/challenges', { status: 'pending' }])
  await vi.waitFor(() => expect(contentAhead(pending)).toEqual([{ id: 'c-1' }]))
  expect(contentAhead(pending)).toBeUndefined()
  expect(await (await takeAnswerAhead('/api/challenges?status=pending'))?.json()).toEqual([{ id: 'c-1' }])
})
