import { useState } from 'react'
import type { GiftEvent } from '@/games/match/match-records'

/** The gift under an id of its own, so that the same gift twice in a row plays twice. */
export function useGiftOnShow(gift: GiftEvent | null): (GiftEvent & { id: string }) | null {
  const [shown, setShown] = useState({ gift, count: 1 })
  if (shown.gift !== gift) setShown({ gift, count: shown.count + 1 })
  return gift && { ...gift, id: String(shown.count) }
}
