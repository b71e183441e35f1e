import { expect, test } from 'vitest'
import { giftBody, giftProblem, newGift, toSafeIconPath } from '@/admin/access-finance/gifts/gift-form'

test.each([
  ['/uploads/gifts/rose%20red_1.png', '/uploads/gifts/rose%20red_1.png'],
  [' /a ', '/a'],
  ['//elsewhere.example/picture', null],
  ['https://elsewhere.example/a.png', null],
  ['/a?b', null],
  ['', null],
])('the icon path %j draws %j', (path, safe) => expect(toSafeIconPath(path)).toBe(safe))

test.each([
  [{ name: ' ' }, 'Gift name is required'],
  [{ iconUrl: '' }, 'Gift icon is required'],
  [{ price: '0' }, 'Gift price in project currency must be greater than zero'],
  [{ price: '' }, 'Gift price in project currency must be greater than zero'],
  [{ price: '0.001' }, null],
])('%j: %j', (typed, problem) => expect(giftProblem({ ...newGift, name: 'Rose', iconUrl: '/a', ...typed })).toBe(problem))

test('an emptied coin value is 0', () => expect(giftBody({ ...newGift, coinValue: '' }).coinValue).toBe(0))
