import { getAdminToken } from '@/core/access/staff-token'
import { postJson } from '@/core/api/post-json'
import { within } from '@/core/api/within'
import { isRecord } from '@/core/records/read-values'

/** Players are known by their cookie, which staff in the console don't have. */
function accessHeaders(): Record<string, string> {
  const token = location.pathname.startsWith('/admin') ? getAdminToken() : null
  return token === null ? {} : { 'x-admin-token': token }
}

/** A translation that gets no answer gives its place to the next one. */
const PATIENCE = 20_000

export async function requestTranslation(text: string, targetLanguage: string, signal: AbortSignal): Promise<string> {
  const message = { text, sourceLang: 'auto', targetLang: targetLanguage }
  return within(PATIENCE, async (timeOut) => {
    const request = new AbortController()
    for (const end of [signal, timeOut]) end.addEventListener('abort', () => request.abort(), { once: true })
    const response = await postJson('/api/chat/translate', message, { headers: accessHeaders(), signal: request.signal })
    const answer: unknown = response.ok ? await response.json() : null
    if (!isRecord(answer) || typeof answer.translatedText !== 'string') throw new Error('Translation failed')
    return answer.translatedText
  })
}
