/*
 * Draws the chat of a match as a card, with a scrolling log of messages above an input. The
 * messages belong to the parent, and the panel itself keeps only the unsent draft, which it lends
 * to ChatInput. Sending goes straight to the parent's onSendMessage, so a sent line appears here
 * only once the parent passes it back in messages.
 */
import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatInput } from '@/games/match/chat-input'
import type { MatchChatMessage } from '@/games/match/match-records'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { ScrollToEnd } from '@/kit/scroll-to-end'

interface ChessChatPanelProps {
  messages: readonly MatchChatMessage[]
  /** False: the text hasn't gone out and stays in the input. */
  onSendMessage: (message: string) => boolean | void
  /**
   * Compared with === to the userId of each message, so it has to be the same text form of the id.
   */
  currentUserId: string
}

/**
 * Lines are keyed by their place in the list, which suits a log that grows at its end. The test id
 * takes the message's id, or else the username with the timestamp, or with the index when there is
 * no timestamp either.
 */
export function ChessChatPanel({ messages, onSendMessage, currentUserId }: ChessChatPanelProps) {
  const { t } = useI18n()
  const [text, setText] = useState('')
  return (
    <Card className="gap-2 py-3 sm:py-3">
      <CardHeader>
        <CardTitle>{t('chess.chat')}</CardTitle>
      </CardHeader>
      <ScrollToEnd newest={messages.length} role="log" aria-label={t('chess.chat')} className="h-44 px-4 lg:h-56">
        {messages.length === 0 && <p className="text-sm text-muted-foreground">{t('chat.noMessages')}</p>}
        <div className="flex flex-col gap-2">
          {messages.map((message, index) => (
            <ChatLine
              key={index}
              testId={`chat-message-${message.id || `${message.username}-${message.timestamp || index}`}`}
              message={message}
              isOwn={message.userId === currentUserId}
            />
          ))}
        </div>
      </ScrollToEnd>
      <CardContent className="px-3 sm:px-3">
        <ChatInput
          text={text}
          onTextChange={setText}
          onSend={onSendMessage}
          placeholder={t('chess.typeMessage')}
          sendLabel={t('chat.sendMessage')}
          maxLength={500}
          inputTestId="input-chat-message"
          sendTestId="button-send-chat"
        />
      </CardContent>
    </Card>
  )
}

/**
 * The text comes from message.message, or from message.content when the first is empty or missing.
 * Its direction follows its own script through dir="auto", whatever the language of the interface.
 */
function ChatLine({ testId, message, isOwn }: { testId: string; message: MatchChatMessage; isOwn: boolean }) {
  const { t } = useI18n()
  return (
    <div
      data-testid={testId}
      className={cn(
        'max-w-4/5 rounded-lg px-3 py-1.5 text-sm wrap-anywhere',
        isOwn ? 'self-end bg-primary text-primary-foreground' : 'self-start bg-muted',
      )}
    >
      <span className={cn('block text-xs font-medium', !isOwn && 'text-muted-foreground')}>
        {isOwn ? t('common.you') : message.username}
      </span>
      <span dir="auto" className="block">
        {message.message || message.content}
      </span>
    </div>
  )
}
