import type { TranslationKey } from '@/core/translation/english'
import { englishText } from '@/core/translation/english-texts'
import { fillPlaceholders, type TextParameters } from '@/core/translation/fill-placeholders'
import type { TranslationCatalogue } from '@/core/translation/load-catalogue'

/** Keys that only English has, and the ones that say the same in every other language. */
const standIns: ReadonlyMap<string, TranslationKey> = new Map([
  ['challenges.players', 'leaderboard.players'],
  ['common.bot', 'domino.bot'],
  ['common.connected', 'common.online'],
  ['common.disconnected', 'common.offline'],
  ['common.reconnect', 'common.retry'],
  ['common.share', 'chess.share'],
  ['common.spectators', 'chess.spectators'],
])

function usable(text: unknown, key: string): text is string {
  return typeof text === 'string' && text.trim() !== '' && text !== key
}

/** The text of a key: the catalogue's, else the English one, else the key itself. */
export function lookUp(catalogue: TranslationCatalogue, key: string, parameters?: TextParameters): string {
  const text = catalogue[key] ?? catalogue[standIns.get(key) ?? key]
  return fillPlaceholders(usable(text, key) ? text : englishText(key) || key, parameters)
}
