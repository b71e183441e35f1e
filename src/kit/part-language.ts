import { createContext, use } from 'react'

type PartLanguage = { lang: string; dir: 'rtl' | 'ltr' }

/** For a part of the page in another language than the rest: what opens above the page can't inherit it. */
export const PartLanguageContext = createContext<PartLanguage | null>(null)

export const usePartLanguage = (): Partial<PartLanguage> => use(PartLanguageContext) ?? {}
