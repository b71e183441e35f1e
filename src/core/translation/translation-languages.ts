import { type SupportedLanguage, supportedLanguages } from '@/core/translation/supported-languages'

/** Chichewa stands under its other name, Nyanja. */
const listedUnder = ({ code, name }: SupportedLanguage) => (code === 'ny' ? 'Nyanja' : name)

/** The languages that messages can be translated into, by their English names. */
export const translationLanguages = supportedLanguages.toSorted((one, other) =>
  listedUnder(one).localeCompare(listedUnder(other), 'en'),
)

export function matchTranslationLanguages(query: string): SupportedLanguage[] {
  const wanted = query.toLowerCase()
  return translationLanguages.filter(
    ({ code, name, nativeName }) =>
      name.toLowerCase().includes(wanted) || nativeName.toLowerCase().includes(wanted) || code.includes(wanted),
  )
}
