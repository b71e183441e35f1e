import { FileText, Film, Paperclip, SendHorizontal, X } from 'lucide-react'
import { type ChangeEvent, useEffect, useRef } from 'react'
import { isSendKey } from '@/core/shell/keyboard'
import { attachmentTexts, type PendingAttachment, type SupportComposer } from '@/core/support/use-support-composer'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Textarea } from '@/kit/textarea'
import { Tooltip } from '@/kit/tooltip'

const OFFERED_FILES = 'image/*,video/*,.pdf,.doc,.docx,.txt,.zip,.rar'
const FOCUS_AFTER = 300

function AttachmentPreview({ attachment, onRemove }: { attachment: PendingAttachment; onRemove: () => void }) {
  const { t } = useI18n()
  const { kind, name, data } = attachment
  const Icon = kind === 'video' ? Film : FileText
  return (
    <div className="flex items-center gap-3 rounded-md bg-muted p-1.5" data-testid="support-pending-attachment">
      {kind === 'image' ? (
        <img src={data} alt="" className="size-11 rounded-md object-cover" />
      ) : (
        <span className="flex size-11 items-center justify-center rounded-md bg-accent">
          <Icon className="size-5" aria-hidden />
        </span>
      )}
      <span className="min-w-0 flex-1">
        <span className="block truncate text-sm" dir="auto">
          {name}
        </span>
        <span className="block text-xs text-muted-foreground">{t(attachmentTexts[kind])}</span>
      </span>
      <Button variant="ghost" size="icon" onClick={onRemove} aria-label={`${t('common.remove')} ${name}`}>
        <X aria-hidden />
      </Button>
    </div>
  )
}

function AttachButton({ onChoose, disabled }: { onChoose: (file: File) => void; disabled: boolean }) {
  const { t } = useI18n()
  const chooser = useRef<HTMLInputElement>(null)
  const choose = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const file = target.files?.[0]
    if (file !== undefined) onChoose(file)
    target.value = ''
  }
  return (
    <>
      <input ref={chooser} type="file" accept={OFFERED_FILES} onChange={choose} hidden data-testid="input-support-file" />
      <Tooltip label={t('support.attachFile')}>
        <Button
          variant="ghost"
          size="icon"
          disabled={disabled}
          onClick={() => chooser.current?.click()}
          aria-label={t('support.attachFile')}
          data-testid="button-support-attach"
        >
          <Paperclip aria-hidden />
        </Button>
      </Tooltip>
    </>
  )
}

export function SupportComposerForm({ composer, mayAttach }: { composer: SupportComposer; mayAttach: boolean }) {
  const { t } = useI18n()
  const { text, setText, attachment, attach, dropAttachment, isSending, isEmpty, send } = composer
  const field = useRef<HTMLTextAreaElement>(null)

  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER)
    return () => clearTimeout(timer)
  }, [])

  const sendAndStay = async () => {
    await send()
    field.current?.focus()
  }

  return (
    <div className="flex flex-col gap-2">
      {attachment !== null && <AttachmentPreview attachment={attachment} onRemove={dropAttachment} />}
      <div className="flex items-end gap-1">
        {mayAttach && <AttachButton onChoose={(file) => void attach(file)} disabled={isSending} />}
        <Textarea
          ref={field}
          value={text}
          onChange={(event) => setText(event.target.value)}
          onKeyDown={(event) => {
            if (!isSendKey(event)) return
            event.preventDefault()
            void sendAndStay()
          }}
          placeholder={t('support.typeMessage')}
          aria-label={t('support.typeMessage')}
          maxLength={2000}
          // Really disabled, it would lose the focus, and a phone would close its keyboard at every message.
          readOnly={isSending}
          aria-disabled={isSending}
          rows={1}
          dir="auto"
          className="field-sizing-content max-h-32 min-h-11 flex-1 resize-none aria-disabled:opacity-50"
          data-testid="input-support-message"
        />
        <Button
          size="icon"
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => void sendAndStay()}
          loading={isSending}
          disabled={isEmpty}
          aria-label={t('common.send')}
          data-testid="button-support-send"
        >
          {!isSending && <SendHorizontal className="rtl:-scale-x-100" aria-hidden />}
        </Button>
      </div>
    </div>
  )
}
