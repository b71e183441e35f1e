import type { GameChatMessage } from '@/games/match/game-chat-records'
import { readChatLine } from '@/matches/room/room-records'
import { say, type SpeechBubbles } from '@/matches/room/speech-bubbles'

interface MatchTalk {
  chat: readonly GameChatMessage[]
  bubbles: SpeechBubbles
  linesHeard: number
}

/** Adds a line of the server, under an id that is unique in the list; null for a line without a text. */
export function hearLine(talk: MatchTalk, message: unknown, now: number): MatchTalk | null {
  const linesHeard = talk.linesHeard + 1
  const line = readChatLine(message, `line-${linesHeard}`)
  if (line === null) return null
  const isKnown = talk.chat.some(({ id }) => id === line.id)
  const listed = isKnown ? { ...line, id: `${line.id}-${linesHeard}` } : line
  return { linesHeard, chat: [...talk.chat, listed], bubbles: say(talk.bubbles, line, now) }
}
