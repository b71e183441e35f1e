import { useQueryClient } from '@tanstack/react-query'
import { useAlertWords } from '@/admin/alerts/alert-telling'
import { isTicketList, supportStatsQuery, ticketQuery } from '@/admin/platform/chat-management/chat-reads'
import { isTicketShown } from '@/admin/platform/chat-management/use-desk-address'
import { readInTurn } from '@/admin/shared/read-in-turn'

/** Reads the lists of tickets and the counts anew, but none of the conversations. */
export const refreshTicketLists = readInTurn({ predicate: isTicketList }, { queryKey: supportStatsQuery.queryKey })

/** A player's new message brings the lists up to date, and the open conversation when it is that one. */
export function useSupportAlerts(): void {
  const cache = useQueryClient()
  useAlertWords(({ type, entityId, message, messageAr }) => {
    if (type !== 'support_message') return undefined
    refreshTicketLists()
    // For the server, what is read here has been seen: behind another tab it waits for the return.
    if (entityId !== '' && document.visibilityState === 'visible')
      void cache.invalidateQueries({ queryKey: ticketQuery(entityId).queryKey })
    if (isTicketShown(entityId)) return 'seen'
    return {
      title: 'رسالة دعم جديدة',
      message: message || messageAr || 'رسالة جديدة من المستخدم',
      sound: 'support',
      noticeTitle: 'رسالة دعم جديدة - JEBO',
      tag: 'jebo-admin-support',
    }
  })
}
