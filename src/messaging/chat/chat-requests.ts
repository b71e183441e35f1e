import { apiPath } from '@/core/api/api-path'
import { RequestFailure } from '@/core/api/request-failure'
import { askApi, sendApiRequest } from '@/core/api/send-api-request'
import { readList, recordOf } from '@/core/records/read-values'
import { type Conversation, type DirectMessage, readConversation, readMessages } from '@/messaging/chat/chat-records'
import { PAGE_SIZE } from '@/messaging/chat/chat-state'

/** For reads that run by themselves: a failed one answers null, and the page keeps what it has. */
async function readQuietly<Answer>(path: string, read: (answer: unknown) => Answer | null): Promise<Answer | null> {
  try {
    return read(await askApi('GET', path))
  } catch {
    return null
  }
}

export const requestConversations = (): Promise<Conversation[] | null> =>
  readQuietly('/api/chat/conversations', (answer) => (Array.isArray(answer) ? readList(answer, readConversation) : null))

export const requestNewestPage = (otherUserId: string): Promise<DirectMessage[] | null> =>
  readQuietly(`${apiPath`/api/chat/${otherUserId}/messages`}?limit=${PAGE_SIZE}&offset=0`, (answer) =>
    Array.isArray(answer) ? readMessages(answer) : null,
  )

/** Whether staff have left the chat switched on. */
export const requestChatSwitch = (): Promise<boolean | null> =>
  readQuietly('/api/chat/settings', (answer) => {
    const settings = recordOf(answer)
    return String(settings.chat_enabled ?? settings.isEnabled) !== 'false'
  })

/** Answers whether the platform has heard it, even if it refused. */
export async function reportRead(otherUserId: string): Promise<boolean> {
  try {
    const answer = await sendApiRequest('PUT', apiPath`/api/chat/${otherUserId}/read`)
    await answer.text()
    return true
  } catch (error) {
    return error instanceof RequestFailure
  }
}
