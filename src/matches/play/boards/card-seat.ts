/*
 * Derives from a scene the props that the card tables spread into their boards: the view, the
 * viewer's place, the names and the turn's clock.
 */
import { readNumber } from '@/core/records/read-values'
import { type PlayScene, turnStartedAt } from '@/matches/play/play-scene'
import { playerNamesOf } from '@/matches/room/seat-names'

const TURN_SECONDS = 30

/** What both card tables need to know of who looks at them. */
export function cardSeat(scene: PlayScene) {
  const { room, session, challenge, seats, userId, isSpectator } = scene
  // Gives -1 for a viewer without a seat. It counts only when the view holds no readable position;
  // a position of 0 in the view is kept, because `??` skips only null and undefined.
  const ownSeat = seats.findIndex(({ id }) => id === userId)
  return {
    gameState: room.view,
    playerId: isSpectator ? '__spectator__' : userId,
    playerPosition: isSpectator ? 0 : (readNumber(room.view?.playerPosition) ?? ownSeat),
    playerNames: playerNamesOf(challenge),
    turnTimeLimitSeconds: TURN_SECONDS,
    turnStartedAtMs: turnStartedAt(session),
  }
}
