import { expect, test } from 'vitest'
import { type ChatMessageFrame, confirm, enqueue, flush, hasUnsent, type Outbox, refuse, retry } from '@/messaging/chat/outbox'

const START = 1_000_000
const isOpen = () => true
const isDown = () => false

function frame(clientMessageId: string, content = 'Hello'): ChatMessageFrame {
  return {
    type: 'chat_message',
    clientMessageId,
    receiverId: 'u-2',
    content,
    messageType: 'text',
    isDisappearing: false,
    disappearAfterRead: false,
    replyToId: null,
  }
}

const facts = (outbox: Outbox) =>
  outbox.map(({ payload, status, attempts }) => `${payload.clientMessageId} ${status} ${attempts}`)

test('what is written in a tunnel goes out in its order and under its own keys', () => {
  const written = ['a', 'b'].reduce<Outbox>((outbox, key) => enqueue(outbox, frame(key), START, isDown), [])
  expect(facts(written)).toEqual(['a pending 0', 'b pending 0'])
  const sent: string[] = []
  const flushed = flush(written, START + 300_000, ({ clientMessageId }) => sent.push(clientMessageId) > 0)
  expect(sent).toEqual(['a', 'b'])
  expect(facts(confirm(flushed, 'a'))).toEqual(['b pending 1'])
})

test('what is too old or was sent six times is given back, and a new try starts anew under the same key', () => {
  const [old] = enqueue([], frame('old'), START, isOpen)
  const worn = { ...old!, payload: frame('worn'), createdAt: START + 300_001, attempts: 6 }
  const flushed = flush([old!, worn], START + 300_001, isOpen)
  expect(facts(flushed)).toEqual(['old failed 1', 'worn failed 6'])
  const again = retry(flushed, 'old', START + 300_002, isOpen)
  expect(facts(again)).toEqual(['old pending 1', 'worn failed 6'])
  expect(facts(flush(again, START + 300_003, isOpen))).toEqual(['old pending 2', 'worn failed 6'])
})

test.each([
  ['a', 'blocked', 'a failed 1'],
  ['a', 'message_in_flight', 'a pending 1'],
  ['other', 'blocked', 'a pending 1'],
])('a refusal of %s as %s leaves "%s"', (key, code, left) => {
  expect(facts(refuse(enqueue([], frame('a'), START, isOpen), key, code))).toEqual([left])
})

test('only what the platform has refused may go without a question', () => {
  const written = enqueue([], frame('a'), START, isDown)
  const refused = refuse(written, 'a', 'blocked', 'You cannot write to them')
  expect([[], written, flush(written, START + 300_001, isDown), refused].map(hasUnsent)).toEqual([false, true, true, false])
  expect(hasUnsent(retry(refused, 'a', START, isDown))).toBe(true)
})

test('the preview is the text without space around it, or the kind of the message', () => {
  const previewOf = (payload: ChatMessageFrame) => enqueue([], payload, START, isOpen)[0]?.preview
  expect(previewOf(frame('a', `  ${'x'.repeat(200)}`))).toBe('x'.repeat(120))
  expect(previewOf({ ...frame('a', ' '), messageType: 'voice' })).toBe('[voice]')
  expect(previewOf(frame('a', ''))).toBe('[message]')
})
