import { importAgain } from '@/core/releases/import-again'
import { safeStorage } from '@/core/storage/safe-storage'
import { supportedLanguages } from '@/core/translation/supported-languages'

export const LANGUAGE_KEY = 'jebo_language'
export const storedLanguage = () => safeStorage.local.get(LANGUAGE_KEY) || 'en'

/** The texts of one interface language, from key to text. */
export type TranslationCatalogue = Readonly<Record<string, string>>

type CatalogueModule = { default: TranslationCatalogue }

const modules = import.meta.glob<CatalogueModule>(['@/catalogues/*.ts', '!@/catalogues/*.test.ts'])

function moduleOf(code: string): (() => Promise<CatalogueModule>) | undefined {
  const name = `/src/catalogues/${code.replace('-', '_')}.ts`
  return modules[name]
}

/** The loaders of every language but English, in the order of the list. */
export const catalogueLoaders = new Map(
  supportedLanguages
    .filter(({ code }) => code !== 'en')
    .map(({ code }) => [
      code,
      async (): Promise<TranslationCatalogue> => {
        const load = moduleOf(code)
        if (load === undefined) throw new Error(`No catalogue for ${code}`)
        return (await importAgain(load)).default
      },
    ]),
)

/** English stands behind every catalogue, so its own holds nothing. */
const english: TranslationCatalogue = {}
const cache = new Map<string, TranslationCatalogue>([['en', english]])

export function cachedCatalogue(code: string): TranslationCatalogue | undefined {
  return cache.get(code)
}

/** Never fails: a language whose catalogue can't be had reads English until it is asked for again. */
export async function loadCatalogue(
  code: string,
  loaders: ReadonlyMap<string, () => Promise<TranslationCatalogue>> = catalogueLoaders,
): Promise<TranslationCatalogue> {
  const known = cache.get(code)
  if (known !== undefined) return known
  try {
    const catalogue = await loaders.get(code)?.()
    if (catalogue !== undefined) cache.set(code, catalogue)
    return catalogue ?? english
  } catch {
    return english
  }
}
