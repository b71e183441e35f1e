import { useEffect } from 'react'
import { useLocation, useSearch } from 'wouter'
import type { DirectChat } from '@/messaging/chat/direct-chat'

/** On the chat's own page the address names the open conversation: "/chat?user=<id>". In a sheet over another page it can't. */
export function useOpenConversation(chat: DirectChat) {
  const [path, navigate] = useLocation()
  const named = new URLSearchParams(useSearch()).get('user')?.trim() || null
  const isOwnPage = path === '/chat'

  useEffect(() => {
    if (!isOwnPage) return
    if (named === null) chat.closeConversation()
    else chat.selectConversation(named)
  }, [chat, isOwnPage, named])

  if (!isOwnPage) return { open: chat.selectConversation, close: chat.closeConversation }
  return {
    open: (otherUserId: string) => navigate(`/chat?user=${encodeURIComponent(otherUserId)}`, { replace: true }),
    close: () => navigate('/chat', { replace: true }),
  }
}
