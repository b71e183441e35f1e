/*
 * Draws a chat sender's picture with a letter, hidden from screen readers.
 */
import type { GameChatMessage } from '@/games/match/game-chat-records'
import { Avatar } from '@/kit/avatar'

/** Decoration beside the sender's written name. */
export function SenderAvatar({ message, size }: { message: GameChatMessage; size: number }) {
  // Destructuring takes a whole code point, so an emoji isn't split.
  const [firstLetter = ''] = message.senderName.trim()
  return (
    <Avatar
      aria-hidden
      src={message.senderAvatar}
      name={message.senderName}
      letters={firstLetter.toLocaleUpperCase()}
      size={size}
    />
  )
}
