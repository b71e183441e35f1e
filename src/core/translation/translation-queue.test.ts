/*
 * Drives the queue with a request whose answers the test releases by hand, which shows what is
 * asked for and when.
 */
import { expect, test } from 'vitest'
import { createTranslationQueue } from '@/core/translation/translation-queue'

test('a few translations at a time, the newest first, and none twice', async () => {
  const asked: string[] = []
  const answers: (() => void)[] = []
  const { translate } = createTranslationQueue((text) => {
    asked.push(text)
    return new Promise((answer) => answers.push(() => answer(`[${text}]`)))
  })
  const { signal } = new AbortController()
  const all = ['1', '2', '3', '4', '5', '6'].map((text) => translate(text, 'de', signal))
  await expect.poll(() => asked).toEqual(['1', '2', '3', '4'])
  // One answer frees one place, which goes to 6, the newest, and not to 5.
  answers[0]?.()
  await expect.poll(() => asked).toEqual(['1', '2', '3', '4', '6'])
  // Each release can start another request with a new answer to release, hence the loop.
  while (asked.length < 6 || answers.length > 0) {
    answers.splice(0).forEach((answer) => answer())
    await Promise.resolve()
  }
  expect(await Promise.all(all)).toContain('[5]')
  expect(await translate('5', 'de', signal)).toBe('[5]')
  expect(asked).toHaveLength(6)
})
