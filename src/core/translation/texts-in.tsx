/*
 * Gives its children the texts of the given language through a provider of their own, while
 * setLanguage still comes from the provider around them.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { ProvidedTexts, textsOf, useI18n } from '@/core/translation/i18n-provider'
import { cachedCatalogue, loadCatalogue } from '@/core/translation/load-catalogue'

/** A part of the page whose shared parts speak another language than the interface. */
export function TextsIn({ language, children }: { language: string; children: ReactNode }) {
  const { setLanguage } = useI18n()
  const [catalogue, setCatalogue] = useState(() => cachedCatalogue(language))
  useEffect(() => {
    // A load that ends after the language has changed, or after unmounting, must not overwrite
    // what is shown now.
    let counts = true
    void loadCatalogue(language).then((loaded) => {
      if (counts) setCatalogue(loaded)
    })
    return () => {
      counts = false
    }
  }, [language])
  const isLoading = catalogue === undefined
  return <ProvidedTexts value={{ ...textsOf(language, catalogue ?? {}), setLanguage, isLoading }}>{children}</ProvidedTexts>
}
