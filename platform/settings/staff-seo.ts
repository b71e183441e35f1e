import type { Router } from 'express'
import { recordOf } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { audit } from '../staff/audit'
import { worldPart } from '../world-part'

/** What search engines and social sites are to see. */
const seoSettingsOf = worldPart(() => ({
  siteTitle: 'JEBO',
  siteDescription: 'Competitive games and trading between players.',
  siteKeywords: 'chess, backgammon, domino, tarneeb, baloot',
  ogTitle: '',
  ogDescription: '',
  ogImage: '',
  ogType: 'website',
  canonicalUrl: '',
  robotsContent: 'index, follow',
  enableSitemap: true,
  googleAnalyticsId: '',
  facebookPixelId: '',
  twitterHandle: '',
  facebookUrl: '',
  instagramUrl: '',
  jsonLdEnabled: false,
  organizationName: '',
  organizationLogo: '',
  localeOverrides: {},
}))

export function staffSeo(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context

  router.get('/api/admin/seo-settings', (request, response) => {
    requireStaff(request)
    response.json(seoSettingsOf(world))
  })

  /** Takes a part of the fields and keeps the others. */
  router.put('/api/admin/seo-settings', (request, response) => {
    requireStaff(request)
    const settings = seoSettingsOf(world)
    const sent = Object.entries(recordOf(request.body))
    const isKnown = ([name, value]: [string, unknown]) =>
      Object.hasOwn(settings, name) && typeof value === typeof settings[name as keyof typeof settings]
    if (sent.length === 0 || !sent.every(isKnown)) refuse(400, 'These settings are not valid.')
    Object.assign(settings, Object.fromEntries(sent))
    audit(context, request, 'settings_update', { entityType: 'seo', metadata: { fields: sent.map(([name]) => name).join(', ') } })
    response.json(settings)
  })
}
