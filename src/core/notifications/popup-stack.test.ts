import { beforeEach, expect, test, vi } from 'vitest'
import { PopupStack } from '@/core/notifications/popup-stack'

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 })
  vi.stubGlobal('location', { origin: 'https://jebo.example' })
})

const titles = (stack: PopupStack, dismissing?: boolean) =>
  stack
    .snapshot()
    .filter((card) => dismissing === undefined || card.dismissing === dismissing)
    .map(({ title }) => title)

test('a fifth card pushes the oldest one out', () => {
  const stack = new PopupStack()
  for (const title of ['1', '2', '3', '4', '5']) stack.show({ title })
  expect(titles(stack, true)).toEqual(['1'])
  vi.advanceTimersByTime(349)
  expect(titles(stack)).toHaveLength(5)
  vi.advanceTimersByTime(1)
  expect(titles(stack)).toEqual(['5', '4', '3', '2'])
})

test('a leaving card is gone after its moment, whatever else happens to it', () => {
  const stack = new PopupStack()
  stack.show({ title: 'first' })
  const [card] = stack.snapshot()
  stack.dismiss(card?.id ?? '')
  vi.advanceTimersByTime(300)
  stack.dismissAll()
  stack.show({ title: 'second' })
  vi.advanceTimersByTime(50)
  expect(titles(stack)).toEqual(['second'])
})

test.each([
  [{ duration: 3000 }, 3000],
  [{ priority: 'urgent' }, 10_000],
  [{ priority: 'high' }, 5000],
  [{ duration: 'long' }, 5000],
])('%o leaves after %i ms', (detail, life) => {
  const stack = new PopupStack()
  stack.show(detail)
  vi.advanceTimersByTime(life - 1)
  expect(titles(stack, false)).toHaveLength(1)
  vi.advanceTimersByTime(1)
  expect(titles(stack, false)).toHaveLength(0)
})

test('what is no text becomes text, and a foreign link is dropped', () => {
  const stack = new PopupStack()
  stack.show({ title: { en: 'Hello' }, message: 7, link: 'https://elsewhere.example/' })
  expect(stack.snapshot()[0]).toMatchObject({ title: '{"en":"Hello"}', message: '7', link: null })
})
