import type { ChallengeGiftEvent } from '@/matches/room/room-records'

const GIFT_STAYS = 1500

/** `key` is unique for each arrival: the same gift, with the same id, may come twice. */
export type ReceivedGift = ChallengeGiftEvent & { key: string; endsAt: number }

export interface ReceivedGifts {
  /** Those of the last moments. */
  live: readonly ReceivedGift[]
  /** All since the screen opened. */
  count: number
  total: number
}

export const noGifts: ReceivedGifts = { live: [], count: 0, total: 0 }

export function receiveGift(gifts: ReceivedGifts, gift: ChallengeGiftEvent, now: number): ReceivedGifts {
  const count = gifts.count + 1
  const received = { ...gift, key: `${gift.id || 'gift'}-${count}`, endsAt: now + GIFT_STAYS }
  return { live: [...gifts.live, received], count, total: gifts.total + gift.amount }
}

export function forgetOldGifts(gifts: ReceivedGifts, now: number): ReceivedGifts {
  const live = gifts.live.filter(({ endsAt }) => endsAt > now)
  return live.length === gifts.live.length ? gifts : { ...gifts, live }
}

export interface SeatTally {
  count: number
  total: number
}

export function tally(entries: readonly { amount: number }[]): SeatTally {
  return { count: entries.length, total: entries.reduce((sum, { amount }) => sum + amount, 0) }
}
