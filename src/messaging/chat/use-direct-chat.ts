import { useEffect, useSyncExternalStore } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { directChatOf } from '@/messaging/chat/direct-chat'

/** The signed-in player's direct messages, for as long as the page is there. */
export function useDirectChat() {
  const { user } = useAuth()
  const chat = directChatOf(user?.id)
  const state = useSyncExternalStore(chat.subscribe, chat.read)
  useEffect(() => chat.join(), [chat])
  return { chat, ...state }
}

export type DirectChatView = ReturnType<typeof useDirectChat>
