import { challengeSeats, type Challenge } from '@/challenges/challenge-records'
import type { I18n } from '@/core/translation/i18n-provider'

/** "Player 3", for somebody without a name. */
export const unnamedSeat = (seat: number, localized: I18n['localized']) => localized(`Player ${seat}`, `لاعب ${seat}`)

/** The names of the seated players by id. Players without a name are left out: the boards have a word for them. */
export function playerNamesOf(challenge: Challenge): Record<string, string> {
  const named = challengeSeats(challenge).filter(({ name }) => name !== '')
  return Object.fromEntries(named.map(({ id, name }) => [id, name]))
}

/** The name of a seated player by id; undefined for somebody who has no seat. */
export function seatNameOf(challenge: Challenge, playerId: string | null, localized: I18n['localized']): string | undefined {
  const seat = challengeSeats(challenge).find(({ id }) => id === playerId)
  return seat && (seat.name || unnamedSeat(seat.seat, localized))
}

const chess = ['Chess', 'الشطرنج'] as const

const gameNames: Readonly<Record<string, readonly [string, string]>> = {
  chess,
  domino: ['Domino', 'الدومينو'],
  backgammon: ['Backgammon', 'الطاولة'],
  tarneeb: ['Tarneeb', 'الطرنيب'],
  baloot: ['Baloot', 'البلوت'],
}

/** A game's name for players; an unknown type reads as chess. */
export function gameNameOf(gameType: string, { t, localized }: Pick<I18n, 't' | 'localized'>) {
  if (gameType === 'languageduel') return t('languageduel.title')
  return localized(...((Object.hasOwn(gameNames, gameType) && gameNames[gameType]) || chess))
}
