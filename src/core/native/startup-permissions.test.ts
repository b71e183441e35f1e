import { expect, test } from 'vitest'
import { readNativeState, settingsPages } from '@/core/native/startup-permissions'

test.each([
  [{ receive: 'granted' }, 'granted'],
  [{ receive: 'denied' }, 'denied'],
  [{ receive: 'prompt' }, 'prompt'],
  [{ receive: 'prompt-with-rationale' }, 'unavailable'],
  [{ display: 'granted' }, 'unavailable'],
  [undefined, 'unavailable'],
])('a push plugin that answers %j means %s', (answer, expected) => {
  expect(readNativeState(answer, 'receive')).toBe(expected)
})

test('the settings pages of the browser at hand come in the order of their likelihood', () => {
  const edge = 'Mozilla/5.0 AppleWebKit/537.36 Chrome/131.0 Safari/537.36 Edg/131.0'
  expect(settingsPages(edge, 'microphone')).toEqual([
    'edge://settings/content/microphone',
    'chrome://settings/content/microphone',
  ])
  expect(settingsPages('Mozilla/5.0 Gecko/20100101 Firefox/140.0', 'microphone')).toEqual(['about:preferences#privacy'])
  expect(settingsPages('Mozilla/5.0 Version/18.0 Safari/605.1', 'microphone')).toEqual([])
})
