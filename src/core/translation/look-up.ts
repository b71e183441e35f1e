import { englishText } from '@/core/translation/english-texts'
import { fillPlaceholders, type TextParameters } from '@/core/translation/fill-placeholders'
import type { TranslationCatalogue } from '@/core/translation/load-catalogue'

function usable(text: unknown, key: string): text is string {
  return typeof text === 'string' && text.trim() !== '' && text !== key
}

/** The text of a key: the catalogue's, else the English one, else the key itself. */
export function lookUp(catalogue: TranslationCatalogue, key: string, parameters?: TextParameters): string {
  const text = catalogue[key]
  return fillPlaceholders(usable(text, key) ? text : englishText(key) || key, parameters)
}
