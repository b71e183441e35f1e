/*
 * Puts the support conversation, its header and its composer together and shows them in one of two
 * frames: a sheet from the bottom on a phone, a box in the corner elsewhere. Three hooks supply
 * the parts: one reads the ticket and messages, one holds the line being written, and one holds
 * the translations. The ticket's id runs from the first to the second. All of them are called
 * before the panel decides whether to draw anything, so their state outlives a closed panel.
 */
import { Languages, X } from 'lucide-react'
import { type ReactNode, useEffect, useId } from 'react'
import { Composer } from '@/core/parts/composer'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { supportChat } from '@/core/support/open-support-chat'
import { SupportMessageList } from '@/core/support/support-message-list'
import { useSupportComposer } from '@/core/support/use-support-composer'
import { useSupportConversation } from '@/core/support/use-support-conversation'
import { useI18n } from '@/core/translation/i18n-provider'
import { TranslationLanguageMenu } from '@/core/translation/translation-language-menu'
import { type MessageTranslation, useMessageTranslation } from '@/core/translation/use-message-translation'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { IconButton } from '@/kit/icon-button'
import { Sheet, SheetContent } from '@/kit/sheet'
import { useIsPhone } from '@/kit/use-is-phone'

/**
 * Handed to the composer as `accept`. The size of a file is a separate matter, checked when
 * `attach` in useSupportComposer reads it.
 */
const OFFERED_FILES = 'image/*,video/*,.pdf,.doc,.docx,.txt,.zip,.rar'
const composerTestIds = {
  field: 'input-support-message',
  send: 'button-support-send',
  attach: 'button-support-attach',
  file: 'input-support-file',
  attachment: 'support-pending-attachment',
}

interface PanelHeaderProps {
  titleId: string
  translation: MessageTranslation
  children?: ReactNode
}

/**
 * The children fill the place at the header's end: the corner box puts its close button there, the
 * sheet an empty span that takes up width. `titleId` has to reach the heading, because both frames
 * take their accessible name from it.
 */
function PanelHeader({ titleId, translation, children }: PanelHeaderProps) {
  const { t } = useI18n()
  const { autoTranslate, setAutoTranslate } = translation
  return (
    <header className="flex items-center gap-1 border-b py-2 ps-4 pe-2">
      <div className="min-w-0 flex-1">
        <h2 id={titleId} className="truncate text-base font-semibold">
          {t('support.technicalSupport')}
        </h2>
        <p className="truncate text-xs text-muted-foreground">{t('support.hereToHelp')}</p>
      </div>
      <IconButton
        label={t('chat.autoTranslate')}
        onClick={() => setAutoTranslate(!autoTranslate)}
        aria-pressed={autoTranslate}
        className={cn(autoTranslate && 'bg-primary/15 text-primary-text')}
        data-testid="button-auto-translate"
      >
        <Languages aria-hidden />
      </IconButton>
      <TranslationLanguageMenu translation={translation} isShort />
      {children}
    </header>
  )
}

interface SupportPanelProps {
  isOpen: boolean
  onClose: () => void
}

/** The player's conversation with support. It stays mounted, so that closing it keeps what was typed. */
export default function SupportPanel({ isOpen, onClose }: SupportPanelProps) {
  const { t } = useI18n()
  const titleId = useId()
  const isPhone = useIsPhone()
  // `isOpen` holds back the queries while the panel is closed. `ticketId` is undefined until the
  // ticket has been read; the composer accepts that and finds the ticket itself on sending.
  const { ticketId, isClosed, messages, isLoading, error, readAgain, mayAttach } = useSupportConversation(isOpen)
  const composer = useSupportComposer(ticketId)
  const translation = useMessageTranslation()
  // Tells code outside of React whether the conversation is on screen. The cleanup also runs on
  // unmounting, so the shared flag can't stay true after the panel is gone.
  useEffect(() => {
    supportChat.isOpen = isOpen
    return () => {
      supportChat.isOpen = false
    }
  }, [isOpen])

  // Made once for both frames. An error takes the place of the list alone: the footer stays, so
  // the text already typed remains in reach. A closed ticket adds a notice but leaves the composer
  // usable, since a message then begins the next conversation.
  const conversation = (
    <>
      {error === null ? (
        <SupportMessageList messages={messages} sent={composer.sent} isLoading={isLoading} translation={translation} />
      ) : (
        <div className="flex flex-1 flex-col justify-center">
          <QueryErrorState error={error} onRetry={readAgain} />
        </div>
      )}
      <footer className="border-t p-2 max-md:pb-[calc(env(safe-area-inset-bottom)+0.5rem)]">
        {isClosed && <p className="p-2 text-center text-sm text-muted-foreground">{t('support.conversationClosed')}</p>}
        <Composer
          text={composer.text}
          onTextChange={composer.setText}
          onSend={composer.send}
          isSending={composer.isSending}
          placeholder={t('support.typeMessage')}
          maxLength={2000}
          attachment={composer.file}
          onAttach={mayAttach ? (file) => void composer.attach(file) : undefined}
          onDropAttachment={() => composer.setFile(null)}
          accept={OFFERED_FILES}
          takesFocus
          testIds={composerTestIds}
        />
      </footer>
    </>
  )

  // The sheet stays in the tree while closed and gets `open` instead. Its change handler passes on
  // closing only, because opening is decided by the parent.
  if (isPhone) {
    return (
      <Sheet open={isOpen} onOpenChange={(open) => !open && onClose()}>
        <SheetContent
          side="bottom"
          aria-labelledby={titleId}
          className="h-[85dvh] flex-none gap-0 overflow-hidden p-0"
          data-testid="support-panel"
        >
          <PanelHeader titleId={titleId} translation={translation}>
            <span className="w-11" />
          </PanelHeader>
          {conversation}
        </SheetContent>
      </Sheet>
    )
  }
  // This return must stay below the hooks: they have to run in the same order at every draw, and
  // the composer's state is kept although nothing is shown.
  if (!isOpen) return null
  // Escape closes the box only outside of an input method's composition, where the same key
  // discards the characters being composed.
  return (
    <section
      aria-labelledby={titleId}
      onKeyDown={({ key, nativeEvent }) => key === 'Escape' && !nativeEvent.isComposing && onClose()}
      className="pointer-events-auto animate-enter absolute start-0 bottom-0 flex h-[min(38rem,calc(100dvh-6rem))] w-96 flex-col overflow-hidden rounded-lg border bg-popover text-popover-foreground shadow-xl shadow-black/30"
      data-testid="support-panel"
    >
      <PanelHeader titleId={titleId} translation={translation}>
        <Button variant="ghost" size="icon" onClick={onClose} aria-label={t('common.close')}>
          <X aria-hidden />
        </Button>
      </PanelHeader>
      {conversation}
    </section>
  )
}
