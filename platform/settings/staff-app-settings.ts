import type { Router } from 'express'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { worldPart } from '../world-part'

/** No page reads it yet. */
const brandingOf = worldPart((): Record<string, { value: string; valueAr: string }> => ({
  app_name: { value: 'JEBO Gaming', valueAr: 'جيبو للألعاب' },
  app_icon_url: { value: '', valueAr: '' },
  primary_color: { value: '', valueAr: '' },
  secondary_color: { value: '', valueAr: '' },
  accent_color: { value: '', valueAr: '' },
}))

export function staffAppSettings(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context

  router.get('/api/admin/app-settings', (request, response) => {
    requireStaff(request)
    const branding = Object.entries(brandingOf(world)).map(([key, texts]) => ({ key, ...texts, category: 'branding' }))
    const links = Object.entries(world.settings.storeLinks).map(([key, value]) => ({
      key,
      value,
      valueAr: '',
      category: 'store_links',
    }))
    response.json([...branding, ...links])
  })

  router.put('/api/admin/app-settings/:key', (request, response) => {
    requireStaff(request)
    const { key } = request.params
    const value = bodyText(request, 'value')
    const branding = brandingOf(world)
    const stored = Object.hasOwn(branding, key) ? branding[key] : undefined
    if (stored) {
      stored.value = value
      if (typeof bodyField(request, 'valueAr') === 'string') stored.valueAr = bodyText(request, 'valueAr')
    } else if (Object.hasOwn(world.settings.storeLinks, key)) {
      if (key.endsWith('_url') && value !== '' && !/^https?:\/\//i.test(value)) refuse(400, 'A link begins with https://.')
      world.settings.storeLinks[key] = value
    } else return refuse(404, 'There is no such setting.')
    audit(context, request, 'settings_update', { entityType: 'app', entityId: key, metadata: { value } })
    announceChange(hub, 'config_updated')
    response.json({ success: true })
  })

  router.get('/api/admin/downloads/aab', (request, response) => {
    requireStaff(request)
    response.set('Content-Disposition', 'attachment; filename="JEBO-official-release.aab"')
    response
      .type('application/octet-stream')
      .send(Buffer.from('This platform has no release of its own; a real one lies here.\n'))
  })
}
