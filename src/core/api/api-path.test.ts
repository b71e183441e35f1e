import { describe, expect, test } from 'vitest'
import { apiPath, keyToAddress } from '@/core/api/api-path'

describe('addresses', () => {
  test('an id stays one segment', () => {
    expect(apiPath`/api/p2p/trades/${'a/b?c'}/pay`).toBe('/api/p2p/trades/a%2Fb%3Fc/pay')
    expect(() => apiPath`/api/users/${'..'}/block`).toThrow()
    expect(() => apiPath`/api/users/${''}/block`).toThrow()
  })

  test.each([
    [['/api/player', 'x/../y', 'matches'], '/api/player/x%2F..%2Fy/matches'],
    [['/api/leaderboard', { sortBy: 'wins', gameType: undefined, period: 'week' }], '/api/leaderboard?sortBy=wins&period=week'],
    [['/api/admin/announcements', { status: 'draft' }], '/api/admin/announcements?status=draft'],
    [['/api/tournaments', 7], '/api/tournaments/7'],
    [['/api/users/search', { q: 'abu omar+1' }], '/api/users/search?q=abu%20omar%2B1'],
  ])('%j', (key, address) => expect(keyToAddress(key)).toBe(address))

  test.each([
    [['/api/p2p/trades', undefined]],
    [['/api/player', undefined, 'stats']],
    [['/api/player', null]],
    [['/api/tournaments', '']],
    [['/api/leaderboard', { sortBy: 'wins' }, 'more']],
  ])('%j names no address', (key) => expect(() => keyToAddress(key)).toThrow())
})
