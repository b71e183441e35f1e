/*
 * Renders the chat of a match as a scrolling log, either alone or in a sheet with a header and the
 * caller's input below. Each message is drawn on the viewer's side or on the others' side by
 * comparing its sender with `ownId`, and both kinds share the same text and time. Nothing is
 * stored here: the messages, the texts and the disabled state come from the props.
 */
import { MessageCircle, X } from 'lucide-react'
import type { ReactNode } from 'react'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import type { GameChatTexts } from '@/games/match/game-chat-texts'
import { SenderAvatar } from '@/games/match/sender-avatar'
import { SenderMenu } from '@/games/match/sender-menu'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { ScrollToEnd } from '@/kit/scroll-to-end'
import { WrittenText } from '@/kit/written-text'

interface ChatHistorySheetProps {
  messages: readonly GameChatMessage[]
  /**
   * While it is undefined, messages are drawn as somebody else's.
   */
  ownId: string | undefined
  texts: GameChatTexts
  /**
   * Reaches the close button and the sender menus, but not `children`: the caller has to disable
   * the input itself.
   */
  disabled: boolean
  onClose: () => void
  /** The input under the list. */
  children: ReactNode
}

export function ChatHistorySheet({ messages, ownId, texts, disabled, onClose, children }: ChatHistorySheetProps) {
  // The list may take 40dvh of the sheet's 60dvh, which leaves room for the header and the input.
  return (
    <section aria-label={texts.history} className="flex max-h-[60dvh] flex-col gap-2 p-3 pt-1">
      <header className="flex items-center gap-2">
        <MessageCircle aria-hidden className="size-5 text-muted-foreground" />
        <h3 className="text-sm font-semibold">
          {texts.history} <span className="tabular font-normal text-muted-foreground">({messages.length})</span>
        </h3>
        <Button variant="ghost" size="icon" className="ms-auto -me-2" aria-label={texts.close} disabled={disabled} onClick={onClose}>
          <X aria-hidden />
        </Button>
      </header>
      <ChatHistory messages={messages} ownId={ownId} texts={texts} disabled={disabled} className="max-h-[40dvh]" />
      {children}
    </section>
  )
}

/**
 * Without `onClose` and `children`, so the log can also stand outside the sheet.
 */
type ChatHistoryProps = Pick<ChatHistorySheetProps, 'messages' | 'ownId' | 'texts' | 'disabled'> & { className?: string }

/** What has been said, at its end. */
export function ChatHistory({ messages, ownId, texts, disabled, className }: ChatHistoryProps) {
  // The last message's id tells `ScrollToEnd` what is newest; it is undefined for an empty list,
  // which shows a text instead.
  return (
    <ScrollToEnd newest={messages.at(-1)?.id} role="log" aria-label={texts.history} className={cn('min-h-0', className)}>
      {messages.length === 0 && <p className="py-8 text-center text-sm text-muted-foreground">{texts.empty}</p>}
      <div className="flex flex-col gap-3">
        {messages.map((message) =>
          message.senderId === ownId ? (
            <OwnMessage key={message.id} message={message} />
          ) : (
            <OtherMessage key={message.id} message={message} texts={texts} disabled={disabled} />
          ),
        )}
      </div>
    </ScrollToEnd>
  )
}

/**
 * Has neither avatar, name nor menu, as the viewer knows who wrote it.
 */
function OwnMessage({ message }: { message: GameChatMessage }) {
  return (
    <div className="flex max-w-4/5 flex-col items-end self-end">
      <MessageText message={message} className="bg-primary text-primary-foreground" />
      <SentAt message={message} />
    </div>
  )
}

/**
 * The menu needs somebody to act on, so a message with an empty `senderId` gets none.
 */
function OtherMessage({ message, texts, disabled }: { message: GameChatMessage; texts: GameChatTexts; disabled: boolean }) {
  return (
    <div className="flex max-w-[90%] items-start gap-2 self-start">
      <SenderAvatar message={message} size={32} />
      <div className="flex min-w-0 flex-col items-start">
        <span className="max-w-full truncate text-xs font-medium text-muted-foreground">{message.senderName}</span>
        <MessageText message={message} className="bg-muted" />
        <SentAt message={message} />
      </div>
      {message.senderId !== '' && <SenderMenu message={message} texts={texts} disabled={disabled} />}
    </div>
  )
}

/**
 * The quick message colours come after `className`, so they are meant to win over the colours of
 * either side. `dir="auto"` takes the direction from the message and not from the page.
 */
function MessageText({ message, className }: { message: GameChatMessage; className: string }) {
  return (
    <p
      dir="auto"
      className={cn(
        'max-w-full rounded-lg px-3 py-1.5 text-sm wrap-anywhere',
        className,
        message.isQuickMessage && 'bg-amber-700 font-medium text-white',
      )}
    >
      <WrittenText>{message.message}</WrittenText>
    </p>
  )
}

function SentAt({ message }: { message: GameChatMessage }) {
  const time = new Date(message.createdAt)
  // An unreadable `createdAt` makes an invalid date, for which `toISOString` would throw; the
  // message then stands without a time.
  if (Number.isNaN(time.getTime())) return null
  // The empty list of locales means the browser's own, so the clock may have 12 or 24 hours.
  return (
    <time dir="auto" dateTime={time.toISOString()} className="tabular text-xs text-muted-foreground">
      {time.toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' })}
    </time>
  )
}
