import { createContext, use } from 'react'

/** The few texts that the kit's parts need by themselves. */
export interface KitWords {
  close: string
  clear: string
  search: string
  loading: string
}

const englishWords: KitWords = {
  close: 'Close',
  clear: 'Clear',
  search: 'Search',
  loading: 'Loading...',
}

export const KitWordsContext = createContext(englishWords)

export function useKitWords(): KitWords {
  return use(KitWordsContext)
}
