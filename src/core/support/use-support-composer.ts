import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { failureText, isRefusal } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { LARGEST_FILE } from '@/core/files/largest-file'
import { type AttachmentKind, attachmentKind, attachmentTexts } from '@/core/files/attachment'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { forgetDraft, useDraft } from '@/core/session/drafts'
import type { ComposerAttachment } from '@/core/shared/composer'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast-manager'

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

const deliver = (message: OutgoingMessage) => askApi('POST', '/api/support-chat/messages', message)

/** The next message: it stays as it is until the platform has taken it. */
export function useSupportComposer(ticketId: string | undefined) {
  const { t } = useI18n()
  const cache = useQueryClient()
  const [text, setText] = useDraft('support message', '')
  const [attachment, setAttachment] = useDraft<PendingAttachment | null>('support file', null, { isStored: false })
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
        // A lost connection is told in the browser's own words.
        const isTold = error instanceof Error && !(error instanceof TypeError)
        window.alert((isTold && error.message) || t('support.uploadFailed'))
        return null
      },
    )

  const tellUnsent = (error?: unknown) => {
    const isCertain = error === undefined || isRefusal(error)
    const otherwise = navigator.onLine
      ? t(isCertain ? 'support.messageNotSent' : 'p2p.dispute.keptForRetry')
      : t('support.offlineMessageKept')
    toast({ variant: 'destructive', title: t('common.error'), description: failureText(error, otherwise) })
  }

  const send = async () => {
    if (isSending || isEmpty) return
    if (ticketId === undefined) return tellUnsent()
    setSending(true)
    const message = attachment === null ? { content } : await upload(attachment)
    const isSent =
      message !== null &&
      (await deliver({ ticketId, ...message }).then(
        () => true,
        (error: unknown) => {
          tellUnsent(error)
          return false
        },
      ))
    setSending(false)
    if (isSent) {
      forgetDraft('support message', text)
      setAttachment(null)
    }
    // After a closed conversation the message has begun the next one. Without an answer, the list shows whether it arrived.
    void cache.invalidateQueries({ queryKey: ['/api/support-chat/ticket'] })
    void cache.invalidateQueries({ queryKey: ['/api/support-chat/messages', ticketId] })
    void cache.invalidateQueries({ queryKey: ['/api/support-chat/unread'] })
  }

  return { text, setText, attachment, attach, dropAttachment: () => setAttachment(null), isSending, send }
}
