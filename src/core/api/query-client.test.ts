import { QueryObserver } from '@tanstack/react-query'
import { expect, test, vi } from 'vitest'
import { dropUserReads, queryClient } from '@/core/api/query-client'
import { onUserRefreshRequest } from '@/core/access/session-events'

test('asking for a fresh user reaches the session once, other keys do not', () => {
  let requests = 0
  const stop = onUserRefreshRequest(() => {
    requests += 1
  })
  void queryClient.invalidateQueries({ queryKey: ['/api/auth/me'] })
  expect(requests).toBe(1)
  void queryClient.invalidateQueries({ queryKey: ['/api/user'] })
  expect(requests).toBe(2)
  void queryClient.invalidateQueries({ queryKey: ['/api/users/search'] })
  void queryClient.invalidateQueries()
  expect(requests).toBe(2)
  stop()
})

test("a player's reads leave with the player, the public settings and the staff console's stay", () => {
  const keys = [['/api/settings/public'], ['/api/admin/users'], ['/api/admin/announcements', ''], ['/api/friends'], ['/api/support-chat/messages']]
  for (const queryKey of keys) queryClient.setQueryData(queryKey, {})
  dropUserReads()
  expect(queryClient.getQueryCache().getAll().map(({ queryKey }) => queryKey[0])).toEqual([
    '/api/settings/public',
    '/api/admin/users',
  ])
  queryClient.clear()
})

test('what changes during a first read is read once more', async () => {
  const answers = ['before', 'after']
  const read = new QueryObserver<unknown>(queryClient, {
    queryKey: ['/api/friends'],
    queryFn: async () => {
      const answer = answers.shift()
      await new Promise((answered) => setTimeout(answered, 5))
      return answer
    },
  })
  const stop = read.subscribe(() => undefined)
  void queryClient.invalidateQueries({ queryKey: ['/api/friends'] })
  await vi.waitFor(() => expect(read.getCurrentResult().data).toBe('after'))
  stop()
  queryClient.clear()
})
