import { getAdminToken } from '@/core/session/staff-token'
import { postJson } from '@/core/api/post-json'
import { isRecord } from '@/core/records/read-values'

/** Players are known by their cookie, which staff in the console don't have. */
function accessHeaders(): Record<string, string> {
  const token = location.pathname.startsWith('/admin') ? getAdminToken() : null
  return token === null ? {} : { 'x-admin-token': token }
}

export async function requestTranslation(text: string, targetLanguage: string, signal: AbortSignal): Promise<string> {
  const message = { text, sourceLang: 'auto', targetLang: targetLanguage }
  const response = await postJson('/api/chat/translate', message, { headers: accessHeaders(), signal })
  const answer: unknown = response.ok ? await response.json() : null
  if (!isRecord(answer) || typeof answer.translatedText !== 'string') throw new Error('Translation failed')
  return answer.translatedText
}
