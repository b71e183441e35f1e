import { useQuery } from '@tanstack/react-query'
import { useRef } from 'react'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { LARGEST_FILE } from '@/core/files/largest-file'
import { AttachmentView } from '@/core/files/attachment-view'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { safeExternalUrl } from '@/core/links/external-links'
import { useAuth } from '@/core/session/auth-provider'
import { useDraft } from '@/core/actions/drafts'
import { LongText } from '@/core/parts/long-text'
import { Composer, type ComposerAttachment } from '@/core/parts/composer'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { emptyLine, type Line, useNextLine, useSentLines } from '@/core/actions/use-next-line'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatBubble } from '@/kit/chat'
import { MessageList } from '@/kit/message-list'
import { Skeleton } from '@/kit/skeleton'
import { toast } from '@/kit/toast-manager'
import { tradeMessagesQuery } from '@/trading/trading-reads'
import type { P2PTradeMessage } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

/** What both sides of a trade have written. */
export function TradeMessages({ tradeId }: { tradeId: string }) {
  const { t } = useI18n()
  const { data: messages, error, refetch } = useQuery({ ...tradeMessagesQuery(tradeId), refetchInterval: 4000 })
  const sent = useSentLines(tradeMessagesQuery(tradeId).queryKey)
  if (messages === undefined) {
    return error ? (
      <QueryErrorState error={error} onRetry={() => void refetch()} compact />
    ) : (
      <div role="status" aria-label={t('common.loading')} className="flex flex-col gap-3 p-4">
        <Skeleton className="h-10 w-3/5" />
        <Skeleton className="h-10 w-2/5 self-end" />
      </div>
    )
  }
  if (messages.length + sent.length === 0)
    return <p className="m-auto p-4 text-center text-sm text-muted-foreground">{t('p2p.noTradesDesc')}</p>
  return (
    <MessageList label={t('p2p.dispute.chat')} messages={messages} keyOf={({ id }) => id} end={sent}>
      {(message) => <TradeMessage message={message} />}
    </MessageList>
  )
}

function TradeMessage({ message }: { message: P2PTradeMessage }) {
  const { t } = useI18n()
  const { user } = useAuth()
  const texts = useTradingTexts()
  const { isSystemMessage, senderId, senderName, attachmentUrl, message: text } = message
  const isOwn = senderId === user?.id
  return (
    <ChatBubble
      from={isSystemMessage ? 'system' : isOwn ? 'own' : 'other'}
      author={!isSystemMessage && <bdi className="wrap-anywhere">{senderName || t('p2p.trader')}</bdi>}
      time={texts.time(message.createdAt)}
      className={isSystemMessage ? 'self-center rounded-lg border-none bg-muted text-center not-italic' : undefined}
    >
      {safeExternalUrl(attachmentUrl) !== null && <AttachmentView url={attachmentUrl} kind="image" />}
      {text !== '' && text !== '[image]' && <LongText text={text} />}
    </ChatBubble>
  )
}

interface PendingImage extends ComposerAttachment {
  type: string
}

async function deliver(tradeId: string, { text, file }: Line<PendingImage>) {
  const attachment = file && { attachmentUrl: (await uploadFile(file)).url, attachmentType: file.type }
  return askApi('POST', apiPath`/api/p2p/trades/${tradeId}/messages`, { message: text.trim(), ...attachment })
}

/** The next message of one trade. */
export function TradeComposer({ tradeId }: { tradeId: string }) {
  const { t } = useI18n()
  const lastChoice = useRef(0)
  const { queryKey } = tradeMessagesQuery(tradeId)
  const draft = useDraft<Line<PendingImage>>(`trade ${tradeId} message`, emptyLine)
  const { text, setText, file, setFile, isSending, send } = useNextLine(draft, queryKey, (line) => deliver(tradeId, line), {
    refreshes: [queryKey],
    failed: t('support.messageNotSent'),
  })

  function dropImage() {
    lastChoice.current += 1
    setFile(null)
  }

  async function attach(chosen: File) {
    lastChoice.current += 1
    const choice = lastChoice.current
    try {
      const data = await readFileAsDataUrl(chosen, { type: 'image/', largest: LARGEST_FILE })
      if (choice === lastChoice.current) setFile({ kind: 'image', name: chosen.name, type: chosen.type, data })
    } catch (error) {
      const isTooLarge = error instanceof FileRefused && error.reason === 'size'
      toast({
        variant: 'destructive',
        title: t('common.error'),
        description: t(isTooLarge ? 'support.fileTooLarge' : 'support.image'),
      })
    }
  }

  return (
    <Composer
      text={text}
      onTextChange={setText}
      onSend={send}
      isSending={isSending}
      placeholder={t('common.send')}
      attachment={file}
      onAttach={(chosen) => void attach(chosen)}
      onDropAttachment={dropImage}
      accept="image/*"
      attachLabel={t('common.upload')}
      testIds={{
        field: 'input-trade-room-message',
        send: 'button-send-trade-room-message',
        attach: 'button-trade-room-attach-image',
        file: 'input-trade-room-image',
      }}
    />
  )
}
