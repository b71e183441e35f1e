import { queryOptions } from '@tanstack/react-query'
import { safeExternalUrl } from '@/core/links/external-links'
import { recordOf } from '@/core/records/read-values'

export type StoreLinks = Record<string, unknown>

export const storeLinksQuery = queryOptions({
  queryKey: ['/api/settings/store-links'],
  select: (answer: unknown): StoreLinks => recordOf(answer),
  staleTime: 60_000,
})

/** Only the text "false" hides an offer. */
export const isShown = (links: StoreLinks, offer: 'pwa' | 'google_play' | 'apple') => links[`store_show_${offer}`] !== 'false'

const stores = [
  { name: 'Google Play', offer: 'google_play', address: 'store_google_play_url', lead: 'install.getItOn' },
  { name: 'App Store', offer: 'apple', address: 'store_apple_url', lead: 'install.downloadOn' },
] as const

/** The stores to show; those with a listing that can be opened come first. */
export function storeTiles(links: StoreLinks) {
  const shown = stores
    .filter(({ offer }) => isShown(links, offer))
    .map(({ name, address, lead }) => ({ name, lead, url: safeExternalUrl(links[address]) }))
  return [...shown.filter(({ url }) => url !== null), ...shown.filter(({ url }) => url === null)]
}
