import type { I18n } from '@/core/translation/i18n-provider'
import type { RoomRefusal } from '@/matches/room/player-room-state'

const PHRASES = [
  'direct real-money gifts are disabled',
  'purchase gifts with project currency first',
  'insufficient project currency',
  'project currency wallet',
]

/** Whether a refusal is about coins that the player doesn't have. */
export function isCoinRefusal({ code }: RoomRefusal, text: string): boolean {
  const words = text.toLowerCase()
  return code === 'project_currency_required' || PHRASES.some((phrase) => words.includes(phrase))
}

/** The refusal in the player's language: for Arabic players an English one becomes a general sentence. */
export function coinRefusalText(text: string, localized: I18n['localized']): string {
  return /\p{Script=Arabic}/u.test(text) ? text : localized(text, 'مطلوب عملة المشروع')
}

interface CoinsNeeded {
  price: number
  /** The missing coins, where the server tells them. */
  shortfall: number | undefined
}

const above0 = (value: number | undefined) => (value !== undefined && value > 0 ? value : undefined)

/** Null where neither the refusal nor the last gift tells an amount. */
export function coinsNeeded(refusal: RoomRefusal, lastGiftPrice: number): CoinsNeeded | null {
  const shortfall = above0(refusal.shortfallProjectAmount)
  const required = above0(refusal.requiredProjectAmount) ?? above0(refusal.giftPrice)
  const price = required ?? above0(lastGiftPrice) ?? shortfall
  return price === undefined ? null : { price, shortfall }
}
