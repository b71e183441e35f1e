/*
 * Checks what notify does for a player who has turned off all four switches: whether the
 * notification enters the list, and which frames reach the hub.
 */
import { expect, test } from 'vitest'
import { preferencesOf } from '../account-settings/preferences'
import { World } from '../world'
import { notificationsOf, notify } from './notifications'

const off = { notifyAnnouncements: false, notifyTransactions: false, notifyPromotions: false, notifyP2P: false }

test.each([
  ['announcement', false, []],
  ['promotion', false, []],
  // The wallet follows, and nothing interrupts.
  ['transaction', true, ['balance_update']],
  ['security', true, ['new_notification']],
])('with all switches off, "%s" is kept: %s, and told by %j', (type, isKept, told) => {
  const world = new World()
  const frames: string[] = []
  // Stands in for the real hub and notes only the type of each frame, in order.
  const hub = { send: (_user: string, frame: { type: string }) => frames.push(frame.type) }
  preferencesOf(world).set('u-1', off)
  const sent = notify({ world, hub }, 'u-1', { type, title: 'News', message: '' })
  // notify returns the record even when it is not kept, so the list is searched for that very
  // object.
  expect(notificationsOf(world).includes(sent)).toBe(isKept)
  expect(frames).toEqual(told)
})
