import { expect, test } from 'vitest'
import { durationLabel, timeLeftLabel } from '@/messaging/chat/paid/auto-delete-times'
import { refusalOf } from '@/messaging/chat/paid/chat-media-files'
import { changeBox, emptyBoxes, pinIn } from '@/messaging/chat/pin/pin-boxes'

test.each([
  [0, 'حذف...'],
  [59_000, '59ث'],
  [90_000, '2د'],
  [3_600_000, '1س'],
  [86_400_000, '1ي'],
])('%i milliseconds are left as %s', (milliseconds, label) => {
  expect(timeLeftLabel(milliseconds)[1]).toBe(label)
})

test('a duration that is not offered shows its minutes', () => {
  expect([60, 45].map((minutes) => durationLabel(minutes)[1])).toEqual(['ساعة واحدة', '45 دقيقة'])
})

test.each([
  ['image/png', 26_214_400, null],
  ['image/png', 26_214_401, 'size'],
  ['image/svg+xml', 10, 'type'],
] as const)('a file of %s and %i bytes: %s', (type, size, refusal) => {
  expect(refusalOf({ type, size })).toBe(refusal)
})

test('a PIN has 4 to 6 digits without a gap', () => {
  const typed = (text: string) => [...text].reduce((boxes, digit, index) => changeBox(boxes, index, digit.trim()) ?? boxes, emptyBoxes)
  expect(['123', '1234', '12345', '12 45', '123456'].map((text) => pinIn(typed(text)))).toEqual([null, '1234', '12345', null, '123456'])
  expect(changeBox(emptyBoxes, 0, 'x')).toBeNull()
  expect(changeBox(emptyBoxes, 0, '12')).toBeNull()
})
