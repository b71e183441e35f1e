import { useQuery, useQueryClient } from '@tanstack/react-query'
import { ArrowLeft, Languages } from 'lucide-react'
import { useEffect } from 'react'
import { arabicFailure } from '@/admin/shared/arabic-failure'
import { ticketQuery } from '@/admin/platform/chat-management/chat-reads'
import { refreshTicketLists } from '@/admin/platform/chat-management/use-support-alerts'
import { type SupportDesk, ticketKeys } from '@/admin/platform/chat-management/use-support-desk'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { attachmentKind } from '@/core/files/attachment'
import { LARGEST_FILE } from '@/core/files/largest-file'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { Composer } from '@/core/shared/composer'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { SupportMessageBubble } from '@/core/support/support-message-bubble'
import { useI18n } from '@/core/translation/i18n-provider'
import { TranslationLanguageMenu } from '@/core/translation/translation-language-menu'
import { Button } from '@/kit/button'
import { MessageList } from '@/kit/message-list'
import { toast } from '@/kit/toast-manager'

/** One ticket with everything that staff do in it. */
export function SupportConversation({ id, desk }: { id: string; desk: SupportDesk }) {
  const { open, draftOf, changeDraft, reply, translation } = desk
  const { t } = useI18n()
  const cache = useQueryClient()
  const draft = draftOf(id)
  const { data, error, refetch } = useQuery(ticketQuery(id))
  const moving = useApiAction(
    (step: 'close' | 'reopen') => askApi('PUT', apiPath`/api/admin/support-chat/tickets/${id}/${step}`),
    {
      refreshes: ticketKeys,
      done: (_, step) => (step === 'close' ? 'تم إغلاق التذكرة' : 'تم إعادة فتح التذكرة'),
      failed: arabicFailure,
    },
  )
  const attach = (file: File) =>
    readFileAsDataUrl(file, { largest: LARGEST_FILE }).then(
      (data) => changeDraft(id, { attachment: { kind: attachmentKind(file.type), name: file.name, type: file.type, data } }),
      (error: unknown) => {
        const isLarge = error instanceof FileRefused && error.reason === 'size'
        toast({ variant: 'destructive', title: isLarge ? 'حجم الملف كبير' : 'تعذرت قراءة هذا الملف.' })
      },
    )
  const name = data?.ticket?.name ?? 'مستخدم'
  const isClosed = data?.ticket?.status === 'closed'
  const messages = data?.messages ?? []
  // Who has read a conversation finds it read in the list, too.
  useEffect(() => {
    if (messages.length > 0) refreshTicketLists(cache)
  }, [cache, messages.length])
  return (
    <section
      aria-label={name}
      className="flex h-[min(42rem,calc(100dvh-10rem))] flex-col overflow-hidden rounded-lg border bg-card"
    >
      <header className="flex flex-wrap items-center gap-1 border-b p-2">
        <Button variant="ghost" size="icon" aria-label={t('common.back')} onClick={() => open(null)}>
          <ArrowLeft className="rtl:-scale-x-100" />
        </Button>
        <div className="min-w-32 flex-1">
          <h3 className="truncate font-semibold">
            <bdi>{name}</bdi>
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
        <TranslationLanguageMenu translation={translation} shownCharacters={6} beside="name" />
        <Button
          size="sm"
          variant={isClosed ? 'outline' : 'destructive'}
          loading={moving.isPending}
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
      <MessageList label="المحادثة" messages={messages} keyOf={(message) => message.id}>
        {(message) => <SupportMessageBubble message={message} translation={translation} viewer="admin" count={messages.length} />}
      </MessageList>
      {!isClosed && (
        <footer className="border-t p-2">
          <Composer
            text={draft.text}
            onTextChange={(text) => changeDraft(id, { text })}
            onSend={() => reply.run({ id, ...draft })}
            isSending={reply.isPending && reply.pendingInput?.id === id}
            // One reply at a time, in whichever ticket.
            canSend={!reply.isPending && (draft.text.trim() !== '' || draft.attachment !== null)}
            placeholder="اكتب ردك..."
            attachment={draft.attachment}
            onAttach={(file) => void attach(file)}
            onDropAttachment={() => changeDraft(id, { attachment: null })}
            accept="image/*,video/*,.pdf,.doc,.docx,.txt,.zip,.rar"
            attachLabel="إرفاق ملف"
            testIds={{ field: 'input-reply', send: 'button-send-reply', file: 'input-reply-file' }}
          />
        </footer>
      )}
    </section>
  )
}
