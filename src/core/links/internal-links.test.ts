import { expect, test } from 'vitest'
import { toSafeInternalPath } from '@/core/links/internal-links'

const origin = 'https://play.example'

test.each([
  ['/wallet?tab=1#top', '/wallet?tab=1#top'],
  ['wallet', '/wallet'],
  ['https://play.example/a?b', '/a?b'],
  ['https://other.example/a', null],
  ['//other.example', null],
  ['\\\\other.example', null],
  ['/.//other.example', null],
  ['/a/..//other.example', null],
  ['/%2e//other.example', null],
  [' JavaScript:alert(1)', null],
  ['mailto:a@b.example', null],
  ['  ', null],
  [{ path: '/' }, null],
])('%j leads to %j', (link, path) => expect(toSafeInternalPath(link, origin)).toBe(path))
