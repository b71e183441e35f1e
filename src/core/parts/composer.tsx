import { FileText, Film, Paperclip, SendHorizontal, X } from 'lucide-react'
import { type ReactNode, type RefObject, useEffect, useRef } from 'react'
import { type AttachmentKind, attachmentTexts } from '@/core/files/attachment'
import { plainName } from '@/core/records/person-name'
import { FileField } from '@/core/files/file-field'
import { isSendKey } from '@/core/helpers/keyboard'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { moveFocus } from '@/kit/move-focus'
import { Textarea } from '@/kit/textarea'
import { Tooltip } from '@/kit/tooltip'

const FOCUS_AFTER = 300

/** A file that goes out with the next message. */
export interface ComposerAttachment {
  kind: AttachmentKind
  name: string
  /** The whole file as a data URL. */
  data: string
}

interface ComposerProps {
  text: string
  onTextChange: (text: string) => void
  /** Also called by Enter. Whoever sends empties the text. */
  onSend: () => void
  /** A line is on its way: the next one can be written, its file comes after that. */
  isSending?: boolean
  /** By default there has to be a text or an attachment. */
  canSend?: boolean
  placeholder: string
  maxLength?: number
  attachment?: ComposerAttachment | null
  /** Takes the chosen file; without it there is no button for files. */
  onAttach?: (file: File) => void
  onDropAttachment?: () => void
  /** Which files the device offers: "image/*". */
  accept?: string
  attachLabel?: string
  /** Takes the focus shortly after it has appeared. */
  takesFocus?: boolean
  /** Further buttons before the field. */
  children?: ReactNode
  /** Stands in place of the send button while there is nothing to send. */
  idleButton?: ReactNode
  /** To give the field the focus. */
  fieldRef?: RefObject<HTMLTextAreaElement | null>
  className?: string
  testIds?: { field?: string; send?: string; attach?: string; file?: string; attachment?: string }
}

/** Where the next message of a chat is written. */
export function Composer(props: ComposerProps) {
  const { text, isSending = false, attachment = null, placeholder, takesFocus = false, testIds = {} } = props
  const { canSend = text.trim() !== '' || attachment !== null } = props
  const { t } = useI18n()
  const ownField = useRef<HTMLTextAreaElement>(null)
  const field = props.fieldRef ?? ownField
  const attachLabel = props.attachLabel ?? t('support.attachFile')

  useEffect(() => {
    if (!takesFocus) return
    // On a laptop people type at once. The keyboard of a phone would meet the sheet on its way up.
    if (matchMedia('(pointer: fine)').matches) return moveFocus(field.current)
    const timer = setTimeout(() => moveFocus(field.current), FOCUS_AFTER)
    return () => clearTimeout(timer)
  }, [takesFocus, field])

  const sendAndStay = () => {
    if (!canSend) return
    props.onSend()
    field.current?.focus()
  }

  return (
    <div className={cn('flex flex-col gap-2', props.className)}>
      {attachment !== null && (
        <AttachmentPreview attachment={attachment} onRemove={props.onDropAttachment} testId={testIds.attachment} />
      )}
      {/* In large letters the buttons before the field have a line of their own. */}
      <div className="flex flex-wrap items-end gap-1">
        {props.onAttach && (
          <Tooltip label={attachLabel}>
            <FileField
              variant="ghost"
              size="icon"
              accept={props.accept}
              onChoose={props.onAttach}
              disabled={isSending}
              aria-label={attachLabel}
              inputTestId={testIds.file}
              data-testid={testIds.attach}
            >
              <Paperclip aria-hidden />
            </FileField>
          </Tooltip>
        )}
        {props.children}
        <Textarea
          ref={field}
          value={text}
          onChange={(event) => props.onTextChange(event.target.value)}
          onKeyDown={(event) => {
            if (!isSendKey(event)) return
            event.preventDefault()
            sendAndStay()
          }}
          placeholder={placeholder}
          aria-label={placeholder}
          maxLength={props.maxLength}
          rows={1}
          dir="auto"
          enterKeyHint="send"
          className="field-sizing-content max-h-32 min-h-11 min-w-[36%] flex-1 resize-none placeholder:truncate max-[20rem]:min-w-3/5"
          data-testid={testIds.field}
        />
        {!canSend && props.idleButton !== undefined ? (
          props.idleButton
        ) : (
          <Button
            size="icon"
            onMouseDown={(event) => event.preventDefault()}
            onClick={sendAndStay}
            loading={isSending && !canSend}
            disabled={!canSend}
            aria-label={t('common.send')}
            data-testid={testIds.send}
          >
            <SendHorizontal className="rtl:-scale-x-100" aria-hidden />
          </Button>
        )}
      </div>
    </div>
  )
}

interface AttachmentPreviewProps {
  attachment: ComposerAttachment
  onRemove?: () => void
  testId?: string
}

function AttachmentPreview({ attachment: { kind, name, data }, onRemove, testId }: AttachmentPreviewProps) {
  const { t } = useI18n()
  const Icon = kind === 'video' ? Film : FileText
  return (
    <div className="flex items-center gap-3 rounded-md bg-muted p-1.5" data-testid={testId}>
      {kind === 'image' ? (
        <img src={data} alt="" className="size-11 rounded-md object-cover" />
      ) : (
        <span className="flex size-11 items-center justify-center rounded-md bg-accent">
          <Icon className="size-5" aria-hidden />
        </span>
      )}
      <span className="min-w-0 flex-1">
        <span className="block truncate text-sm" dir="auto">
          {plainName(name)}
        </span>
        <span className="block text-xs text-muted-foreground">{t(attachmentTexts[kind])}</span>
      </span>
      <Button variant="ghost" size="icon" onClick={onRemove} aria-label={`${t('common.remove')} ${name}`}>
        <X aria-hidden />
      </Button>
    </div>
  )
}
