import { useSyncExternalStore } from 'react'
import { arabicFailure, arabicWords } from '@/admin/shared/arabic-failure'
import { askOnce, wasDoneBefore } from '@/admin/shared/ask-once'
import { ticketKeys } from '@/admin/platform/chat-management/chat-reads'
import { isTicketShown } from '@/admin/platform/chat-management/use-desk-address'
import { apiPath } from '@/core/api/api-path'
import { useApiAction } from '@/core/api/use-api-action'
import type { AttachmentKind } from '@/core/files/attachment'
import { uploadFile } from '@/core/files/upload-file'
import { forgetStaffDraft, staffAtDevice, useStaffDraft } from '@/core/session/drafts'
import type { ComposerAttachment } from '@/core/shared/composer'
import { createSignal } from '@/kit/create-signal'

interface ReplyFile extends ComposerAttachment {
  type: string
  /** Where it lies, once it has been stored: another try sends the same reply. */
  url?: string
}

/** What belongs to the next reply in a ticket beside its text. */
interface ReplyState {
  file: ReplyFile | null
  isSending: boolean
  /** Why the last try failed; empty for none. */
  failure: string
}
const noReply: ReplyState = { file: null, isSending: false, failure: '' }

const signs = { image: '📷 صورة', video: '🎥 فيديو', file: '📎 ملف' } satisfies Record<AttachmentKind, string>

const states = new Map<string, ReplyState>()
const changed = createSignal()
const nameOf = (ticketId: string) => `reply ${ticketId}`
const keyOf = (ticketId: string) => `${staffAtDevice()} ${ticketId}`
const stateOf = (ticketId: string) => states.get(keyOf(ticketId)) ?? noReply

function changeState(ticketId: string, change: Partial<ReplyState>): void {
  states.set(keyOf(ticketId), { ...stateOf(ticketId), ...change })
  changed.raise()
}

async function store(ticketId: string, file: ReplyFile) {
  const url = file.url ?? (await uploadFile(file, 'staff')).url
  if (stateOf(ticketId).file === file) changeState(ticketId, { file: { ...file, url } })
  return { mediaUrl: url, mediaType: file.kind, mediaName: file.name }
}

interface Reply {
  id: string
  name: string
  text: string
}

/** It goes to the ticket in which it was written, whichever is open when it arrives, and empties that field alone. */
async function deliver({ id, text }: Reply): Promise<unknown> {
  const { file } = stateOf(id)
  let trouble = 'فشل رفع الملف. '
  changeState(id, { isSending: true, failure: '' })
  try {
    const media = file && (await store(id, file))
    trouble = ''
    const content = text.trim() || (file ? signs[file.kind] : '')
    const answer = await askOnce('POST', apiPath`/api/admin/support-chat/tickets/${id}/reply`, { content, ...media })
    forgetStaffDraft(nameOf(id), text)
    changeState(id, { file: null })
    return answer
  } catch (error) {
    changeState(id, { failure: trouble + (arabicFailure(error) || 'لم يُرسل ردك.') })
    throw error
  } finally {
    changeState(id, { isSending: false })
  }
}

/** The next reply in a ticket: it stays as it is until the platform has taken it. */
export function useReply(id: string, name: string) {
  const [text, setText] = useStaffDraft(nameOf(id), '')
  const { file, isSending, failure } = useSyncExternalStore(changed.listen, () => stateOf(id))
  const isEmpty = text.trim() === '' && file === null
  const sending = useApiAction(deliver, {
    refreshes: ticketKeys,
    // One for all tickets: thirty answers don't pile up.
    done: (answer) => ({
      of: 'support replies',
      ...(wasDoneBefore(answer)
        ? { title: 'كان الرد قد أُرسل', description: 'وصل من المحاولة الأولى، ولم يُرسل شيء مرة أخرى.' }
        : { title: 'تم إرسال الرد' }),
    }),
    // The open ticket shows it beside the field.
    ...arabicWords,
    failed: (_, reply) => (isTicketShown(reply.id) ? null : { title: `لم يُرسل ردك إلى ${reply.name}` }),
  })
  return {
    text,
    setText,
    file,
    setFile: (next: ReplyFile | null) => changeState(id, { file: next }),
    isSending,
    failure: isEmpty ? '' : failure,
    send: () => {
      if (!isSending && !isEmpty) sending.run({ id, name, text })
    },
  }
}
