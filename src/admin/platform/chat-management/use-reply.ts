import { useState } from 'react'
import { arabicFailure, arabicWords } from '@/admin/shared/arabic-failure'
import { askOnce, wasDoneBefore } from '@/admin/shared/ask-once'
import { ticketKeys, ticketQuery } from '@/admin/platform/chat-management/chat-reads'
import { isTicketShown } from '@/admin/platform/chat-management/use-desk-address'
import { apiPath } from '@/core/api/api-path'
import type { AttachmentKind } from '@/core/files/attachment'
import { uploadFile } from '@/core/files/upload-file'
import { useStaffDraft } from '@/core/actions/drafts'
import type { ComposerAttachment } from '@/core/parts/composer'
import { emptyLine, type Line, useNextLine } from '@/core/actions/use-next-line'

interface ReplyFile extends ComposerAttachment {
  type: string
}

const signs = { image: '📷 صورة', video: '🎥 فيديو', file: '📎 ملف' } satisfies Record<AttachmentKind, string>

/** Where a file lies once it has been stored: another try sends the same reply. */
const addresses = new WeakMap<ReplyFile, string>()

async function store(file: ReplyFile) {
  const mediaUrl = addresses.get(file) ?? (await uploadFile(file, 'staff')).url
  addresses.set(file, mediaUrl)
  return { mediaUrl, mediaType: file.kind, mediaName: file.name }
}

/** The next reply in a ticket. It goes out also when another ticket has been opened meanwhile. */
export function useReply(id: string, name: string) {
  /** Why the last try failed; empty for none. */
  const [failure, setFailure] = useState('')
  const deliver = async ({ text, file }: Line<ReplyFile>) => {
    let trouble = 'فشل رفع الملف. '
    setFailure('')
    try {
      const media = file && (await store(file))
      trouble = ''
      const content = text.trim() || (file ? signs[file.kind] : '')
      return await askOnce('POST', apiPath`/api/admin/support-chat/tickets/${id}/reply`, { content, ...media })
    } catch (error) {
      setFailure(trouble + (arabicFailure(error) || 'لم يُرسل ردك.'))
      throw error
    }
  }
  const reply = useNextLine(useStaffDraft<Line<ReplyFile>>(`reply ${id}`, emptyLine), ticketQuery(id).queryKey, deliver, {
    refreshes: ticketKeys,
    // One toast for all tickets: whoever answers thirty players gets no pile of thirty.
    done: (answer) => ({
      of: 'support replies',
      ...(wasDoneBefore(answer)
        ? { title: 'كان الرد قد أُرسل', description: 'وصل من المحاولة الأولى، ولم يُرسل شيء مرة أخرى.' }
        : { title: 'تم إرسال الرد' }),
    }),
    // The open ticket shows it beside the field.
    ...arabicWords,
    failed: () => (isTicketShown(id) ? null : { title: `لم يُرسل ردك إلى ${name}` }),
  })
  return { ...reply, failure: reply.text.trim() === '' && reply.file === null ? '' : failure }
}
