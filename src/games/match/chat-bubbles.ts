/*
 * Decides which chat messages have a bubble, as a pure reducer. `counted` marks how far into the
 * list bubbles have been given, so a longer list adds just its tail.
 */
import type { GameChatMessage } from '@/games/match/game-chat-records'

const MOST_BUBBLES = 3

interface ChatBubble {
  /** A message can come again after a re-sync, so its own id doesn't name the bubble. */
  key: number
  message: GameChatMessage
}

interface ChatBubbles {
  shown: readonly ChatBubble[]
  /** How many messages of the list have had their bubble. */
  counted: number
  /**
   * Kept when the bubbles are switched off, so that a key isn't used again.
   */
  nextKey: number
}

export type ChatBubblesEvent =
  | { type: 'switched-on'; messages: readonly GameChatMessage[] }
  | { type: 'switched-off' }
  | { type: 'list-changed'; messages: readonly GameChatMessage[] }
  | { type: 'faded'; key: number }

export const noBubbles: ChatBubbles = { shown: [], counted: 0, nextKey: 0 }

export function stepChatBubbles(state: ChatBubbles, event: ChatBubblesEvent): ChatBubbles {
  switch (event.type) {
    case 'switched-on':
      // Just the last message gets a bubble; for an empty list the -1 becomes 0 in `add`.
      return add({ ...state, shown: [] }, event.messages, event.messages.length - 1)
    case 'switched-off':
      return { ...state, shown: [] }
    case 'list-changed':
      return add(state, event.messages, state.counted)
    case 'faded':
      return { ...state, shown: state.shown.filter((bubble) => bubble.key !== event.key) }
  }
}

/**
 * With 10 counted and 13 messages, the last three are added. A list shorter than `from` adds none
 * but lowers `counted`.
 */
function add(state: ChatBubbles, messages: readonly GameChatMessage[], from: number): ChatBubbles {
  const added = messages.slice(Math.max(0, from)).map((message, index) => ({ key: state.nextKey + index, message }))
  return {
    shown: [...state.shown, ...added].slice(-MOST_BUBBLES),
    counted: messages.length,
    nextKey: state.nextKey + added.length,
  }
}
