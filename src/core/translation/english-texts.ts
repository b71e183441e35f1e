import { startTexts } from '@/core/translation/start-texts'

type Texts = Readonly<Record<string, string>>

/** Side by side: a copy of thousands of texts would hold up the start. */
const sources: Texts[] = [startTexts]

/** The English text that stands in where a catalogue has none. */
export const englishText = (key: string): string | undefined => sources.find((texts) => key in texts)?.[key]

/** Called by the frames before they draw anything, and by pages that bring texts of their own. */
export function addEnglishTexts(more: Texts): void {
  sources.unshift(more)
}
