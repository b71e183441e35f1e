import { useQuery } from '@tanstack/react-query'
import { ArrowLeft, CircleAlert, Languages } from 'lucide-react'
import { useEffect, useEffectEvent } from 'react'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { type DeskMessage, ticketKeys, ticketQuery } from '@/admin/platform/chat-management/chat-reads'
import { useReply } from '@/admin/platform/chat-management/use-reply'
import { refreshTicketLists } from '@/admin/platform/chat-management/use-support-alerts'
import { PlayerName } from '@/admin/players/player-name'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useSentLines } from '@/core/actions/use-next-line'
import { attachmentKind } from '@/core/files/attachment'
import { LARGEST_FILE } from '@/core/files/largest-file'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { staffAtDevice } from '@/core/actions/drafts'
import { Composer } from '@/core/parts/composer'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { SupportMessageBubble } from '@/core/support/support-message-bubble'
import { useI18n } from '@/core/translation/i18n-provider'
import { TranslationLanguageMenu } from '@/core/translation/translation-language-menu'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { MessageList } from '@/kit/message-list'
import { Notice } from '@/kit/notice'
import { toast } from '@/kit/toast-manager'
import { WrittenText } from '@/kit/written-text'

const isColleagues = ({ senderId }: DeskMessage) => senderId !== '' && senderId !== staffAtDevice()

interface SupportConversationProps {
  id: string
  translation: MessageTranslation
  onClose: () => void
  className?: string
}

/** One ticket with everything that staff do in it. */
export function SupportConversation({ id, translation, onClose, className }: SupportConversationProps) {
  const { t } = useI18n()
  const { data, error, refetch } = useQuery({ ...ticketQuery(id), refetchOnWindowFocus: true })
  const sent = useSentLines(ticketQuery(id).queryKey)
  const name = data?.ticket?.name ?? 'مستخدم'
  const isClosed = data?.ticket?.status === 'closed'
  const messages = data?.messages ?? []
  const moving = useApiAction(
    async (step: 'close' | 'reopen') => {
      try {
        return await askApi('PUT', apiPath`/api/admin/support-chat/tickets/${id}/${step}`)
      } catch (error) {
        // It may have gone through without an answer, or a colleague was faster.
        const { data: now } = await refetch()
        if (now?.ticket === undefined || (now.ticket.status === 'closed') !== (step === 'close')) throw error
        return null
      }
    },
    {
      refreshes: ticketKeys,
      done: (_, step) => (step === 'close' ? 'تم إغلاق التذكرة' : 'تم إعادة فتح التذكرة'),
      ...arabicWords,
    },
  )
  const { isMarked, markRead } = useAlertMarks('/admin/chat-management', 'support_ticket')
  const hasAlerts = isMarked(id)
  // An open conversation counts as read, in the list and in the bell as well.
  const noteRead = useEffectEvent(() => {
    if (document.visibilityState === 'visible') markRead(id)
    if (messages.length > 0) refreshTicketLists()
  })
  useEffect(() => noteRead(), [hasAlerts, messages.length])
  return (
    <section aria-label={name} className={cn('flex min-h-0 flex-col overflow-hidden bg-card', className)}>
      <header className="flex flex-wrap items-center gap-1 border-b p-2">
        <Button variant="ghost" size="icon" aria-label={t('common.back')} onClick={onClose} data-testid="button-close-conversation">
          <ArrowLeft className="rtl:-scale-x-100" />
        </Button>
        <div className="min-w-24 flex-1">
          <h3 className="truncate font-semibold">
            <PlayerName player={data?.ticket?.userId ?? ''}>{name}</PlayerName>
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
        <TranslationLanguageMenu translation={translation} />
        <Button
          // A colleague closes the ticket just before a press on "close": a new button takes none at first.
          key={String(isClosed)}
          size="sm"
          variant={isClosed ? 'outline' : 'destructive'}
          loading={moving.isBusy}
          onClick={() => moving.run(isClosed ? 'reopen' : 'close')}
          data-testid="button-move-ticket"
        >
          {isClosed ? 'إعادة فتح' : 'إغلاق'}
        </Button>
      </header>
      {data === undefined ? (
        <div className="flex-1">{error && <QueryErrorState error={error} onRetry={() => void refetch()} />}</div>
      ) : (
        <MessageList
          label="المحادثة"
          messages={messages}
          keyOf={(message) => message.id}
          isOwn={(message) => message.senderType === 'admin' && !isColleagues(message)}
          downLabel="إلى أحدث رسالة"
          end={sent}
        >
          {(message) => (
            <SupportMessageBubble
              message={message}
              author={isColleagues(message) && <bdi>{message.senderName}</bdi>}
              translation={translation}
              viewer="admin"
              count={messages.length}
            />
          )}
        </MessageList>
      )}
      {isClosed ? <HeldReply id={id} name={name} /> : <ReplyField id={id} name={name} />}
    </section>
  )
}

/** What was typed when a colleague closed the ticket: it is shown, and can be sent once the ticket is open again. */
function HeldReply({ id, name }: { id: string; name: string }) {
  const { text } = useReply(id, name)
  if (text.trim() === '') return null
  return (
    <div className="border-t p-2">
      <Notice tone="warning" title="التذكرة مغلقة، ولم يُرسل ردك. أعد فتحها لإرساله.">
        <bdi className="line-clamp-3 whitespace-pre-wrap">
          <WrittenText>{text}</WrittenText>
        </bdi>
      </Notice>
    </div>
  )
}

function ReplyField({ id, name }: { id: string; name: string }) {
  const { t } = useI18n()
  const { text, setText, file, setFile, isSending, failure, send } = useReply(id, name)
  const attach = (chosen: File) =>
    readFileAsDataUrl(chosen, { largest: LARGEST_FILE }).then(
      (data) => setFile({ kind: attachmentKind(chosen.type), name: chosen.name, type: chosen.type, data }),
      (error: unknown) => {
        const isLarge = error instanceof FileRefused && error.reason === 'size'
        toast({ variant: 'destructive', title: isLarge ? 'حجم الملف كبير' : 'تعذرت قراءة هذا الملف.' })
      },
    )
  return (
    <footer className="flex flex-col gap-2 border-t p-2 max-lg:pb-[max(0.5rem,env(safe-area-inset-bottom))]">
      {failure !== '' && (
        <div role="alert" className="flex items-center gap-2 rounded-md bg-destructive/10 ps-3 text-sm" data-testid="reply-unsent">
          <CircleAlert className="size-4 shrink-0 text-destructive-text" aria-hidden />
          <bdi className="min-w-0 flex-1 py-2 wrap-anywhere">{failure}</bdi>
          <Button variant="ghost" size="sm" onClick={send} data-testid="button-retry-reply">
            {t('common.retry')}
          </Button>
        </div>
      )}
      <Composer
        text={text}
        onTextChange={setText}
        onSend={send}
        isSending={isSending}
        placeholder="اكتب ردك..."
        attachment={file}
        onAttach={(chosen) => void attach(chosen)}
        onDropAttachment={() => setFile(null)}
        accept="image/*,video/*,.pdf,.doc,.docx,.txt,.zip,.rar"
        attachLabel="إرفاق ملف"
        takesFocus
        testIds={{ field: 'input-reply', send: 'button-send-reply', file: 'input-reply-file' }}
      />
    </footer>
  )
}
