import { expect, test } from 'vitest'
import { sendAs, sendAsStaff } from '../send-as'
import { startPlatform } from '../start'

test('a new conversation is welcomed once, unless another reply knows more', async () => {
  const platform = await startPlatform()
  await sendAsStaff(platform, 'POST', '/api/admin/support-chat/auto-replies', {
    trigger: 'Welcome',
    response: 'Nice to see you.',
  })
  const answers = async (content: string) => {
    const { id } = (await sendAs(platform, 'agent', 'GET', '/api/support-chat/ticket')).body
    await sendAs(platform, 'agent', 'POST', '/api/support-chat/messages', { ticketId: id, content })
    const { messages } = (await sendAs(platform, 'agent', 'GET', `/api/support-chat/messages/${id}`)).body
    return messages.filter(({ isAutoReply }: { isAutoReply?: boolean }) => isAutoReply).length
  }
  expect(await answers('Good morning')).toBe(1)
  expect(await answers('Is anybody there?')).toBe(1)
  expect(await answers('I want to withdraw.')).toBe(2)
  await platform.close()
})
