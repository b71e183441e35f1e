import { useQuery, useQueryClient } from '@tanstack/react-query'
import { ArrowLeft, Languages, MessageSquare, RefreshCw } from 'lucide-react'
import { useRef, useState } from 'react'
import {
  type AdminTicket,
  failed,
  isTicketList,
  SUPPORT,
  supportStatsQuery,
  ticketQuery,
  ticketsQuery,
} from '@/admin/platform/chat-management/chat-reads'
import { failureText } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { type AttachmentKind, attachmentKind } from '@/core/files/attachment'
import { LARGEST_FILE } from '@/core/files/largest-file'
import { readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { Composer, type ComposerAttachment } from '@/core/shared/composer'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { StatusBadge, type StatusLooks } from '@/core/shared/status-badge'
import { SupportMessageBubble } from '@/core/support/support-message-bubble'
import { dateIn } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { TranslationLanguageMenu } from '@/core/translation/translation-language-menu'
import { useMessageTranslation } from '@/core/translation/use-message-translation'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { MessageList } from '@/kit/message-list'
import { Section, StatTile } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'
import { toast } from '@/kit/toast-manager'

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

interface Draft {
  text: string
  attachment: (ComposerAttachment & { type: string }) | null
}
const noDraft: Draft = { text: '', attachment: null }

interface SupportTicketsProps {
  openId: string | null
  onOpen: (id: string | null) => void
}

/** Players' conversations with staff. Each ticket keeps a draft of its own. */
export function SupportTickets({ openId, onOpen }: SupportTicketsProps) {
  const { data: stats } = useQuery(supportStatsQuery)
  const [filter, setFilter] = useState('all')
  const list = useQuery(ticketsQuery(filter))
  const { drafts, changeDraft, reply } = useReplies()
  return (
    <>
      <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
        <StatTile label="بانتظار الرد" value={stats?.waiting ?? '–'} />
        <StatTile label="محادثات نشطة" value={stats?.active ?? '–'} />
        <StatTile label="تذاكر اليوم" value={stats?.todayTickets ?? '–'} />
        <StatTile label="مغلقة" value={stats?.closed ?? '–'} />
      </div>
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
              {!list.isRefetching && <RefreshCw />}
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
                <TicketRow ticket={ticket} isOpen={ticket.id === openId} onOpen={() => onOpen(ticket.id)} />
              </li>
            ))}
          </ul>
        </Section>
        <div className={cn('lg:col-span-2', openId === null && 'max-lg:hidden')}>
          {openId === null ? (
            <EmptyPanel icon={MessageSquare} title="اختر تذكرة لعرض المحادثة" />
          ) : (
            <Conversation
              key={openId}
              id={openId}
              draft={drafts[openId] ?? noDraft}
              onDraftChange={(change) => changeDraft(openId, change)}
              isSending={reply.pendingInput?.id === openId}
              isBusy={reply.isPending}
              onSend={(draft) => reply.run({ id: openId, draft })}
              onClose={() => onOpen(null)}
            />
          )}
        </div>
      </div>
    </>
  )
}

const signs = { image: '📷 صورة', video: '🎥 فيديو', file: '📎 ملف' } satisfies Record<AttachmentKind, string>

/** A reply goes to the ticket in which it was sent, whichever is open when its file has arrived, and empties that draft alone. */
function useReplies() {
  const cache = useQueryClient()
  const [drafts, setDrafts] = useState<Record<string, Draft>>({})
  const changeDraft = (id: string, change: Partial<Draft>) =>
    setDrafts((held) => ({ ...held, [id]: { ...(held[id] ?? noDraft), ...change } }))
  const isUploadFailure = useRef(false)
  const reply = useApiAction(
    async ({ id, draft: { text, attachment } }: { id: string; draft: Draft }) => {
      const content = text.trim()
      isUploadFailure.current = attachment !== null
      const file =
        attachment === null
          ? {}
          : { mediaUrl: (await uploadFile(attachment, 'staff')).url, mediaType: attachment.kind, mediaName: attachment.name }
      isUploadFailure.current = false
      await askApi('POST', `${SUPPORT}/tickets/${encodeURIComponent(id)}/reply`, {
        content: content || (attachment ? signs[attachment.kind] : ''),
        ...file,
      })
      setDrafts((held) => ({ ...held, [id]: noDraft }))
      void cache.invalidateQueries({ queryKey: ticketQuery(id).queryKey })
      void cache.invalidateQueries({ predicate: isTicketList })
    },
    {
      done: 'تم إرسال الرد',
      failed: (error) => ({
        ...failed,
        ...(isUploadFailure.current && { title: 'فشل رفع الملف' }),
        description: failureText(error, 'لم يصل رد. تحقق من اتصالك.'),
      }),
    },
  )
  return { drafts, changeDraft, reply }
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

interface ConversationProps {
  id: string
  draft: Draft
  onDraftChange: (change: Partial<Draft>) => void
  isSending: boolean
  /** Also while a reply to another ticket is on its way. */
  isBusy: boolean
  onSend: (draft: Draft) => void
  onClose: () => void
}

function Conversation({ id, draft, onDraftChange, isSending, isBusy, onSend, onClose }: ConversationProps) {
  const { t } = useI18n()
  const cache = useQueryClient()
  const translation = useMessageTranslation()
  const { data, error, refetch } = useQuery(ticketQuery(id))
  const moving = useApiAction(
    (step: 'close' | 'reopen') => askApi('PUT', `${SUPPORT}/tickets/${encodeURIComponent(id)}/${step}`),
    {
      refreshes: [ticketQuery(id).queryKey],
      done: (_, step) => (step === 'close' ? 'تم إغلاق التذكرة' : 'تم إعادة فتح التذكرة'),
      failed: (failure) => ({ ...failed, description: failureText(failure, 'لم يصل رد. تحقق من اتصالك.') }),
      then: () => void cache.invalidateQueries({ predicate: isTicketList }),
    },
  )
  const attach = async (file: File) => {
    if (file.size > LARGEST_FILE) return toast({ ...failed, title: 'حجم الملف كبير' })
    const attachment = { kind: attachmentKind(file.type), name: file.name, type: file.type, data: await readFileAsDataUrl(file) }
    onDraftChange({ attachment })
  }
  const isClosed = data?.ticket?.status === 'closed'
  return (
    <section
      aria-label={data?.ticket?.name ?? 'مستخدم'}
      className="flex h-[min(42rem,calc(100dvh-10rem))] flex-col overflow-hidden rounded-lg border bg-card"
    >
      <header className="flex flex-wrap items-center gap-1 border-b p-2">
        <Button variant="ghost" size="icon" aria-label={t('common.back')} onClick={onClose}>
          <ArrowLeft className="rtl:-scale-x-100" />
        </Button>
        <div className="min-w-32 flex-1">
          <h3 className="truncate font-semibold">
            <bdi>{data?.ticket?.name ?? 'مستخدم'}</bdi>
          </h3>
          <p className="truncate text-xs text-muted-foreground">{data?.ticket?.contact}</p>
        </div>
        <Button
          variant={translation.autoTranslate ? 'default' : 'ghost'}
          size="icon"
          title={t('chat.autoTranslate')}
          aria-label={t('chat.autoTranslate')}
          aria-pressed={translation.autoTranslate}
          onClick={() => translation.setAutoTranslate(!translation.autoTranslate)}
        >
          <Languages />
        </Button>
        <TranslationLanguageMenu translation={translation} shownCharacters={6} />
        <Button
          size="sm"
          variant={isClosed ? 'outline' : 'destructive'}
          loading={moving.isPending}
          disabled={data === undefined}
          onClick={() => moving.run(isClosed ? 'reopen' : 'close')}
          data-testid="button-move-ticket"
        >
          {isClosed ? 'إعادة فتح' : 'إغلاق'}
        </Button>
      </header>
      {data === undefined && error && (
        <div className="flex-1">
          <QueryErrorState error={error} onRetry={() => void refetch()} />
        </div>
      )}
      <MessageList label="المحادثة" messages={data?.messages ?? []} keyOf={(message) => message.id}>
        {(message) => <SupportMessageBubble message={message} translation={translation} viewer="admin" />}
      </MessageList>
      {!isClosed && (
        <footer className="border-t p-2">
          <Composer
            text={draft.text}
            onTextChange={(text) => onDraftChange({ text })}
            onSend={() => {
              if (!isBusy) onSend(draft)
            }}
            isSending={isSending}
            placeholder="اكتب ردك..."
            attachment={draft.attachment}
            onAttach={(file) => void attach(file)}
            onDropAttachment={() => onDraftChange({ attachment: null })}
            accept="image/*,video/*,.pdf,.doc,.docx,.txt,.zip,.rar"
            attachLabel="إرفاق ملف"
            testIds={{ field: 'input-reply', send: 'button-send-reply', file: 'input-reply-file' }}
          />
        </footer>
      )}
    </section>
  )
}
