import { type SupportedLanguage, supportedLanguages } from '@/core/translation/supported-languages'

export type TranslationLanguage = Pick<SupportedLanguage, 'code' | 'name' | 'nativeName'>

/** Chichewa stands under its other name, Nyanja. */
const listedUnder = ({ code, name }: TranslationLanguage) => (code === 'ny' ? 'Nyanja' : name)

/** The languages that messages can be translated into, by their English names. */
export const translationLanguages: readonly TranslationLanguage[] = supportedLanguages
  .map(({ code, name, nativeName }) => ({ code, name, nativeName }))
  .sort((one, other) => listedUnder(one).localeCompare(listedUnder(other), 'en'))

export function matchTranslationLanguages(query: string): TranslationLanguage[] {
  const wanted = query.toLowerCase()
  return translationLanguages.filter(
    ({ code, name, nativeName }) =>
      name.toLowerCase().includes(wanted) || nativeName.toLowerCase().includes(wanted) || code.includes(wanted),
  )
}
