/*
 * Answers a chat translation request by echoing the text behind the wanted language: "hello" for
 * "ar" comes back as "[ar] hello". An x-admin-token header selects the staff check, otherwise the
 * user check applies. An empty text or language gets a 400.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'

/** No machine translates here: the answer shows which language was asked for. */
export function messageTranslation(router: Router, { requireUser, requireStaff, refuse }: PlatformContext): void {
  router.post('/api/chat/translate', (request, response) => {
    if (request.get('x-admin-token')) requireStaff(request)
    else requireUser(request, { cookieWrites: true })
    const text = bodyText(request, 'text')
    const language = bodyText(request, 'targetLang')
    if (text === '' || language === '') return refuse(400, 'There is nothing to translate.')
    response.json({ translatedText: `[${language}] ${text}` })
  })
}
