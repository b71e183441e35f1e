import { englishCatalogue } from '@/core/translation/english'

type Texts = Readonly<Record<string, string>>

/** Side by side: a copy of thousands of texts would hold up the start. */
const sources: Texts[] = [englishCatalogue]

/** The English text that stands in where a catalogue has none. */
export const englishText = (key: string): string | undefined => sources.find((texts) => key in texts)?.[key]

export function addEnglishTexts(more: Texts): void {
  sources.push(more)
}
