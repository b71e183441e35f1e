/*
 * Takes one announcement for agents through publishing, withdrawal, correction and reading, over
 * the same HTTP routes that clients use. The steps build on each other: the notification received
 * first is the one whose id must survive the later publication.
 */
import { expect, test } from 'vitest'
import { sendAs } from '../send-as'
import { startPlatform } from '../start'

test('a published announcement reaches its group once, in both languages, and counts who has read it', async () => {
  const platform = await startPlatform()
  const write = async (method: string, path: string, body?: object) =>
    (await sendAs(platform, 'admin', method, `/api/admin/announcements${path}`, body)).body
  const texts = { title: 'New tables', titleAr: 'طاولات جديدة', content: 'Tonight.', contentAr: 'الليلة.' }
  const { id } = await write('POST', '', { ...texts, target: 'agents', priority: 'high' })
  await write('POST', `/${id}/publish`, {})
  // Back to a draft, so that the next publish counts as news and runs the whole delivery again.
  // The agent must still end up with one notification.
  await write('PATCH', `/${id}`, { status: 'draft' })
  await write('POST', `/${id}/publish`, {})

  const received = async (account: 'agent' | 'player') =>
    (await sendAs(platform, account, 'GET', '/api/notifications')).body.filter(({ title }: { title: string }) => title === texts.title)
  expect(await received('player')).toEqual([])
  const [notification, ...more] = await received('agent')
  expect(more).toEqual([])
  expect(notification).toMatchObject({ type: 'announcement', priority: 'high', titleAr: texts.titleAr, messageAr: texts.contentAr })
  await sendAs(platform, 'agent', 'POST', `/api/notifications/${notification.id}/read`)
  // Covers the notification that was just read; the view count of 1 below shows that it isn't
  // counted twice.
  await sendAs(platform, 'agent', 'POST', '/api/notifications/read-all')
  expect((await write('GET', '')).find((one: { id: string }) => one.id === id).viewCount).toBe(1)

  await write('PATCH', `/${id}`, { content: 'Tomorrow.', status: 'draft' })
  await write('POST', `/${id}/publish`, {})
  const again = await received('agent')
  expect(again).toMatchObject([{ id: notification.id, message: 'Tomorrow.', isRead: false }])
  await platform.close()
})
