import { challengeSeats, type Challenge } from '@/challenges/challenge-records'

type Localized = (english: string, arabic: string) => string

/** "Player 3" stands for somebody without a name. */
export const unnamedSeat = (seat: number, localized: Localized) => localized(`Player ${seat}`, `لاعب ${seat}`)

/** The names of the seated players by id, for the boards. Boards have a word of their own for the others. */
export function playerNamesOf(challenge: Challenge): Record<string, string> {
  const named = challengeSeats(challenge).filter(({ name }) => name !== '')
  return Object.fromEntries(named.map(({ id, name }) => [id, name]))
}

/** The name of a seated player by id; undefined for somebody who has no seat. */
export function seatNameOf(challenge: Challenge, playerId: string | null, localized: Localized): string | undefined {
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

/** The language duel has a key of its own in the catalogue; a game that nobody knows reads as chess. */
export function gameNameOf(gameType: string, { t, localized }: { t: (key: 'languageduel.title') => string; localized: Localized }) {
  if (gameType === 'languageduel') return t('languageduel.title')
  return localized(...((Object.hasOwn(gameNames, gameType) && gameNames[gameType]) || chess))
}
