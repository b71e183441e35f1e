import { useQuery } from '@tanstack/react-query'
import { Clock, MessageSquare, RefreshCw } from 'lucide-react'
import { type UIEvent, useRef, useState } from 'react'
import { type AdminTicket, supportStatsQuery, ticketsQuery } from '@/admin/platform/chat-management/chat-reads'
import { CountTiles } from '@/admin/platform/chat-management/count-tiles'
import { SupportConversation } from '@/admin/platform/chat-management/support-conversation'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'
import { dateIn } from '@/core/translation/format-date'
import { timeSince } from '@/core/translation/time-since'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { Section } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'
import { useHeldRows } from '@/kit/use-held-rows'
import { WrittenText } from '@/kit/written-text'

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

/** Held by the page: on phones a conversation takes the list's place, and "Back" finds it filtered and scrolled as before. */
export function useTicketList(isShown: boolean) {
  const [filter, setFilter] = useState('all')
  const read = useQuery({ ...ticketsQuery(filter), enabled: isShown })
  const scrolledTo = useRef(0)
  const place = {
    ref: (rows: HTMLUListElement | null) => {
      if (rows !== null) rows.scrollTop = scrolledTo.current
    },
    onScroll: ({ currentTarget }: UIEvent<HTMLUListElement>) => {
      scrolledTo.current = currentTarget.scrollTop
    },
  }
  return { filter, setFilter, read, place }
}

interface SupportTicketsProps {
  list: ReturnType<typeof useTicketList>
  openId: string | null
  onOpen: (id: string) => void
  onClose: () => void
  translation: MessageTranslation
}

/** Players' conversations with staff. With one open, both the list and the field for the reply are in view. */
export function SupportTickets({ list, openId, onOpen, onClose, translation }: SupportTicketsProps) {
  const stats = useQuery(supportStatsQuery)
  return (
    <div className={cn('grid gap-4 lg:grid-cols-3', openId !== null && 'h-full min-h-80 shrink-0 *:min-h-0')}>
      <TicketList list={list} openId={openId} onOpen={onOpen} />
      {openId === null ? (
        // Beside the list: above it, they would push the tickets down just as somebody presses one.
        <div className="flex flex-col gap-4 max-lg:order-first lg:col-span-2">
          <CountTiles read={stats} counts={counts} className="lg:grid-cols-4" />
          <EmptyPanel icon={MessageSquare} title="اختر تذكرة لعرض المحادثة" className="max-lg:hidden" />
        </div>
      ) : (
        <SupportConversation
          key={openId}
          id={openId}
          translation={translation}
          onClose={onClose}
          className="rounded-lg border lg:col-span-2"
        />
      )}
    </div>
  )
}

function TicketList({ list, openId, onOpen }: Pick<SupportTicketsProps, 'list' | 'openId' | 'onOpen'>) {
  const { filter, setFilter, read, place } = list
  const { rows, list: tickets, left } = useHeldRows(read.data ?? [], ({ id }) => id)
  return (
    <Section
      title="التذاكر"
      className={cn(openId !== null && 'max-lg:hidden')}
      actions={
        <Button variant="ghost" size="icon" aria-label="تحديث" loading={read.isRefetching} onClick={() => void read.refetch()}>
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
      {read.data === undefined && read.error && (
        <QueryErrorState compact error={read.error} onRetry={() => void read.refetch()} />
      )}
      {read.data?.length === 0 && <p className="p-6 text-center text-muted-foreground">لا توجد تذاكر</p>}
      <div ref={tickets} className="contents">
        <ul
          {...place}
          className={cn('flex flex-col gap-2 overflow-y-auto', openId === null ? 'max-h-[36rem]' : 'min-h-0 flex-1')}
        >
          {rows.map((ticket) => (
            <li key={ticket.id} {...left(ticket)}>
              <TicketRow ticket={ticket} isOpen={ticket.id === openId} readAt={read.dataUpdatedAt} onOpen={() => onOpen(ticket.id)} />
            </li>
          ))}
        </ul>
      </div>
    </Section>
  )
}

interface TicketRowProps {
  ticket: AdminTicket
  isOpen: boolean
  readAt: number
  onOpen: () => void
}

function TicketRow({ ticket, isOpen, readAt, onOpen }: TicketRowProps) {
  const { id, name, status, time, unreadCount, lastMessage, waitingSince } = ticket
  return (
    <button
      type="button"
      onClick={onOpen}
      aria-current={isOpen}
      className={cn(
        'flex w-full flex-col gap-0.5 rounded-lg border bg-card px-3 py-2 text-start text-sm hover:bg-muted',
        isOpen && 'border-s-4 border-s-primary bg-primary/8',
      )}
      data-testid={`ticket-${id}`}
    >
      <span className="flex w-full items-center gap-2">
        <bdi className="min-w-0 flex-1 truncate font-medium">{name}</bdi>
        <CountBadge count={unreadCount} />
        <StatusBadge of={statuses} status={status} />
      </span>
      {lastMessage !== '' && (
        <span className="flex w-full">
          <span dir="auto" className="truncate text-muted-foreground">
            <WrittenText>{lastMessage}</WrittenText>
          </span>
        </span>
      )}
      <span className="flex w-full flex-wrap items-center justify-between gap-x-2 text-xs text-muted-foreground">
        {dateIn('ar-EG', time, { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' })}
        {waitingSince !== '' && (
          <span className="flex items-center gap-1">
            <Clock className="size-3.5" aria-hidden /> ينتظر {timeSince(waitingSince, readAt, 'ar')}
          </span>
        )}
      </span>
    </button>
  )
}
