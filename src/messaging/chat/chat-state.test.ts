import { expect, test } from 'vitest'
import { type ChatState, hasNews, initialChatState, takeFrame } from '@/messaging/chat/chat-state'

const ME = 'me'
const sender = { id: 'ana', username: 'ana' }
const message = (id: string, senderId: string, more = {}) => ({
  id,
  senderId,
  receiverId: senderId === ME ? 'ana' : ME,
  content: id,
  createdAt: `2026-01-01T10:00:0${id.length}Z`,
  ...more,
})

type Data = Record<string, unknown>

function after(state: ChatState, ...frames: [type: string, data: Data][]): ChatState {
  return frames.reduce((before, [type, data]) => takeFrame(before, { type, data }, { now: 0, isSeen: true }), state)
}

const openWithAna: ChatState = { ...initialChatState, activeConversation: 'ana' }
const thread = after(openWithAna, ['chat_history', { messages: [message('a', 'ana'), message('b', ME)] }])
const idsOf = ({ messages }: ChatState) => messages.map(({ id }) => id)

test('a page of 50 promises more; an older page goes in front without repeating anything', () => {
  const page = (count: number) => Array.from({ length: count }, (_, index) => message(`m${index}`, 'ana'))
  expect(after(openWithAna, ['chat_history', { messages: page(50) }]).hasMoreMessages).toBe(true)
  expect(after(openWithAna, ['chat_history', { messages: page(49) }]).hasMoreMessages).toBe(false)
  const older = { messages: [message('older', 'ana'), message('a', 'ana')], append: true }
  expect(idsOf(after(thread, ['chat_history', older]))).toEqual(['older', 'a', 'b'])
})

test('the history of another conversation comes too late and changes nothing', () => {
  const late = { messages: [message('x', 'ben'), message('y', 'ben')] }
  expect(after(thread, ['chat_history', late])).toBe(thread)
})

test('a message from elsewhere counts as unread and moves its conversation up', () => {
  const fromBen = (id: string) => message(id, 'ben', { sender: { id: 'ben', username: 'ben' } })
  const state = after(
    thread,
    ['new_chat_message', message('c', 'ana', { sender })],
    ['new_chat_message', fromBen('dd')],
    ['new_chat_message', fromBen('eee')],
  )
  expect(state.conversations.map(({ otherUserId, unreadCount }) => [otherUserId, unreadCount])).toEqual([
    ['ben', 2],
    ['ana', 0],
  ])
  expect(idsOf(state)).toEqual(['a', 'b', 'c'])
})

test('a message that nobody sees yet is unread, though its conversation is open', () => {
  const frame = { type: 'new_chat_message', data: message('c', 'ana', { sender }) }
  const state = takeFrame(thread, frame, { now: 0, isSeen: false })
  expect(state.conversations[0]?.unreadCount).toBe(1)
  expect(idsOf(state)).toContain('c')
})

test('the list follows deletions and edits of its last messages', () => {
  const listed = after(thread, ['new_chat_message', message('c', 'ana', { sender })])
  const edited = after(listed, ['message_edited', { messageId: 'c', newContent: 'new', editedAt: 'now' }])
  expect(edited.conversations[0]?.lastMessage).toMatchObject({ content: 'new', isEdited: true })
  const deleted = after(listed, ['message_deleted', { messageId: 'c', forEveryone: true }])
  expect(deleted.conversations[0]?.lastMessage).toMatchObject({ messageType: 'deleted' })
  expect(deleted.messages.at(-1)).toMatchObject({ content: 'تم حذف هذه الرسالة' })
  expect(after(listed, ['message_deleted', { messageId: 'c' }]).conversations[0]?.lastMessage?.id).toBe('b')
})

test.each<[string, Data, Record<string, string[]>]>([
  ['joins', { emoji: '🔥', userId: 'ana' }, { '🔥': ['me', 'ana'] }],
  ['is counted once', { emoji: '🔥', userId: 'me' }, { '🔥': ['me'] }],
  ['goes with its last user', { emoji: '🔥', userId: 'me', removed: true }, {}],
  ['comes as a whole map', { reactions: { '👍': ['ana'], '❤️': ['ana'] } }, { '👍': ['ana'], '❤️': ['ana'] }],
  [
    'is a single emoji',
    { reactions: { 'Pay me': ['ana'], '🔥🔥': ['ana'], '7': ['ana'], '👩🏽‍🚀': ['ana'], '🇯🇴': ['ana'] } },
    { '👩🏽‍🚀': ['ana'], '🇯🇴': ['ana'] },
  ],
])('a reaction %s', (_, change, reactions) => {
  const before = after(thread, ['message_reaction', { messageId: 'a', emoji: '🔥', userId: 'me' }])
  expect(after(before, ['message_reaction', { messageId: 'a', ...change }]).messages[0]?.reactions).toEqual(reactions)
})

test('receipts reach one message, or all that somebody was sent', () => {
  expect(after(thread, ['message_read_receipt', { messageId: 'b' }]).messages.map(({ isRead }) => isRead)).toEqual([false, true])
  expect(after(thread, ['messages_marked_read', { byUserId: 'ana' }]).messages.map(({ isRead }) => isRead)).toEqual([false, true])
})

test('only what others add to a thread is news', () => {
  const news = (...frame: [string, Data]) => hasNews(thread, after(thread, frame), ME)
  expect(news('new_chat_message', message('c', 'ana'))).toBe(true)
  expect(news('chat_message_sent', message('c', ME))).toBe(false)
  expect(news('chat_history', { messages: [message('older', 'ana')], append: true })).toBe(false)
  expect(hasNews(openWithAna, thread, ME)).toBe(false)
})

test('nonsense from the server changes nothing', () => {
  for (const data of [{}, { messages: 'x' }, { messageId: {} }]) {
    for (const type of [
      'new_chat_message',
      'chat_message_sent',
      'message_edited',
      'message_reaction',
      'typing_indicator',
      'constructor',
    ]) {
      expect(idsOf(after(thread, [type, data]))).toEqual(['a', 'b'])
    }
  }
})
