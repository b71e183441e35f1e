import { startTexts } from '@/core/translation/start-texts'

type Texts = Readonly<Record<string, string>>

let texts: Texts = startTexts

/** The English text that stands in where a catalogue has none. */
export const englishText = (key: string): string | undefined => texts[key]

/** Called by the frames before they draw anything, and by pages that bring texts of their own. */
export function addEnglishTexts(more: Texts): void {
  texts = { ...texts, ...more }
}
