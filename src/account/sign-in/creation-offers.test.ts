/*
 * Checks the limit on offers and the lasting client id against a small map in place of
 * localStorage, and once with no storage at all.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CreationOffers } from '@/account/sign-in/creation-offers'

const COUNT_KEY = 'jebo_auto_create_attempts_v1'
const CLIENT_KEY = 'jebo_auto_create_client_id_v1'
const stored = new Map<string, string>()

beforeEach(() => {
  stored.clear()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  })
})

/**
 * Makes a new instance on every call, so a second call sees only what the first one stored.
 */
function offersLeft(): number {
  const offers = new CreationOffers()
  let left = 0
  while (offers.take()) left += 1
  return left
}

// A count of 7 is cut down to the limit of 4 and leaves nothing; a negative or unreadable one
// counts as 0 and leaves all 4.
test.each([
  [undefined, 4],
  ['3', 1],
  ['7', 0],
  ['-2', 4],
  ['many', 4],
])('with a stored count of %s, %i offers are left', (count, left) => {
  if (count !== undefined) stored.set(COUNT_KEY, count)
  expect(offersLeft()).toBe(left)
  expect(offersLeft()).toBe(0)
})

test('a valid client id stays, another one is replaced', () => {
  stored.set(CLIENT_KEY, 'abcdefgh-1234_XY')
  expect(new CreationOffers().clientId()).toBe('abcdefgh-1234_XY')
  // The first is 15 characters long, one too few; the second is long enough but holds a dot.
  for (const invalid of ['abcdefgh-1234_X', 'abcdefgh.1234_XYZ']) {
    stored.set(CLIENT_KEY, invalid)
    const made = new CreationOffers().clientId()
    expect(made).toMatch(/^[a-z0-9]+_[a-z0-9]{20,}$/)
    expect(stored.get(CLIENT_KEY)).toBe(made)
  }
})

test('without storage the offers still end and the client id stays the same', () => {
  vi.stubGlobal('localStorage', undefined)
  expect(offersLeft()).toBe(4)
  const offers = new CreationOffers()
  expect(offers.clientId()).toBe(offers.clientId())
})
