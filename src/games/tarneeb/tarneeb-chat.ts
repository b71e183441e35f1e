import type { GameChatMessage } from '@/games/match/game-chat-records'
import type { MatchChatMessage } from '@/games/match/match-records'

/** A message without a possible time counts as just sent. */
function sentAt(timestamp: number): string {
  const date = new Date(timestamp)
  return (timestamp > 0 && !Number.isNaN(date.getTime()) ? date : new Date()).toISOString()
}

/** The match's messages as the in-game chat shows them; two of one millisecond stay apart. */
export function toGameChat(
  messages: readonly MatchChatMessage[],
  seatNames: Readonly<Record<string, string>>,
): GameChatMessage[] {
  return messages.map(({ userId, username, message, content, timestamp }, index) => ({
    id: `${timestamp}-${index}`,
    senderId: userId || username,
    senderName: userId ? seatNames[userId] || username || userId.slice(-4) : username,
    message: message ?? content ?? '',
    isQuickMessage: false,
    createdAt: sentAt(timestamp),
  }))
}
