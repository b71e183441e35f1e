import { createContext, use } from 'react'

/** The few texts that the kit's parts need by themselves. */
export interface KitWords {
  close: string
  clear: string
  search: string
  loading: string
  previous: string
  next: string
  /** As in "1–20 of 12,408". */
  of: string
}

const englishWords: KitWords = {
  close: 'Close',
  clear: 'Clear',
  search: 'Search',
  loading: 'Loading...',
  previous: 'Previous',
  next: 'Next',
  of: 'of',
}

export const KitWordsContext = createContext(englishWords)

export function useKitWords(): KitWords {
  return use(KitWordsContext)
}
