import { getAdminToken } from '@/core/api/admin-fetch'
import { nativeAwareFetch } from '@/core/api/native-aware-fetch'
import { isRecord } from '@/core/storage/is-record'

/** Players are known by their cookie, which staff in the console don't have. */
function accessHeaders(): Record<string, string> {
  const token = location.pathname.startsWith('/admin') ? getAdminToken() : null
  return token === null ? {} : { 'x-admin-token': token }
}

export async function requestTranslation(text: string, targetLanguage: string, signal: AbortSignal): Promise<string> {
  const response = await nativeAwareFetch('/api/chat/translate', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...accessHeaders() },
    body: JSON.stringify({ text, sourceLang: 'auto', targetLang: targetLanguage }),
    signal,
  })
  const answer: unknown = response.ok ? await response.json() : null
  if (!isRecord(answer) || typeof answer.translatedText !== 'string') throw new Error('Translation failed')
  return answer.translatedText
}
