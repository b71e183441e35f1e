/*
 * Carries out four console actions, each on a newly started platform, and looks them up through
 * the audit log's own filter. Exactly one entry must turn up, so both a missing and a doubled
 * entry fail.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { sendAs, sendAsStaff } from '../send-as'
import { type Platform, startPlatform } from '../start'

let platform: Platform
beforeEach(async () => {
  platform = await startPlatform()
})
afterEach(() => platform.close())

const advert = { title: 'Cup', type: 'image', assetUrl: '/uploads/a', displayDuration: 5000, sortOrder: 1 }

test.each<[string, () => Promise<{ status: number }>]>([
  ['section_toggle', () => sendAsStaff(platform, 'PATCH', '/api/admin/feature-flags/section-p2p', { isEnabled: false })],
  ['promo_create', () => sendAsStaff(platform, 'POST', '/api/admin/advertisements', advert)],
  ['announcement_create', () => sendAs(platform, 'admin', 'POST', '/api/admin/announcements', { title: 'Cup', content: 'Tonight' })],
  ['announcement_update', () => sendAs(platform, 'admin', 'PATCH', '/api/admin/announcements/an-1', { isPinned: false })],
])('the log finds %s', async (action, act) => {
  // Checked first, so that a refused action is not mistaken for one that left no entry.
  expect((await act()).status).toBe(200)
  const { body: found } = await sendAsStaff(platform, 'GET', `/api/admin/audit-logs?action=${action}`)
  expect(found).toHaveLength(1)
})
