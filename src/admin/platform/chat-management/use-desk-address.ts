import { useLocation, useSearch } from 'wouter'
import { isRecord } from '@/core/records/read-values'
import { onceClosed } from '@/kit/back-closes'

const PAGE = '/admin/chat-management'

const read = (query: string) => {
  const parameters = new URLSearchParams(query)
  const ticketId = parameters.get('ticket') || null
  return { ticketId, tab: parameters.get('tab') ?? (ticketId === null ? 'overview' : 'support') }
}

/** Whether somebody has that conversation before their eyes. */
export function isTicketShown(id: string): boolean {
  const { tab, ticketId } = read(location.search)
  return location.pathname === PAGE && tab === 'support' && ticketId === id && document.visibilityState === 'visible'
}

const cameFromList = { fromTickets: true }

/** The tab and the open ticket stand in the address: a look elsewhere, "Back" and a reload find them again. */
export function useDeskAddress() {
  const { tab, ticketId } = read(useSearch())
  const [, navigate] = useLocation()
  const go = (next: { tab: string; ticketId: string | null }, options: { replace?: boolean; state?: unknown }) => {
    const parameters = new URLSearchParams({ tab: next.tab, ...(next.ticketId !== null && { ticket: next.ticketId }) })
    navigate(`${PAGE}?${parameters}`, options)
  }
  return {
    tab,
    ticketId,
    setTab: (next: string) => go({ tab: next, ticketId }, { replace: true, state: history.state }),
    open: (id: string) =>
      ticketId === null
        ? go({ tab: 'support', ticketId: id }, { state: cameFromList })
        : go({ tab: 'support', ticketId: id }, { replace: true, state: history.state }),
    /** Goes back where "Back" leads to the list, so that the list doesn't stand twice in the history. */
    close: () =>
      isRecord(history.state) && history.state.fromTickets === true
        ? onceClosed(() => history.back())
        : go({ tab: 'support', ticketId: null }, { replace: true }),
  }
}
