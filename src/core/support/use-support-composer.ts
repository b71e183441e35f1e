/*
 * Holds the next support message, its text and at most one file, and delivers it. `attach` reads a
 * chosen file into the line as a data URL. Sending runs `deliver`, which first gets hold of a
 * ticket, then uploads the file, and posts the message last. Failures that already have their own
 * explanation travel as NotSent, for which `failed` gives no further text.
 */
import { useQueryClient } from '@tanstack/react-query'
import { isRefusal, NotSent } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { LARGEST_FILE } from '@/core/files/largest-file'
import { attachmentKind, attachmentTexts } from '@/core/files/attachment'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { useDraft } from '@/core/actions/drafts'
import type { ComposerAttachment } from '@/core/parts/composer'
import { emptyLine, type Line, useNextLine, useSentLines } from '@/core/actions/use-next-line'
import type { SupportTicket } from '@/core/support/support-records'
import { useI18n } from '@/core/translation/i18n-provider'

interface PendingAttachment extends ComposerAttachment {
  type: string
}

const attachmentSigns = { image: '📷', video: '🎥', file: '📎' }

/** The next message. It goes out with its file, or not at all. */
export function useSupportComposer(ticketId: string | undefined) {
  const { t } = useI18n()
  const cache = useQueryClient()
  const draft = useDraft<Line<PendingAttachment>>('support message', emptyLine)

  const upload = async ({ kind, name, type, data }: PendingAttachment, text: string) => {
    try {
      const { url } = await uploadFile({ name, type, data })
      // A file without words still needs content: an image with an empty text gets the camera
      // sign, a space and the translated text for its kind.
      const content = text || `${attachmentSigns[kind]} ${t(attachmentTexts[kind])}`
      return { content, mediaUrl: url, mediaType: kind, mediaName: name }
    } catch (error) {
      // A lost connection is told in the browser's own words.
      const isTold = error instanceof Error && !(error instanceof TypeError)
      // An Error with an empty message falls through to the general text as well, as do thrown
      // values that aren't Errors.
      window.alert((isTold && error.message) || t('support.uploadFailed'))
      // The alert has told the reason, so this carries no text. Throwing ends `deliver` before the
      // post, which keeps a message from going out without its file.
      throw new NotSent()
    }
  }
  const deliver = async ({ text, file }: Line<PendingAttachment>) => {
    // A line that is written before the ticket has been read waits for it.
    const reading = cache.fetchQuery<SupportTicket>({ queryKey: ['/api/support-chat/ticket'], staleTime: 'static' })
    // A ticket in the cache is used however old it is, since 'static' data never counts as stale;
    // only an empty cache leads to a request.
    const ticket = await reading.catch(() => Promise.reject(new NotSent(t('support.messageNotSent'))))
    const content = text.trim()
    const message = file === null ? { content } : await upload(file, content)
    return askApi('POST', '/api/support-chat/messages', { ticketId: ticket.id, ...message }).catch((error: unknown) => {
      // Only a failure that is no refusal, in a browser that reports itself offline, becomes the
      // offline notice.
      throw navigator.onLine || isRefusal(error) ? error : new NotSent(t('support.offlineMessageKept'))
    })
  }
  const messages = ['/api/support-chat/messages']
  const composer = useNextLine(draft, messages, deliver, {
    failed: (error) => (error instanceof NotSent ? null : t('support.messageNotSent')),
    lost: t('p2p.dispute.keptForRetry'),
    // After a closed conversation the message has begun the next one. Without an answer, the list shows whether it arrived.
    refreshes: [['/api/support-chat/ticket'], messages, ['/api/support-chat/unread']],
  })

  const attach = (file: File) =>
    readFileAsDataUrl(file, { largest: LARGEST_FILE }).then(
      (data) => composer.setFile({ kind: attachmentKind(file.type), name: file.name, type: file.type, data }),
      (error: unknown) => {
        // Only a file refused for its size gets the text about size; other reading failures get
        // the general one.
        const isTooLarge = error instanceof FileRefused && error.reason === 'size'
        window.alert(t(isTooLarge ? 'support.fileTooLarge' : 'support.uploadFailed'))
      },
    )

  return { ...composer, sent: useSentLines(messages, [...messages, ticketId]), attach }
}
