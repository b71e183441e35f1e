export const GIFT_CATEGORIES = ['general', 'love', 'celebration', 'gaming']
export const GIFT_ANIMATION_TYPES = ['float', 'burst', 'rain', 'spin']

/** Numbers as they are typed. */
export const newGift = {
  name: '',
  nameAr: '',
  price: '5.00',
  iconUrl: '',
  category: 'general',
  animationType: 'float',
  coinValue: '5',
}

export type GiftForm = typeof newGift

/** The first thing that is missing. */
export function giftProblem({ name, iconUrl, price, coinValue }: GiftForm): string | null {
  if (name.trim() === '') return 'Gift name is required'
  if (iconUrl.trim() === '') return 'Gift icon is required'
  if (!Number.isFinite(Number(coinValue))) return 'The coin value is not a number'
  return price.trim() !== '' && Number(price) > 0 && Number.isFinite(Number(price))
    ? null
    : 'Gift price in project currency must be greater than zero'
}

export const giftBody = ({ nameAr, coinValue, ...form }: GiftForm) => ({
  ...form,
  nameAr: nameAr || null,
  coinValue: Number(coinValue) || 0,
})

/** The picture's path on the platform's own host; null for anything else, "//host/picture" included. */
export function toSafeIconPath(path: string): string | null {
  const trimmed = path.trim()
  return /^\/(?!\/)[a-zA-Z0-9/_%.-]+$/.test(trimmed) ? trimmed : null
}

/** What people can read of a text that may hold markup. */
export function plainText(text: string): string {
  const { body } = new DOMParser().parseFromString(text, 'text/html')
  for (const hidden of body.querySelectorAll('script, style, template')) hidden.remove()
  return body.textContent.trim()
}
