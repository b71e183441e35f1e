import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { worldPart } from '../world-part'

interface Language {
  id: string
  code: string
  name: string
  nativeName: string
  direction: 'ltr' | 'rtl'
  isDefault: boolean
  isActive: boolean
}

/** A list for staff alone: the client's languages are its own. */
const languagesOf = worldPart((): Language[] => [
  { id: 'l-en', code: 'en', name: 'English', nativeName: 'English', direction: 'ltr', isDefault: true, isActive: true },
  { id: 'l-ar', code: 'ar', name: 'Arabic', nativeName: 'العربية', direction: 'rtl', isDefault: false, isActive: true },
  { id: 'l-fr', code: 'fr', name: 'French', nativeName: 'Français', direction: 'ltr', isDefault: false, isActive: false },
])

export function staffLanguages(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context
  const languages = languagesOf(world)
  const found = (id: string | undefined) => languages.find((one) => one.id === id) ?? refuse(404, 'This language is gone.')
  const keep = (request: Request, action: string, id: string) =>
    audit(context, request, action, { entityType: 'language', entityId: id })

  const readLanguage = (request: Request): Omit<Language, 'id'> => {
    const [code, name] = [bodyText(request, 'code').trim(), bodyText(request, 'name').trim()]
    if (code.length < 2 || code.length > 10) refuse(400, 'A code has 2 to 10 characters.')
    if (name === '') refuse(400, 'The language needs a name.')
    return {
      code,
      name,
      nativeName: bodyText(request, 'nativeName'),
      direction: bodyText(request, 'direction') === 'rtl' ? 'rtl' : 'ltr',
      isDefault: bodyField(request, 'isDefault') === true,
      isActive: bodyField(request, 'isActive') === true,
    }
  }
  /** There is one default language at any time. */
  const settleDefault = (chosen: Language): void => {
    if (chosen.isDefault) for (const other of languages) other.isDefault = other === chosen
    else if (!languages.some(({ isDefault }) => isDefault)) chosen.isDefault = true
  }

  router.get('/api/admin/languages', (request, response) => {
    requireStaff(request)
    response.json(languages)
  })

  router.post('/api/admin/languages', (request, response) => {
    requireStaff(request)
    const language = { ...readLanguage(request), id: randomUUID() }
    if (languages.some(({ code }) => code === language.code)) refuse(409, 'There is a language with this code already.')
    languages.push(language)
    settleDefault(language)
    keep(request, 'language_create', language.id)
    response.json(language)
  })

  router.put('/api/admin/languages/:id', (request, response) => {
    requireStaff(request)
    const language = found(request.params.id)
    const { code: _, ...fields } = readLanguage(request)
    Object.assign(language, fields)
    settleDefault(language)
    keep(request, 'language_update', language.id)
    response.json(language)
  })

  router.delete('/api/admin/languages/:id', (request, response) => {
    requireStaff(request)
    const language = found(request.params.id)
    if (language.isDefault) refuse(409, 'The default language stays.')
    languages.splice(languages.indexOf(language), 1)
    keep(request, 'language_delete', language.id)
    response.json({ success: true })
  })
}
