/*
 * Draws a bar with three buttons and, above it, the one panel that is open: the quick messages, or
 * the history with its input. The choice of panel lives here, and so does the typed text unless
 * the page passes a `draft`. Messages come in as props and go out through `onSendMessage`. Both
 * panels send through one wrapper, which closes the panel unless the page reports that the text
 * hasn't gone out.
 */
import { MessageCircle, MessageSquareQuote, Zap } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatBubbleStrip } from '@/games/match/chat-bubble-strip'
import { ChatHistorySheet } from '@/games/match/chat-history-sheet'
import { ChatInput } from '@/games/match/chat-input'
import type { ChatDraft, GameChatMessage, QuickMessage, SendGameChat } from '@/games/match/game-chat-records'
import { gameChatTexts } from '@/games/match/game-chat-texts'
import { QuickMessagesPanel } from '@/games/match/quick-messages-panel'
import { useChatBubbleSwitch } from '@/games/match/use-chat-bubble-switch'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Tooltip } from '@/kit/tooltip'

interface GameChatProps {
  /** Oldest first. */
  messages: readonly GameChatMessage[]
  onSendMessage: SendGameChat
  quickMessages: readonly QuickMessage[]
  /**
   * Chooses the labels; the bar's direction comes from `useI18n` instead.
   */
  language: string
  /**
   * Turns off the three buttons and is handed to the panels, but doesn't close a panel that is
   * already open.
   */
  disabled?: boolean
  /** The signed-in user's id when empty. */
  currentUserId?: string
  /** The typed text, where the page keeps it: lines that didn't arrive come back into it. */
  draft?: ChatDraft
}

/**
 * One value instead of two flags, so the two panels can't be open together.
 */
type OpenPanel = 'quick' | 'history' | null

/** A bar below the game; its bubbles and panels rise over the game. */
export function GameChat(props: GameChatProps) {
  const { messages, onSendMessage, quickMessages, language, disabled = false, currentUserId } = props
  const { user } = useAuth()
  const { dir } = useI18n()
  const bubbles = useChatBubbleSwitch()
  const [openPanel, setOpenPanel] = useState<OpenPanel>(null)
  // Called even when a `draft` is passed, since hooks must run in the same order on every render.
  const own = useState('')
  const [text, setText] = props.draft ? [props.draft.text, props.draft.onTextChange] : own
  const texts = gameChatTexts(language)
  // `||` and not `??`, so that an empty `currentUserId` falls back to the signed-in user too.
  const ownId = currentUserId || user?.id
  const close = () => setOpenPanel(null)
  // The button of the open panel closes it, the other one switches directly: with 'quick' open,
  // `toggle('history')` sets 'history' and `toggle('quick')` sets null.
  const toggle = (panel: OpenPanel) => setOpenPanel(openPanel === panel ? null : panel)

  // Hands the result on as well, so that the input learns whether its text went out.
  const send: SendGameChat = (...message) => {
    // Only an explicit `false` is a failure. A handler that returns nothing yields `undefined` and
    // counts as sent, so the panel closes.
    const isSent = onSendMessage(...message) !== false
    if (isSent) close()
    return isSent
  }
  return (
    <div dir={dir} className="relative z-30">
      <ChatBubbleStrip messages={messages} isOn={bubbles.isOn} ownId={ownId} />
      {openPanel !== null && (
        <div className="absolute inset-x-0 bottom-full mb-1 animate-enter rounded-lg border bg-popover text-popover-foreground shadow-xl shadow-black/30">
          {openPanel === 'quick' ? (
            <QuickMessagesPanel
              quickMessages={quickMessages}
              language={language}
              texts={texts}
              disabled={disabled}
              onChoose={(message, key) => send(message, true, key)}
              onClose={close}
            />
          ) : (
            <ChatHistorySheet messages={messages} ownId={ownId} texts={texts} disabled={disabled} onClose={close}>
              <ChatInput
                text={text}
                onTextChange={setText}
                onSend={(message) => send(message)}
                placeholder={texts.placeholder}
                sendLabel={texts.send}
                disabled={disabled}
                inputTestId="input-game-chat"
                sendTestId="button-send-game-chat"
                takesFocus
              />
            </ChatHistorySheet>
          )}
        </div>
      )}
      <div className="flex items-center justify-center gap-3 py-2">
        <Tooltip label={texts.bubbles}>
          <Button
            size="icon"
            variant={bubbles.isOn ? 'default' : 'secondary'}
            data-testid="button-toggle-chat-bubble"
            aria-label={texts.bubbles}
            aria-pressed={bubbles.isOn}
            disabled={disabled}
            onClick={bubbles.toggle}
            className="rounded-full"
          >
            <MessageSquareQuote aria-hidden />
          </Button>
        </Tooltip>
        <PanelButton label={texts.quick} isOpen={openPanel === 'quick'} disabled={disabled} onClick={() => toggle('quick')}>
          <Zap aria-hidden />
        </PanelButton>
        <PanelButton label={texts.chat} isOpen={openPanel === 'history'} disabled={disabled} onClick={() => toggle('history')}>
          <MessageCircle aria-hidden />
          {openPanel !== 'history' && <CountBadge count={messages.length} className="absolute -end-1.5 -top-1.5" />}
        </PanelButton>
      </div>
    </div>
  )
}

interface PanelButtonProps {
  label: string
  isOpen: boolean
  disabled: boolean
  onClick: () => void
  children: ReactNode
}

/**
 * On narrow screens the visible label is hidden and only the icon remains, so `aria-label` has to
 * carry the button's name.
 */
function PanelButton({ label, isOpen, disabled, onClick, children }: PanelButtonProps) {
  return (
    <Button
      variant={isOpen ? 'default' : 'secondary'}
      aria-label={label}
      aria-expanded={isOpen}
      disabled={disabled}
      onClick={onClick}
      className="min-w-11 rounded-full px-3 sm:px-4"
    >
      {children}
      <span className="hidden sm:inline">{label}</span>
    </Button>
  )
}
