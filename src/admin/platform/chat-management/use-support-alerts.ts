import { type QueryClient, useQueryClient } from '@tanstack/react-query'
import { readAlert } from '@/admin/alerts/alert-records'
import { isTicketList, supportStatsQuery, ticketQuery } from '@/admin/platform/chat-management/chat-reads'
import { useRealtimeSocket } from '@/core/realtime/use-realtime-socket'
import { useStaff } from '@/core/session/staff-session'
import { playSound } from '@/core/sound/sound-settings'
import { toast } from '@/kit/toast-manager'

/** Reads the lists of tickets and the counts anew, but none of the conversations. */
export function refreshTicketLists(cache: QueryClient): void {
  void cache.invalidateQueries({ predicate: isTicketList })
  void cache.invalidateQueries({ queryKey: supportStatsQuery.queryKey })
}

/** A player's new message brings the lists up to date, and the open conversation when it is that one. */
export function useSupportAlerts(openId: string | null): void {
  const cache = useQueryClient()
  const { isSignedIn } = useStaff()
  useRealtimeSocket({
    signIn: 'staff',
    enabled: isSignedIn,
    renewedBy: openId,
    retry: () => null,
    onFrame: ({ type, data }) => {
      const alert = type === 'admin_alert' ? readAlert(data) : undefined
      if (alert?.type !== 'support_message') return
      refreshTicketLists(cache)
      if (openId !== null && openId === alert.entityId) void cache.invalidateQueries({ queryKey: ticketQuery(openId).queryKey })
      playSound('support')
      toast({ title: 'رسالة دعم جديدة', description: alert.message || alert.messageAr })
    },
  })
}
