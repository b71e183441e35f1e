import { readList, readNumber, readText } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { playerNamesOf } from '@/matches/room/seat-names'
import { type PlayScene, turnStartedAt } from '@/matches/table/play-scene'

/** The props that Tarneeb and Baloot share. At a table for two, bots play the partners. */
export function useCardSeat(scene: PlayScene) {
  const { t, localized } = useI18n()
  const { room, session, challenge, seats, userId, isSpectator } = scene
  const ownSeat = seats.findIndex(({ id }) => id === userId)
  const partners = readList(room.view?.playerOrder, readText).filter((id) => seats.every((seat) => seat.id !== id))
  const partnerNames = Object.fromEntries(partners.map((id, index) => [id, `${localized(t('common.bot'), 'بوت')} ${index + 1}`]))
  return {
    gameState: room.view,
    playerId: isSpectator ? '__spectator__' : userId,
    playerPosition: isSpectator ? 0 : (readNumber(room.view?.playerPosition) ?? ownSeat),
    playerNames: { ...partnerNames, ...playerNamesOf(challenge) },
    turnTimeLimitSeconds: challenge.timeLimit || undefined,
    turnStartedAtMs: turnStartedAt(session),
  }
}
