import { CircleAlert, Mic, Pencil, Plus, Reply, TimerOff, X } from 'lucide-react'
import { type KeyboardEvent, type RefObject, useEffect, useState } from 'react'
import { Composer } from '@/core/parts/composer'
import { shortened } from '@/core/helpers/shortened'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { IconButton } from '@/kit/icon-button'
import { moveFocus } from '@/kit/move-focus'
import { Progress } from '@/kit/progress'
import { toast } from '@/kit/toast-manager'
import { cn } from '@/kit/cn'
import { WrittenText } from '@/kit/written-text'
import type { DirectMessage } from '@/messaging/chat/chat-records'
import type { DirectChat } from '@/messaging/chat/direct-chat'
import { DISAPPEARS_AFTER } from '@/messaging/chat/chat-times'
import { type Draft, emptyDraft, type VoiceNote } from '@/messaging/chat/draft'
import type { ChatMessageFrame, Outbox } from '@/messaging/chat/outbox'
import type { ChatFeature, ChatFeatureView } from '@/messaging/chat/paid/chat-features'
import { AutoDeleteButton, ChatMediaButton } from '@/messaging/chat/paid/feature-buttons'
import { sendPicture, sendVoiceNote } from '@/messaging/chat/send-attachment'
import { useVoiceRecorder } from '@/messaging/chat/use-voice-recorder'
import { VoiceBar } from '@/messaging/chat/voice-bar'

const MOST_FAILED_SHOWN = 3
const testIds = { field: 'input-chat-message', send: 'button-send-message' }

interface ThreadComposerProps {
  chat: DirectChat
  otherUserId: string
  otherName: string
  draft: Draft
  /** What the platform hasn't confirmed yet of this thread. */
  outbox: Outbox
  isDisappearing: boolean
  media: ChatFeatureView
  autoDelete: ChatFeatureView
  onBuy: (feature: ChatFeature) => void
  onAutoDeleteSettings: () => void
  fieldRef: RefObject<HTMLTextAreaElement | null>
}

export function ThreadComposer(props: ThreadComposerProps) {
  const { chat, otherUserId, otherName, draft, outbox, isDisappearing, media, autoDelete, fieldRef } = props
  const { t, localized } = useI18n()
  const recorder = useVoiceRecorder()
  // On a phone the tools make room for the text that is being written, until "+" shows them.
  const [hasTools, setTools] = useState(false)
  const { edit, reply, upload } = draft
  const text = edit?.text ?? draft.text
  const failed = outbox.filter(({ status }) => status === 'failed')
  const words = {
    title: t('common.failed'),
    refused: localized(t('support.uploadFailed'), 'فشل في رفع الملف'),
    failed: localized(t('support.uploadFailed'), 'خطأ في رفع الملف'),
  }
  const placeholder =
    edit !== null ? 'chat.editMessagePlaceholder' : reply !== null ? 'chat.replyPlaceholder' : 'chat.typeMessage'
  const hasSomethingToCancel = edit !== null || reply !== null || text !== ''

  // At once: people type as soon as they have chosen somebody. On a touch screen the keyboard would open over the messages.
  useEffect(() => {
    if (matchMedia('(pointer: fine)').matches) moveFocus(fieldRef.current)
  }, [fieldRef])

  const type = (next: string) => {
    chat.changeDraft(otherUserId, edit === null ? { text: next } : { edit: { ...edit, text: next } })
    chat.noteTyping(otherUserId)
  }
  const submitEdit = ({ message, text: typed }: NonNullable<Draft['edit']>) => {
    const content = typed.trim()
    const isChanged = content !== '' && content !== message.content
    if (isChanged && !chat.editMessage(message.id, content)) toast({ title: t('chat.reconnecting') })
    else chat.changeDraft(otherUserId, { edit: null })
  }
  const submit = () => {
    if (edit !== null) return submitEdit(edit)
    const flags = { isDisappearing, disappearAfterRead: isDisappearing }
    chat.sendMessage({ receiverId: otherUserId, content: text.trim(), replyToId: reply?.id ?? null, ...flags })
    chat.changeDraft(otherUserId, { text: '', reply: null })
    setTools(false)
  }
  const takeBack = ({ clientMessageId, content, replyToId }: ChatMessageFrame) => {
    const answered = chat.read().messages.find(({ id }) => id === replyToId)
    chat.changeDraft(otherUserId, { text: [content, text].filter(Boolean).join('\n'), reply: answered ?? reply })
    chat.dropPendingMessage(clientMessageId)
    fieldRef.current?.focus()
  }
  const cancel = () => chat.changeDraft(otherUserId, edit === null ? { text: '', reply: null } : { edit: null })
  const cancelOnEscape = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.nativeEvent.isComposing || !hasSomethingToCancel) return
    event.preventDefault()
    cancel()
  }

  const keepOrSend = (file: File, isWanted: boolean) => {
    const { reply: answered, voices } = chat.read().drafts.get(otherUserId) ?? emptyDraft
    const note: VoiceNote = { id: file.name, file, replyToId: answered?.id ?? null, isSending: false }
    chat.changeDraft(otherUserId, { reply: null })
    if (isWanted) return void sendVoiceNote(chat, otherUserId, note, words)
    chat.changeDraft(otherUserId, { voices: [...voices, note] })
  }
  const dropVoice = (dropped: VoiceNote) =>
    chat.changeDraft(otherUserId, { voices: draft.voices.filter((note) => note !== dropped) })

  return (
    <footer className="relative flex flex-col gap-2 border-t p-2 @2xl:px-4 @2xl:py-3">
      {upload !== null && (
        <Progress value={upload} label={t('common.loading')} className="absolute inset-x-0 bottom-full h-1 rounded-none" />
      )}
      {failed.slice(0, MOST_FAILED_SHOWN).map(({ payload, preview, refusal }) => (
        <UnsentRow
          key={payload.clientMessageId}
          text={preview}
          reason={refusal}
          // Only a refused message: any other may have arrived, and would be sent twice.
          onEdit={refusal !== undefined && payload.content !== '' && edit === null ? () => takeBack(payload) : undefined}
          onRetry={() => chat.retryPendingMessage(payload.clientMessageId)}
          onDrop={() => chat.dropPendingMessage(payload.clientMessageId)}
        />
      ))}
      {draft.voices.map((note) => (
        <UnsentRow
          key={note.id}
          text={t('chat.voiceMsg')}
          isSending={note.isSending}
          onRetry={() => void sendVoiceNote(chat, otherUserId, note, words)}
          onDrop={() => dropVoice(note)}
        />
      ))}
      {isDisappearing && (
        <p className="flex items-center gap-1.5 px-1 text-xs text-muted-foreground">
          <TimerOff className="size-3.5 shrink-0" aria-hidden />
          {t('chat.disappearingAfter', { mode: t('chat.disappearingModeActive'), seconds: DISAPPEARS_AFTER })}
        </p>
      )}
      {edit !== null && <TargetBar isEdit title={t('chat.editMessage')} message={edit.message} onClose={cancel} />}
      {edit === null && reply !== null && (
        <TargetBar
          title={reply.senderId === chat.userId ? t('chat.replyToSelf') : t('chat.replyTo', { name: otherName })}
          message={reply}
          onClose={cancel}
        />
      )}
      {recorder.seconds !== null ? (
        <VoiceBar seconds={recorder.seconds} onCancel={recorder.cancel} onSend={recorder.finish} />
      ) : (
        <div onKeyDown={cancelOnEscape}>
          <Composer
            text={text}
            onTextChange={type}
            onSend={submit}
            canSend={edit !== null || text.trim() !== ''}
            placeholder={t(placeholder)}
            fieldRef={fieldRef}
            testIds={testIds}
            idleButton={
              <IconButton
                variant="secondary"
                label={t('chat.voiceMessage')}
                onClick={() => void recorder.start(keepOrSend)}
                data-testid="button-voice-message"
              >
                <Mic aria-hidden />
              </IconButton>
            }
          >
            {text !== '' && !hasTools && (
              <Button
                variant="ghost"
                size="icon"
                onClick={() => setTools(true)}
                aria-label={t('chat.moreTools')}
                className="@2xl:hidden"
                data-testid="button-composer-tools"
              >
                <Plus aria-hidden />
              </Button>
            )}
            <div className={cn('flex gap-1 @max-2xl:gap-0', text !== '' && !hasTools && '@max-2xl:hidden')}>
              <IconButton
                label={t(isDisappearing ? 'chat.disappearingModeOff' : 'chat.disappearingModeOn')}
                onClick={() => chat.setDisappearing(!isDisappearing)}
                aria-pressed={isDisappearing}
                className={cn(isDisappearing && 'bg-primary/15 text-primary-text')}
                data-testid="button-toggle-disappearing"
              >
                <TimerOff aria-hidden />
              </IconButton>
              <ChatMediaButton
                hasAccess={media.status?.hasAccess === true}
                uploading={upload !== null}
                onUpload={(file) => void sendPicture(chat, otherUserId, file, words)}
                onPurchaseClick={() => props.onBuy('media')}
              />
              <AutoDeleteButton
                hasAccess={autoDelete.status?.hasAccess === true}
                deleteAfterMinutes={autoDelete.status?.deleteAfterMinutes ?? 0}
                onPurchaseClick={() => props.onBuy('auto-delete')}
                onSettingsClick={props.onAutoDeleteSettings}
              />
            </div>
          </Composer>
        </div>
      )}
    </footer>
  )
}

interface TargetBarProps {
  isEdit?: boolean
  title: string
  message: DirectMessage
  onClose: () => void
}

/** The message that is answered or changed. */
function TargetBar({ isEdit = false, title, message, onClose }: TargetBarProps) {
  const { t } = useI18n()
  const Icon = isEdit ? Pencil : Reply
  return (
    <div className="flex items-center gap-3 rounded-md border-s-2 border-primary bg-muted ps-3" data-testid="chat-target">
      <Icon className="size-4 shrink-0 text-primary-text rtl:-scale-x-100" aria-hidden />
      <div className="min-w-0 flex-1 text-xs">
        <p className="truncate font-medium text-primary-text">{title}</p>
        <p className="truncate text-muted-foreground" dir="auto">
          <WrittenText>{shortened(message.content) || t('chat.media')}</WrittenText>
        </p>
      </div>
      <Button variant="ghost" size="icon" onClick={onClose} aria-label={t('common.close')}>
        <X aria-hidden />
      </Button>
    </div>
  )
}

interface UnsentRowProps {
  text: string
  /** What the platform said. */
  reason?: string
  isSending?: boolean
  /** Takes the text back into the field. */
  onEdit?: () => void
  onRetry: () => void
  onDrop: () => void
}

function UnsentRow({ text, reason, isSending = false, onEdit, onRetry, onDrop }: UnsentRowProps) {
  const { t } = useI18n()
  return (
    <div
      className={cn('flex items-center gap-2 rounded-md ps-3 text-sm', isSending ? 'bg-muted' : 'bg-destructive/10')}
      data-testid="chat-unsent"
    >
      {!isSending && <CircleAlert className="size-4 shrink-0 text-destructive-text" aria-hidden />}
      <span className="flex min-w-0 flex-1 flex-col items-start py-1">
        <span className="max-w-full truncate" dir="auto">
          {text || t('common.failed')}
        </span>
        {reason && (
          <span role="alert" className="text-xs wrap-anywhere text-destructive-text" dir="auto">
            {shortened(reason)}
          </span>
        )}
      </span>
      {onEdit && (
        <Button variant="ghost" size="icon-sm" onClick={onEdit} aria-label={t('common.edit')}>
          <Pencil aria-hidden />
        </Button>
      )}
      <Button variant="ghost" size="sm" onClick={onRetry} loading={isSending}>
        {t(isSending ? 'common.loading' : 'common.retry')}
      </Button>
      {!isSending && (
        <Button variant="ghost" size="icon-sm" onClick={onDrop} aria-label={t('common.remove')}>
          <X aria-hidden />
        </Button>
      )}
    </div>
  )
}
