import { readChatLine, type RoomChatLine } from '@/matches/room/room-records'
import { say, type SpeechBubbles } from '@/matches/room/speech-bubbles'

interface MatchTalk {
  chat: readonly RoomChatLine[]
  bubbles: SpeechBubbles
  linesHeard: number
}

/** The talk with a line of the server added, under an id of its own; null for a line without a text. */
export function hearLine(talk: MatchTalk, message: unknown, now: number): MatchTalk | null {
  const linesHeard = talk.linesHeard + 1
  const line = readChatLine(message, `line-${linesHeard}`)
  if (line === null) return null
  const isKnown = talk.chat.some(({ id }) => id === line.id)
  const listed = isKnown ? { ...line, id: `${line.id}-${linesHeard}` } : line
  return { linesHeard, chat: [...talk.chat, listed], bubbles: say(talk.bubbles, line, now) }
}
