/*
 * Shows the direct messages behind three gates: chat must be enabled, the PIN status must be
 * known, and the lock must be open. Only then does `Panes` mount, which puts the conversation list
 * beside the open thread, or shows one of the two where space is short. The connection,
 * conversations and choice of conversation come from `useDirectChat`, the lock from
 * `useChatPinLock`. The thread, the lock screen and the dialogs are loaded on demand.
 */
import { MessageCircle, MessageCircleOff } from 'lucide-react'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { laterDialog } from '@/core/loading/later-dialog'
import { lazyPage, UntilLoaded } from '@/core/loading/lazy-page'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { useMessageTranslation } from '@/core/translation/use-message-translation'
import { useBackCloses } from '@/kit/back-closes'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'
import { ConversationPane } from '@/messaging/chat/conversation-list'
import { type ChatFeature, useChatFeature } from '@/messaging/chat/paid/chat-features'
import { useChatPinLock } from '@/messaging/chat/pin/use-chat-pin-lock'
import { type DirectChatView, useDirectChat } from '@/messaging/chat/use-direct-chat'
import { useIsHidden } from '@/messaging/chat/use-is-hidden'
import { useOpenConversation } from '@/messaging/chat/use-open-conversation'

/**
 * These modules export by name, while the lazy loaders want a default export, hence the wrapping.
 */
const Thread = lazyPage(async () => ({ default: (await import('@/messaging/chat/thread')).Thread }))
const ChatPinLockScreen = lazyPage(async () => ({
  default: (await import('@/messaging/chat/pin/chat-pin-lock-screen')).ChatPinLockScreen,
}))
const ChatPinSetupDialog = laterDialog(async () => ({
  default: (await import('@/messaging/chat/pin/chat-pin-setup-dialog')).ChatPinSetupDialog,
}))
const FeaturePurchaseDialog = laterDialog(async () => ({
  default: (await import('@/messaging/chat/paid/feature-purchase-dialog')).FeaturePurchaseDialog,
}))
const AutoDeleteSettingsDialog = laterDialog(async () => ({
  default: (await import('@/messaging/chat/paid/auto-delete-settings-dialog')).AutoDeleteSettingsDialog,
}))

/** The direct messages. Nothing of them shows before the platform has said whether a PIN protects them. */
export default function ChatPage() {
  const { t } = useI18n()
  const view = useDirectChat()
  const lock = useChatPinLock(view.isConnected)
  const { status } = lock

  // Comes before the PIN questions: with chat switched off, neither a status nor a lock matters.
  if (!view.isChatEnabled) {
    return (
      <Frame>
        <EmptyState icon={MessageCircleOff} title={t('chat.disabled')} description={t('chat.disabledDesc')} className="m-auto" />
      </Frame>
    )
  }
  // A failed request leaves the status undefined too, so the error is what tells failure from
  // waiting. Past this point `status` is known, and the lock screen can read its fields.
  if (status === undefined) {
    return (
      <Frame>
        {lock.statusError !== null ? (
          <QueryErrorState error={lock.statusError} onRetry={lock.refreshStatus} className="m-auto" />
        ) : (
          <Loading />
        )}
      </Frame>
    )
  }
  // Returns instead of covering the panes, so no conversation is in the page while it is locked.
  // Once a waiting time is over, the lock screen asks for the status again.
  if (lock.isLocked) {
    return (
      <Frame>
        <div className="min-w-0 flex-1 overflow-y-auto">
          <UntilLoaded fallback={<Loading />}>
            <ChatPinLockScreen
              onUnlock={lock.unlock}
              onWaited={lock.refreshStatus}
              lockedUntil={status.lockedUntil}
              failedAttempts={status.failedAttempts}
            />
          </UntilLoaded>
        </div>
      </Frame>
    )
  }
  return (
    <Frame>
      <Panes view={view} lock={lock} />
    </Frame>
  )
}

function Loading() {
  const { t } = useI18n()
  return <Spinner className="m-auto size-8 text-muted-foreground" role="status" aria-label={t('common.loading')} />
}

/** As high as the place it has: the window between the header and the tab bar, or the sheet over another page. */
function Frame({ children }: { children: ReactNode }) {
  return (
    <div
      className={cn(
        '@container flex h-(--chat-height,calc(100dvh-var(--frame-top)-var(--tab-bar))) min-h-60 [--tab-bar:0px]',
        // Takes back the room that the frame keeps free above the tab bar: this page ends at it.
        'max-md:-mb-24 sideways:-mb-20',
        'max-md:[--tab-bar:calc(61px+env(safe-area-inset-bottom))] sideways:[--tab-bar:calc(61px+env(safe-area-inset-bottom))]',
        '[[data-keyboard]_&]:[--tab-bar:0px]',
      )}
      data-testid="chat-page"
    >
      {children}
    </div>
  )
}

/**
 * Mounted only while the chat is unlocked. Locking unmounts it, which also closes an open dialog.
 */
function Panes({ view, lock }: { view: DirectChatView; lock: ReturnType<typeof useChatPinLock> }) {
  const { t } = useI18n()
  const { chat, activeConversation } = view
  const list = useRef<HTMLElement>(null)
  // The narrow layout hides the list by CSS alone and keeps it mounted, so the element itself is
  // asked whether it can be seen.
  const isListHidden = useIsHidden(list)
  const translation = useMessageTranslation()
  const media = useChatFeature('media')
  const autoDelete = useChatFeature('auto-delete')
  // One value for all dialogs, so that at most one is open.
  const [dialog, setDialog] = useState<'pin' | ChatFeature | 'auto-delete-settings' | null>(null)
  // Closing sets null whichever dialog is open. A close reported after `onBought` would therefore
  // also shut the settings that `onBought` has just opened.
  const opens = (name: typeof dialog) => ({
    open: dialog === name,
    onOpenChange: (open: boolean) => setDialog(open ? name : null),
  })
  const hasThread = activeConversation !== null

  // What `show` returns goes to React as the clean-up, so it may only be a function or nothing.
  useEffect(() => chat.show(), [chat])
  useEffect(() => {
    // Ahead of the press on a conversation: people type as soon as they have chosen somebody.
    void Thread.preload().catch(() => undefined)
  }, [])
  const { open, close } = useOpenConversation(chat)
  // Back closes the thread only where it has taken the list's place. With both side by side, back
  // keeps its usual meaning.
  useBackCloses(isListHidden && hasThread, close)

  // The key gives each conversation a fresh `Thread`, so that state such as a half-written line
  // can't move over to another player. `onBuy` takes `setDialog` itself because the feature names
  // double as dialog names. Buying auto-delete leads straight on to its settings, where 0 minutes
  // stands in until a time is known.
  return (
    <>
      <ConversationPane
        ref={list}
        conversations={view.conversations}
        activeConversation={activeConversation}
        onlineUsers={view.onlineUsers}
        isConnected={view.isConnected}
        list={view.list}
        onOpen={open}
        onRetry={() => void chat.refreshConversations()}
        className={cn('flex-1 @2xl:w-80 @2xl:flex-none @2xl:border-e', hasThread && '@max-2xl:hidden')}
      />
      <section
        aria-label={t('chat.title')}
        className={cn('flex min-h-0 min-w-0 flex-1 flex-col', !hasThread && '@max-2xl:hidden')}
      >
        {activeConversation === null ? (
          <EmptyState
            icon={MessageCircle}
            title={t('chat.selectConversation')}
            description={t('chat.selectConversationDesc')}
            className="m-auto"
          />
        ) : (
          <UntilLoaded fallback={<Loading />}>
            <Thread
              key={activeConversation}
              view={view}
              otherUserId={activeConversation}
              onBack={close}
              hasPin={lock.hasPinEnabled}
              translation={translation}
              media={media}
              autoDelete={autoDelete}
              onPin={() => setDialog('pin')}
              onBuy={setDialog}
              onAutoDeleteSettings={() => setDialog('auto-delete-settings')}
            />
          </UntilLoaded>
        )}
      </section>
      <ChatPinSetupDialog {...opens('pin')} onSetup={lock.setupPin} />
      <FeaturePurchaseDialog feature="media" view={media} {...opens('media')} />
      <FeaturePurchaseDialog
        feature="auto-delete"
        view={autoDelete}
        {...opens('auto-delete')}
        onBought={() => setDialog('auto-delete-settings')}
      />
      <AutoDeleteSettingsDialog
        {...opens('auto-delete-settings')}
        currentMinutes={autoDelete.status?.deleteAfterMinutes ?? 0}
        onSave={autoDelete.updateSettings}
      />
    </>
  )
}
