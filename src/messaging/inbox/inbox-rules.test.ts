import { expect, test } from 'vitest'
import { readNotification } from '@/core/notifications/user-notification'
import { filterNotifications, groupByDay, isFiltered, NO_FILTERS } from '@/messaging/inbox/inbox-rules'

const english = (text: string) => text
const arabic = (text: string, arabicText: string) => arabicText || text
const list = [
  { id: 'cup', type: 'announcement', title: 'Weekend Cup', titleAr: 'كأس نهاية الأسبوع', isRead: true },
  { id: 'paid', type: 'transaction', title: 'Paid', message: 'Your cup prize', messageAr: 'جائزتك' },
  { id: 'odd', type: 'chat', title: 'Huda' },
].map(readNotification)

test.each([
  ['no filter', {}, english, ['cup', 'paid', 'odd']],
  ['a type', { type: 'transaction' }, english, ['paid']],
  ['unread ones', { status: 'unread' }, english, ['paid', 'odd']],
  ['read ones', { status: 'read' }, english, ['cup']],
  ['title and message in any case', { search: ' CUP ' }, english, ['cup', 'paid']],
  ['the shown language alone', { search: 'cup' }, arabic, []],
  ['English where there is no Arabic', { search: 'hud' }, arabic, ['odd']],
  ['blanks', { search: '  ' }, english, ['cup', 'paid', 'odd']],
])('%s', (_name, filters, localized, ids) => {
  expect(filterNotifications(list, { ...NO_FILTERS, ...filters }, localized).map(({ id }) => id)).toEqual(ids)
})

test('a search of blanks is none', () => {
  expect(isFiltered({ ...NO_FILTERS, search: '  ' })).toBe(false)
  expect(isFiltered({ ...NO_FILTERS, status: 'read' })).toBe(true)
})

test('days begin at local midnight', () => {
  const at = (day: number, ...time: number[]) => new Date(2026, 2, day, ...time).toISOString()
  const times = { future: at(9, 23), midnight: at(9, 0), lastNight: at(8, 23, 59), before: at(8, 0), old: at(7, 23, 59), none: 'soon' }
  const notifications = Object.entries(times).map(([id, createdAt]) => readNotification({ id, createdAt }))
  const groups = groupByDay(notifications, new Date(2026, 2, 9, 12).getTime())
  expect(groups.map(([day, group]) => [day, group.map(({ id }) => id)])).toEqual([
    ['today', ['future', 'midnight']],
    ['yesterday', ['lastNight', 'before']],
    ['older', ['old', 'none']],
  ])
  expect(groupByDay([], 0)).toEqual([])
})
