import { useQuery } from '@tanstack/react-query'
import { MessageSquare, RefreshCw } from 'lucide-react'
import { type AdminTicket, supportStatsQuery, ticketsQuery } from '@/admin/platform/chat-management/chat-reads'
import { CountTiles } from '@/admin/platform/chat-management/count-tiles'
import { SupportConversation } from '@/admin/platform/chat-management/support-conversation'
import type { SupportDesk } from '@/admin/platform/chat-management/use-support-desk'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { StatusBadge, type StatusLooks } from '@/core/shared/status-badge'
import { dateIn } from '@/core/translation/format-date'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { Section } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'

const counts = [
  ['waiting', 'بانتظار الرد'],
  ['active', 'محادثات نشطة'],
  ['todayTickets', 'تذاكر اليوم'],
  ['closed', 'مغلقة'],
] as const
const statuses: StatusLooks = {
  waiting: { text: 'بانتظار', variant: 'default' },
  active: { text: 'نشط', variant: 'secondary' },
  open: { text: 'مفتوح', variant: 'outline' },
  closed: { text: 'مغلق', variant: 'outline' },
}
const filters = [
  ['all', 'الكل'],
  ['waiting', 'بانتظار'],
  ['open', 'مفتوح'],
  ['active', 'نشط'],
  ['closed', 'مغلق'],
] as const

/** Players' conversations with staff. */
export function SupportTickets({ desk }: { desk: SupportDesk }) {
  const { openId, open, filter, setFilter } = desk
  const stats = useQuery(supportStatsQuery)
  const list = useQuery(ticketsQuery(filter))
  return (
    <>
      <CountTiles read={stats} counts={counts} className="lg:grid-cols-4" />
      <div className="grid items-start gap-4 lg:grid-cols-3">
        <Section
          title="التذاكر"
          className={cn(openId !== null && 'max-lg:hidden')}
          actions={
            <Button
              variant="ghost"
              size="icon"
              aria-label="تحديث"
              loading={list.isRefetching}
              onClick={() => void list.refetch()}
            >
              <RefreshCw />
            </Button>
          }
        >
          <FilterBar>
            {filters.map(([value, label]) => (
              <Chip key={value} selected={filter === value} onClick={() => setFilter(value)}>
                {label}
              </Chip>
            ))}
          </FilterBar>
          {list.data === undefined && list.error && (
            <QueryErrorState compact error={list.error} onRetry={() => void list.refetch()} />
          )}
          {list.data?.length === 0 && <p className="p-6 text-center text-muted-foreground">لا توجد تذاكر</p>}
          <ul className="flex max-h-[36rem] flex-col gap-2 overflow-y-auto">
            {list.data?.map((ticket) => (
              <li key={ticket.id}>
                <TicketRow ticket={ticket} isOpen={ticket.id === openId} onOpen={() => open(ticket.id)} />
              </li>
            ))}
          </ul>
        </Section>
        <div className={cn('lg:col-span-2', openId === null && 'max-lg:hidden')}>
          {openId === null ? (
            <EmptyPanel icon={MessageSquare} title="اختر تذكرة لعرض المحادثة" />
          ) : (
            <SupportConversation key={openId} id={openId} desk={desk} />
          )}
        </div>
      </div>
    </>
  )
}

function TicketRow({ ticket, isOpen, onOpen }: { ticket: AdminTicket; isOpen: boolean; onOpen: () => void }) {
  const { id, name, status, time, unreadCount } = ticket
  return (
    <button
      type="button"
      onClick={onOpen}
      aria-current={isOpen}
      className={cn(
        'flex min-h-16 w-full items-center gap-3 rounded-lg border bg-card px-3 py-2 text-start text-sm hover:bg-muted',
        isOpen && 'border-s-4 border-s-primary bg-primary/8',
      )}
      data-testid={`ticket-${id}`}
    >
      <span className="flex min-w-0 flex-1 flex-col gap-0.5">
        <bdi className="truncate font-medium">{name}</bdi>
        <span className="text-xs text-muted-foreground">
          {dateIn('ar-EG', time, { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' })}
        </span>
      </span>
      <CountBadge count={unreadCount} />
      <StatusBadge of={statuses} status={status} />
    </button>
  )
}
