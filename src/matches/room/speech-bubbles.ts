import type { GameChatMessage } from '@/games/match/game-chat-records'

const LONGEST_TEXT = 72
const CUT_TO = 69
const BUBBLE_STAYS = 4000

interface SpeechBubble {
  text: string
  /** Milliseconds since the epoch. */
  endsAt: number
}

/** What each player says at the moment, by user id. */
export type SpeechBubbles = Readonly<Record<string, SpeechBubble>>

function bubbleText(message: string): string {
  const text = message.trim()
  return text.length > LONGEST_TEXT ? `${text.slice(0, CUT_TO)}...` : text
}

/** A newer line of the same person takes the older one's place. */
export function say(bubbles: SpeechBubbles, { senderId, message }: GameChatMessage, now: number): SpeechBubbles {
  const text = bubbleText(message)
  return senderId === '' || text === '' ? bubbles : { ...bubbles, [senderId]: { text, endsAt: now + BUBBLE_STAYS } }
}

export function fade(bubbles: SpeechBubbles, now: number): SpeechBubbles {
  const left = Object.entries(bubbles).filter(([, { endsAt }]) => endsAt > now)
  return left.length === Object.keys(bubbles).length ? bubbles : Object.fromEntries(left)
}
