/*
 * Runs the support chat through real requests against a started platform, once for the automatic
 * replies and once for what staff and players each see of a staff answer. Both tests use the same
 * player, but each starts a platform of its own, so no conversation carries over.
 */
import { expect, test } from 'vitest'
import { sendAs, sendAsStaff } from '../send-as'
import { startPlatform } from '../start'

test('a new conversation is welcomed once, unless another reply knows more', async () => {
  const platform = await startPlatform()
  // The seeds hold no greeting, so the test adds one. The capital letter shows that case does not
  // matter.
  await sendAsStaff(platform, 'POST', '/api/admin/support-chat/auto-replies', {
    trigger: 'Welcome',
    response: 'Nice to see you.',
  })
  // Returns the total of automatic replies in the conversation so far, not those to this message.
  // The expected totals 1, 1, 2 therefore mean a greeting, silence, and the withdrawal reply.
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

test('staff see who of them has answered; the player hears from support', async () => {
  const platform = await startPlatform()
  const { id } = (await sendAs(platform, 'agent', 'GET', '/api/support-chat/ticket')).body
  await sendAsStaff(platform, 'POST', `/api/admin/support-chat/tickets/${id}/reply`, { content: 'Hello.' })
  const staffs = (await sendAsStaff(platform, 'GET', `/api/admin/support-chat/tickets/${id}/messages`)).body.messages
  expect(staffs.at(-1)).toMatchObject({ content: 'Hello.', senderId: 's-1', senderName: 'Ingrid Solheim' })
  const players = (await sendAs(platform, 'agent', 'GET', `/api/support-chat/messages/${id}`)).body.messages
  // The serialized messages form a single line, so the pattern fails if the staff member's name
  // stands anywhere after the reply.
  expect(JSON.stringify(players)).toMatch(/Hello\.(?!.*Ingrid)/)
  await platform.close()
})
