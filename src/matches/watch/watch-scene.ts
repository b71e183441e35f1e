import { type Challenge, challengeSeats } from '@/challenges/challenge-records'
import type { I18n } from '@/core/translation/i18n-provider'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import { startOfRoom } from '@/matches/room/player-room-state'
import { type PlayScene, playScene } from '@/matches/table/play-scene'
import type { WatchRoom } from '@/matches/watch/watch-room'

const MOST_SHOWN_LINES = 80

/** A challenge as the boards take it, seen by somebody without a seat: white stands below. */
export function watchScene(challenge: Challenge, watched: WatchRoom): PlayScene {
  const room = { ...startOfRoom(challenge.id, ''), ...watched, role: 'spectator' as const }
  return { ...playScene(challenge, room), myColor: 'white' }
}

/** The lines with something to read, each with a name. */
export function shownLines(chat: readonly GameChatMessage[], challenge: Challenge, localized: I18n['localized']): GameChatMessage[] {
  const seated = challengeSeats(challenge).map(({ id }) => id)
  const roleOf = (id: string) => (seated.includes(id) ? localized('Player', 'لاعب') : localized('Viewer', 'مشاهد'))
  return chat
    .filter(({ message }) => message.trim() !== '')
    .slice(-MOST_SHOWN_LINES)
    .map((line) => ({ ...line, senderName: line.senderName || roleOf(line.senderId) }))
}
