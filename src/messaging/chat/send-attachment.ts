import { failureText, RequestFailure } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { readText, recordOf } from '@/core/records/read-values'
import { toast } from '@/kit/toast-manager'
import type { DirectChat } from '@/messaging/chat/direct-chat'
import type { VoiceNote } from '@/messaging/chat/draft'

/** What a failed upload says: `refused` where the platform gave no reason, `failed` where no answer came. */
interface Words {
  title: string
  refused: string
  failed: string
}

/** Stores a file for the chat and answers its address. */
async function uploadMedia(file: File, receiverId?: string, onProgress?: (percent: number) => void): Promise<string> {
  const url = await readFileAsDataUrl(file, { onProgress: (share) => onProgress?.(Math.round(share * 50)) })
  onProgress?.(50)
  const data = url.slice(url.indexOf(',') + 1)
  const body = { data, mimeType: file.type, fileName: file.name, receiverId }
  const answer = await askApi('POST', '/api/chat/media/upload', body)
  onProgress?.(100)
  const address = readText(recordOf(answer).mediaUrl)
  if (!address) throw new Error('The upload has no address.')
  return address
}

function tell(error: unknown, { title, refused, failed }: Words): void {
  const description = error instanceof RequestFailure ? failureText(error, refused) : failed
  toast({ variant: 'destructive', title, description })
}

/** After a failure the file stays with its owner, who can choose it again. */
export async function sendPicture(chat: DirectChat, receiverId: string, file: File, words: Words): Promise<void> {
  const tellProgress = (upload: number | null) => chat.changeDraft(receiverId, { upload })
  const answered = () => chat.read().drafts.get(receiverId)?.reply ?? null
  // What is chosen while the picture is on its way belongs to the text that is being written.
  const reply = answered()
  tellProgress(0)
  try {
    const attachmentUrl = await uploadMedia(file, receiverId, tellProgress)
    const messageType = file.type.startsWith('video/') ? 'video' : 'image'
    chat.sendMessage({ receiverId, messageType, attachmentUrl, replyToId: reply?.id ?? null })
    if (answered() === reply) chat.changeDraft(receiverId, { reply: null })
  } catch (error) {
    tell(error, words)
  }
  tellProgress(null)
}

/** A recording can't be made again: it stays with the draft until the platform has it. */
export async function sendVoiceNote(chat: DirectChat, receiverId: string, note: VoiceNote, words: Words): Promise<void> {
  const place = (next: VoiceNote | null) => {
    const voices = chat.read().drafts.get(receiverId)?.voices ?? []
    const known = voices.some(({ id }) => id === note.id)
    const kept = voices.flatMap((voice) => (voice.id === note.id ? (next ?? []) : voice))
    chat.changeDraft(receiverId, { voices: known || next === null ? kept : [...voices, next] })
  }
  place({ ...note, isSending: true })
  try {
    const attachmentUrl = await uploadMedia(note.file)
    chat.sendMessage({ receiverId, messageType: 'voice', attachmentUrl, replyToId: note.replyToId })
    place(null)
  } catch (error) {
    place({ ...note, isSending: false })
    tell(error, words)
  }
}
