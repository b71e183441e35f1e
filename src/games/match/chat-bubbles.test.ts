/*
 * Runs lists of events through the reducer from its empty state and compares the ids of the
 * messages still shown.
 */
import { expect, test } from 'vitest'
import { type ChatBubblesEvent, noBubbles, stepChatBubbles } from '@/games/match/chat-bubbles'

/**
 * The ids count from 1, so the newest of `count` messages has the id `count`.
 */
const messages = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    id: String(index + 1),
    senderId: 'a',
    senderName: 'Amal',
    message: 'hello',
    isQuickMessage: false,
    createdAt: '',
  }))
const on = (count: number): ChatBubblesEvent => ({ type: 'switched-on', messages: messages(count) })
const list = (count: number): ChatBubblesEvent => ({ type: 'list-changed', messages: messages(count) })

// In the re-sync case the count falls from 10 to 4 without a bubble, and the fifth message then
// gets one. The fading case uses key 0, the first that is given out.
test.each<[string, ChatBubblesEvent[], string[]]>([
  ['an empty list', [on(0)], []],
  ['only the newest of an old list', [on(10)], ['10']],
  ['every message that arrives', [on(10), list(11), list(12)], ['10', '11', '12']],
  ['three at most', [on(10), list(13)], ['11', '12', '13']],
  ['new messages after a shorter re-sync', [on(10), list(4), list(5)], ['10', '5']],
  ['nothing while off', [on(10), { type: 'switched-off' }], []],
  ['the newest alone when turned on again', [on(2), { type: 'switched-off' }, on(5)], ['5']],
  ['none that has faded', [on(1), list(2), { type: 'faded', key: 0 }], ['2']],
])('bubbles show %s', (_, events, ids) => {
  expect(events.reduce(stepChatBubbles, noBubbles).shown.map((bubble) => bubble.message.id)).toEqual(ids)
})
