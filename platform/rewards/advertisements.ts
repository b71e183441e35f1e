/*
 * Holds the advertisements players can watch, with three to start from, and reads new contents for
 * them from a request. The reader checks everything before it returns, so a refused request yields
 * no half-filled advertisement. Showing them to players filters and sorts a copy, leaving the
 * stored list in its own order.
 */
import type { Request } from 'express'
import { refuse } from '../refusal'
import { bodyField, bodyText } from '../request-fields'
import { worldPart } from '../world-part'

/**
 * Serves both the compiler and the running code: the type of an advertisement derives from this
 * list, and readAdvertisement checks against it.
 */
const types = ['image', 'video', 'link', 'embed'] as const

/** What players watch for a reward. */
export interface Advertisement {
  id: string
  title: string
  titleAr: string
  type: (typeof types)[number]
  assetUrl: string
  targetUrl: string
  embedCode: string
  /** In milliseconds. */
  displayDuration: number
  sortOrder: number
  isActive: boolean
  /** Nothing counts clicks yet. */
  clicks: number
}

const seed = (id: string, title: string, titleAr: string, sortOrder: number, clicks: number): Advertisement => ({
  id,
  title,
  titleAr,
  type: 'link',
  assetUrl: '',
  targetUrl: 'https://example.com',
  embedCode: '',
  displayDuration: 5000,
  sortOrder,
  isActive: true,
  clicks,
})

export const advertisementsOf = worldPart((): Advertisement[] => [
  seed('ad-1', 'Winter Chess Cup', 'كأس الشتاء للشطرنج', 1, 1),
  seed('ad-2', 'Bring a friend', 'ادعُ صديقًا', 2, 0),
  seed('ad-3', 'Friday Tarneeb Night', 'ليلة الطرنيب يوم الجمعة', 3, 0),
])

/** Those that players go round, in their order. */
export const shownAdvertisements = (all: readonly Advertisement[]): Advertisement[] =>
  all.filter(({ isActive }) => isActive).toSorted((one, other) => one.sortOrder - other.sortOrder)

/**
 * The id and the clicks are missing from the result because a request may not set them. Texts are
 * trimmed, and isActive is false unless the body says exactly true.
 */
export function readAdvertisement(request: Request): Omit<Advertisement, 'id' | 'clicks'> {
  const text = (name: string) => bodyText(request, name).trim()
  // Takes JSON numbers only, so the text "5000" is refused just like 2.5 or a value below the
  // least.
  const whole = (name: string, least: number, label: string): number => {
    const value = bodyField(request, name)
    return typeof value === 'number' && Number.isInteger(value) && value >= least
      ? value
      : refuse(400, `The ${label} is not valid.`)
  }
  // Returning the entry found in the list gives the narrow type without a cast. A missing type
  // reads as empty text and is refused.
  const type = types.find((one) => one === text('type')) ?? refuse(400, 'There is no such type.')
  if (text('title') === '') refuse(400, 'The advertisement needs a title.')
  if ((type === 'image' || type === 'video') && text('assetUrl') === '') refuse(400, 'A picture or video needs its address.')
  if (type === 'embed' && text('embedCode') === '') refuse(400, 'The embed code is missing.')
  return {
    title: text('title'),
    titleAr: text('titleAr'),
    type,
    assetUrl: text('assetUrl'),
    targetUrl: text('targetUrl'),
    embedCode: text('embedCode'),
    displayDuration: whole('displayDuration', 1000, 'display time'),
    sortOrder: whole('sortOrder', 0, 'place in the order'),
    isActive: bodyField(request, 'isActive') === true,
  }
}

/**
 * An undefined id matches nothing and answers 404. The result is the stored object itself, so
 * changing it changes the list.
 */
export const findAdvertisement = (all: readonly Advertisement[], id: string | undefined): Advertisement =>
  all.find((one) => one.id === id) ?? refuse(404, 'This advertisement is gone.')
