import { expect, test } from 'vitest'
import { durationText, timeLeftText } from '@/messaging/chat/paid/auto-delete-times'
import { refusalOf } from '@/messaging/chat/paid/chat-media-files'
import { changeBox, emptyBoxes, pinIn } from '@/messaging/chat/pin/pin-boxes'

test.each([
  [59_000, '59ث', '59s'],
  [90_000, '2د', '2m'],
  [3_601_200, '1س', '1h'],
  [3_660_000, '2س', '2h'],
  [86_400_000, '1ي', '1d'],
])('%i milliseconds are left as %s or %s', (milliseconds, arabic, english) => {
  expect(['ar', 'en'].map((language) => timeLeftText(milliseconds, language))).toEqual([arabic, english])
})

test.each([
  ['ar', ['ساعة واحدة', '24 ساعة', '7 أيام', '45 دقيقة']],
  ['en', ['1 hour', '24 hours', '7 days', '45 minutes']],
  ['tr', ['1 saat', '24 saat', '7 gün', '45 dakika']],
])('durations in "%s"', (language, texts) => {
  expect([60, 1440, 10_080, 45].map((minutes) => durationText(minutes, language))).toEqual(texts)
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
