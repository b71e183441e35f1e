import { expect, test } from 'vitest'
import { cleanFileName, evidenceType, withPicked } from '@/trading/disputes/evidence-files'

const file = (name: string, type = 'image/png', size = 1000) => ({ name, type, size })

test('five files at most, and none that is too large or of another kind', () => {
  const chosen = [file('1'), file('2'), file('3', 'IMAGE/HEIC', 10_485_760)]
  const picked = [
    file('large', 'video/mp4', 10_485_761),
    file('notes', 'text/plain'),
    file('archive', 'application/zip'),
    file('4', 'video/mp4'),
    file('5', 'application/pdf'),
    file('6'),
  ]
  expect(withPicked(chosen, picked).map(({ name }) => name)).toEqual(['1', '2', '3', '4', '5'])
})

test.each([
  ['image/heic', 'screenshot'],
  ['video/mp4', 'video'],
  ['application/pdf', 'document'],
  ['', 'other'],
])('"%s" is sent as "%s"', (mediaType, type) => {
  expect(evidenceType(mediaType)).toBe(type)
})

test.each([
  ['a\tb\nc.png', 'abc.png'],
  ['  my    receipt .png ', 'my receipt .png'],
  ['x'.repeat(300), 'x'.repeat(180)],
])('a name is shown as one line', (name, shown) => {
  expect(cleanFileName(name)).toBe(shown)
})
