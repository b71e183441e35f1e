/*
 * Keeps the interface's language and its catalogue in state and hands the text functions made from
 * them to the tree below. `setLanguage` takes a cached catalogue at once; otherwise the former
 * texts stay until the effect has loaded the new ones. `textsOf` makes the functions without React
 * state, and ProvidedTexts puts them into context together with the kit's own words.
 */
import { createContext, type ReactNode, useContext, useEffect, useLayoutEffect, useState } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'
import type { TranslationKey } from '@/core/translation/english'
import type { TextParameters } from '@/core/translation/fill-placeholders'
import {
  cachedCatalogue,
  LANGUAGE_KEY,
  loadCatalogue,
  storedLanguage,
  type TranslationCatalogue,
} from '@/core/translation/load-catalogue'
import { lookUp } from '@/core/translation/look-up'
import { directionOf } from '@/core/translation/supported-languages'
import { KitWordsContext, type KitWords } from '@/kit/kit-words'

export interface I18n {
  language: string
  setLanguage: (code: string) => void
  t: (key: TranslationKey, parameters?: TextParameters) => string
  /** The text of a key made from a server's value, or the given text where no catalogue holds the key. */
  textOr: (key: string, otherwise: string, parameters?: TextParameters) => string
  /** A record's Arabic text when the interface is Arabic and the text is present. */
  localized: (text: string, arabic: string | null | undefined) => string
  dir: 'rtl' | 'ltr'
  isLoading: boolean
}

const I18nContext = createContext<I18n | null>(null)

interface Texts {
  /** The language whose catalogue, or English in its place, is in use; none while one loads. */
  readyFor: string | null
  catalogue: TranslationCatalogue
}

/**
 * Going from German to a French catalogue that isn't cached gives `readyFor: null` with the German
 * texts still in place. At the start `before` is empty, so the lookups fall back to English.
 */
function textsFor(language: string, before: TranslationCatalogue): Texts {
  const cached = cachedCatalogue(language)
  return cached === undefined ? { readyFor: null, catalogue: before } : { readyFor: language, catalogue: cached }
}

function kitWords({ t }: I18n): KitWords {
  return {
    close: t('common.close'),
    clear: t('common.remove'),
    search: t('common.search'),
    loading: t('common.loading'),
  }
}

export function I18nProvider({ children }: { children: ReactNode }) {
  const [language, selectLanguage] = useState(storedLanguage)
  const [{ readyFor, catalogue }, setTexts] = useState(() => textsFor(language, {}))
  // Derived, not stored: null or another language's code in `readyFor` means loading, and the two
  // can't drift apart.
  const isLoading = readyFor !== language
  const dir = directionOf(language)

  // A layout effect runs before the browser paints, so a change of language isn't first shown in
  // the old direction.
  useLayoutEffect(() => {
    document.documentElement.dir = dir
    document.documentElement.lang = language
  }, [dir, language])

  useEffect(() => {
    if (!isLoading) return
    // Choosing another language during a load runs the cleanup, and the late answer for the former
    // one is dropped instead of replacing the newer texts.
    let counts = true
    void loadCatalogue(language).then((loaded) => {
      // A failed load also arrives here, as an empty catalogue, so `readyFor` is set and the
      // loading ends with English texts.
      if (counts) setTexts({ readyFor: language, catalogue: loaded })
    })
    return () => {
      counts = false
    }
  }, [language, isLoading])

  const setLanguage = (code: string) => {
    selectLanguage(code)
    // Set together with the language, so a cached catalogue is in use at the very next draw and no
    // load begins.
    setTexts((before) => textsFor(code, before.catalogue))
    safeStorage.local.set(LANGUAGE_KEY, code)
  }
  return <ProvidedTexts value={{ ...textsOf(language, catalogue), setLanguage, isLoading }}>{children}</ProvidedTexts>
}

export function textsOf(language: string, catalogue: TranslationCatalogue): Omit<I18n, 'setLanguage' | 'isLoading'> {
  return {
    language,
    t: (key, parameters) => lookUp(catalogue, key, parameters),
    textOr: (key, otherwise, parameters) => {
      const text = lookUp(catalogue, key, parameters)
      // `lookUp` answers the key itself when no catalogue has a text, which is how a missing one
      // is recognised here.
      return text === key ? otherwise : text
    },
    localized: (text, arabic) => (language === 'ar' && arabic ? arabic : text),
    dir: directionOf(language),
  }
}

/** Gives texts to all that stands in it. */
export const ProvidedTexts = ({ value, children }: { value: I18n; children: ReactNode }) => (
  <I18nContext value={value}>
    <KitWordsContext value={kitWords(value)}>{children}</KitWordsContext>
  </I18nContext>
)

export function useI18n(): I18n {
  const value = useContext(I18nContext)
  // The context starts as null, so a component outside of the provider fails at once with a clear
  // message.
  if (value === null) throw new Error('useI18n must be used within an I18nProvider')
  return value
}
