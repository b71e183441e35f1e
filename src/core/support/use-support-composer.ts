import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { supportFetch } from '@/core/api/support-fetch'
import { type AttachmentKind, attachmentKind, attachmentTexts } from '@/core/files/attachment'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { keptForReturn } from '@/core/session/kept-for-return'
import type { ComposerAttachment } from '@/core/shared/composer'
import { useI18n } from '@/core/translation/i18n-provider'

const LARGEST_FILE = 10_485_760

interface PendingAttachment extends ComposerAttachment {
  type: string
}

interface OutgoingMessage {
  ticketId: string
  content: string
  mediaUrl?: string
  mediaType?: AttachmentKind
  mediaName?: string
}

const attachmentSigns = { image: '📷', video: '🎥', file: '📎' }

function isAccepted(message: OutgoingMessage): Promise<boolean> {
  return supportFetch('/api/support-chat/messages', { method: 'POST', body: JSON.stringify(message) }).then(
    () => true,
    () => false,
  )
}

const useText = keptForReturn('')
const useAttachment = keptForReturn<PendingAttachment | null>(null)

/** The next message: it stays as it is until the platform has taken it. */
export function useSupportComposer(ticketId: string | undefined) {
  const { t } = useI18n()
  const cache = useQueryClient()
  const [text, setText] = useText()
  const [attachment, setAttachment] = useAttachment()
  const [isSending, setSending] = useState(false)
  const content = text.trim()
  const isEmpty = content === '' && attachment === null

  const attach = (file: File) =>
    readFileAsDataUrl(file, { largest: LARGEST_FILE }).then(
      (data) => setAttachment({ kind: attachmentKind(file.type), name: file.name, type: file.type, data }),
      (error: unknown) => {
        const isTooLarge = error instanceof FileRefused && error.reason === 'size'
        window.alert(t(isTooLarge ? 'support.fileTooLarge' : 'support.uploadFailed'))
      },
    )

  const upload = ({ kind, name, type, data }: PendingAttachment) =>
    uploadFile({ name, type, data }).then(
      ({ url }) => ({
        content: content || `${attachmentSigns[kind]} ${t(attachmentTexts[kind])}`,
        mediaUrl: url,
        mediaType: kind,
        mediaName: name,
      }),
      (error: unknown) => {
        window.alert((error instanceof Error && error.message) || t('support.uploadFailed'))
        return null
      },
    )

  const send = async () => {
    if (isSending || isEmpty || ticketId === undefined) return
    setSending(true)
    const message = attachment === null ? { content } : await upload(attachment)
    const isSent = message !== null && (await isAccepted({ ticketId, ...message }))
    setSending(false)
    if (!isSent) return
    setText('')
    setAttachment(null)
    void cache.invalidateQueries({ queryKey: ['support-messages', ticketId] })
    void cache.invalidateQueries({ queryKey: ['support-unread'] })
  }

  return { text, setText, attachment, attach, dropAttachment: () => setAttachment(null), isSending, send }
}
