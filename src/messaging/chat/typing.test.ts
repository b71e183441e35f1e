import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Typing } from '@/messaging/chat/typing'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const sign = (senderId: string, isTyping = true) => ({ type: 'typing_indicator', data: { senderId, isTyping } })

test('a sign lasts until its own sender has been silent for a while', () => {
  const onEnd = vi.fn()
  const typing = new Typing({ send: () => true, onEnd })
  typing.follow(sign('huda'))
  for (let second = 0; second < 5; second += 1) {
    vi.advanceTimersByTime(1000)
    typing.follow(sign('amara'))
  }
  expect(onEnd.mock.calls).toEqual([[sign('huda', false)]])
  typing.follow(sign('amara', false))
  vi.advanceTimersByTime(5000)
  expect(onEnd).toHaveBeenCalledOnce()
})
