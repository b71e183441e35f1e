import { expect, test } from 'vitest'
import { readMessage } from '@/messaging/chat/chat-records'
import { idsAsReceived } from '@/messaging/chat/id-forms'

test('ids go back in the form in which they came', () => {
  expect(readMessage({ id: 41, senderId: 7, receiverId: '8' })).toMatchObject({ id: '41', senderId: '7', receiverId: '8' })
  const reply = { type: 'chat_message', receiverId: '7', replyToId: '41', content: '41' }
  expect(idsAsReceived(reply)).toEqual({ ...reply, receiverId: 7, replyToId: 41 })
  expect(idsAsReceived({ receiverId: '8', messageId: '7' })).toEqual({ receiverId: '8', messageId: '7' })
})
