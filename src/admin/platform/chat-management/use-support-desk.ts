import { useRef, useState } from 'react'
import { arabicFailure } from '@/admin/shared/arabic-failure'
import { SUPPORT, supportStatsQuery } from '@/admin/platform/chat-management/chat-reads'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import type { AttachmentKind } from '@/core/files/attachment'
import { uploadFile } from '@/core/files/upload-file'
import type { ComposerAttachment } from '@/core/shared/composer'
import { useMessageTranslation } from '@/core/translation/use-message-translation'

interface Draft {
  text: string
  attachment: (ComposerAttachment & { type: string }) | null
}
const noDraft: Draft = { text: '', attachment: null }

const signs = { image: '📷 صورة', video: '🎥 فيديو', file: '📎 ملف' } satisfies Record<AttachmentKind, string>

/** What a change of a ticket makes stale: the lists, the conversations and the counts. */
export const ticketKeys = [[`${SUPPORT}/tickets`], supportStatsQuery.queryKey]

/**
 * What outlives a hidden tab: the open ticket, and a draft for each one. A reply goes to the ticket in which
 * it was sent, whichever is open when its file has arrived, and empties that draft alone.
 */
export function useSupportDesk() {
  const [openId, open] = useState<string | null>(null)
  const [filter, setFilter] = useState('all')
  const [drafts, setDrafts] = useState<Record<string, Draft>>({})
  const changeDraft = (id: string, change: Partial<Draft>) =>
    setDrafts((held) => ({ ...held, [id]: { ...(held[id] ?? noDraft), ...change } }))

  const isUploading = useRef(false)
  const reply = useApiAction(
    async ({ id, text, attachment }: Draft & { id: string }) => {
      isUploading.current = attachment !== null
      const file = attachment && {
        mediaUrl: (await uploadFile(attachment, 'staff')).url,
        mediaType: attachment.kind,
        mediaName: attachment.name,
      }
      isUploading.current = false
      const content = text.trim() || (attachment ? signs[attachment.kind] : '')
      return askApi('POST', apiPath`/api/admin/support-chat/tickets/${id}/reply`, { content, ...file })
    },
    {
      refreshes: ticketKeys,
      done: 'تم إرسال الرد',
      failed: (error) => ({ ...arabicFailure(error), ...(isUploading.current && { title: 'فشل رفع الملف' }) }),
      then: (_, { id }) => changeDraft(id, noDraft),
    },
  )
  return {
    openId,
    open,
    filter,
    setFilter,
    draftOf: (id: string) => drafts[id] ?? noDraft,
    changeDraft,
    reply,
    translation: useMessageTranslation(),
  }
}

export type SupportDesk = ReturnType<typeof useSupportDesk>
