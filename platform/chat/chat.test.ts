/*
 * Tests chat through real sockets and HTTP calls against a platform that is started anew for each
 * test. The helper connects as a user and keeps every frame that arrives, so a test can wait for a
 * type of frame and then look at the stored threads. Time passes by moving the platform's clock,
 * not by waiting.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { sendAs, sendAsStaff } from '../send-as'
import { type Platform, startPlatform } from '../start'
import { chatOf, conversationsOf, threadOf } from './chat'

let platform: Platform
beforeEach(async () => {
  platform = await startPlatform()
})
afterEach(() => platform.close())

interface Frame {
  type: string
  clientMessageId?: string
  code?: string
  data?: Record<string, unknown>
}

/**
 * Opens a socket, waits until it is open because sending earlier throws, and then signs in with a
 * fresh session. Calling it twice for one user gives two devices.
 */
async function connect(userId: string) {
  const frames: Frame[] = []
  const socket = new WebSocket(`${platform.url.replace('http', 'ws')}/ws`)
  socket.on('message', (data) => frames.push(JSON.parse(data.toString())))
  await new Promise((resolve) => socket.once('open', resolve))
  const send = (frame: object) => socket.send(JSON.stringify(frame))
  send({ type: 'auth', token: platform.world.sessions.start(userId) })
  // Looks through all frames since the connection opened and returns the first of that type, so a
  // frame that came before the call counts too, and a second call returns the same one.
  const heard = async (type: string) => {
    await expect.poll(() => frames.some((frame) => frame.type === type)).toBe(true)
    return frames.find((frame) => frame.type === type)
  }
  // The text doubles as the message key unless one is given, so two equal texts would count as the
  // same message.
  const write = (receiverId: string, content: string, clientMessageId = content) =>
    send({ type: 'chat_message', clientMessageId, receiverId, content, messageType: 'text' })
  return { frames, send, heard, write, close: () => socket.close() }
}

test('a message that arrives twice is stored once and confirmed again', async () => {
  const omar = await connect('u-101')
  omar.write('u-102', 'Hello', 'key')
  omar.write('u-102', 'Hello', 'key')
  // Waiting for both confirmations makes sure the second copy has been handled before the stored
  // messages are counted.
  await expect.poll(() => omar.frames.filter(({ type }) => type === 'chat_message_sent')).toHaveLength(2)
  expect(threadOf(platform.world, 'u-102', 'u-101').filter(({ content }) => content === 'Hello')).toHaveLength(1)
})

test('a seeded person reads, types and answers; some words keep them silent or make them refuse', async () => {
  const omar = await connect('u-101')
  const last = (other: string) => threadOf(platform.world, 'u-101', other).at(-1)
  omar.write('u-205', 'Send me a picture')
  omar.write('u-209', 'Silence, please')
  omar.write('u-211', 'Refuse this')
  expect(await omar.heard('chat_error')).toMatchObject({ clientMessageId: 'Refuse this', code: 'filtered' })
  // Typing and the answer depend on the platform's clock, so nothing would come from u-205 without
  // this step.
  platform.world.clock.advance(6000)
  await omar.heard('typing_indicator')
  expect(await omar.heard('new_chat_message')).toMatchObject({ data: { senderId: 'u-205', messageType: 'image' } })
  expect(threadOf(platform.world, 'u-101', 'u-205')[0]?.isRead).toBe(true)
  expect(last('u-209')).toMatchObject({ senderId: 'u-101', isRead: false })
  // The refused message was not stored, so this thread is empty.
  expect(last('u-211')).toBeUndefined()
})

test('every device hears of a message, whatever another one shows; words that vanish are not repeated', async () => {
  const [phone, laptop, yasmine] = [await connect('u-101'), await connect('u-101'), await connect('u-102')]
  // The phone has this conversation open while the laptop has not, yet both must get the
  // notification.
  phone.send({ type: 'get_chat_history', otherUserId: 'u-102' })
  await phone.heard('chat_history')
  const secret = { type: 'chat_message', receiverId: 'u-101', messageType: 'text', isDisappearing: true }
  yasmine.send({ ...secret, clientMessageId: 'secret', content: 'Burn this' })
  for (const device of [phone, laptop]) {
    // The notification says only "New message"; the text "Burn this" must not appear in it.
    expect(await device.heard('new_notification')).toMatchObject({ data: { link: '/chat?user=u-102', message: 'New message' } })
  }
})

test('messages go when their time is over, and only their writer deletes them for both', async () => {
  const { world } = platform
  const yasmine = await connect('u-102')
  const omar = await connect('u-101')
  yasmine.write('u-101', 'Gone in an hour')
  const { data } = (await omar.heard('new_chat_message')) ?? {}
  // Omar received the message but did not write it, so deleting it for both is refused and it is
  // still there when the hour runs out.
  omar.send({ type: 'delete_message', messageId: data?.id, forEveryone: true })
  expect(await omar.heard('error')).toMatchObject({ message: 'This is not your message.' })
  // Sixty times 60,000 milliseconds is exactly one hour, enough for the message to expire.
  world.clock.advance(60 * 60_000)
  expect(await omar.heard('message_deleted')).toMatchObject({ data: { messageId: data?.id } })
  expect(chatOf(world).messages.some(({ id }) => id === data?.id)).toBe(false)
})

test('the list counts what is unread', () => {
  const counts = conversationsOf(platform.world, 'u-101').map(({ otherUserId, unreadCount }) => [otherUserId, unreadCount])
  // Only these three conversations are compared; others in the list do not matter.
  expect(Object.fromEntries(counts)).toMatchObject({ 'u-201': 0, 'u-202': 150, 'u-203': 2 })
})

test('an extra costs what staff ask for it, cents and nothing too', async () => {
  const { ledger } = platform
  // Sets the price as staff, then reads the balance right before buying, so the difference is the
  // cost of this purchase alone.
  const buy = async (type: string, price: number) => {
    await sendAsStaff(platform, 'PUT', `/api/admin/chat/${type}/pricing`, { price })
    const before = ledger.balanceOf('u-101')
    expect((await sendAs(platform, 'player', 'POST', `/api/chat/${type}/purchase`)).status).toBe(200)
    return before - ledger.balanceOf('u-101')
  }
  // A price of 19.99 must take exactly 1999 cents, with nothing lost to fractions; a price of 0
  // must still go through as a purchase.
  expect(await buy('media', 19.99)).toBe(1999)
  expect(await buy('auto-delete', 0)).toBe(0)
})
