/*
 * Reads the support ticket, then its messages, and whether files may be sent. The messages wait
 * for the ticket's id, which is part of their key, and are read again every 30 seconds while the
 * panel is open.
 */
import { useQuery } from '@tanstack/react-query'
import type { SupportMessage, SupportTicket } from '@/core/support/support-records'

/**
 * One shared array, so that the list keeps its identity between draws while there is no data.
 */
const noMessages: SupportMessage[] = []

/** What the panel shows; read only while it is open. */
export function useSupportConversation(isOpen: boolean) {
  const ticket = useQuery<SupportTicket>({
    queryKey: ['/api/support-chat/ticket'],
    enabled: isOpen,
    staleTime: 60_000,
  })
  const ticketId = ticket.data?.id
  const messages = useQuery<{ messages: SupportMessage[] }>({
    queryKey: ['/api/support-chat/messages', ticketId],
    enabled: isOpen && ticketId !== undefined,
    refetchInterval: 30_000,
  })
  // Files are allowed until an answer says `enabled: false`; a pending or failed request doesn't
  // forbid them.
  const media = useQuery<{ enabled: boolean }>({
    queryKey: ['/api/support-chat/media-enabled'],
    enabled: isOpen,
    staleTime: 30_000,
  })
  return {
    ticketId,
    isClosed: ticket.data?.status === 'closed',
    messages: messages.data?.messages ?? noMessages,
    isLoading: ticket.isLoading || messages.isLoading,
    /** Only while there is nothing else to show. */
    error: messages.data === undefined ? (ticket.error ?? messages.error) : null,
    // Without an id the messages can't be asked for, so the ticket is what gets retried.
    readAgain: () => void (ticketId === undefined ? ticket.refetch() : messages.refetch()),
    mayAttach: media.isError || media.data?.enabled !== false,
  }
}
