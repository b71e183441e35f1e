import { queryOptions } from '@tanstack/react-query'
import { recordOf } from '@/core/records/read-values'

export const SEO_SETTINGS = '/api/admin/seo-settings'

const defaults = {
  siteTitle: '',
  siteDescription: '',
  siteKeywords: '',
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
}

export type SeoSettings = typeof defaults

export const seoQuery = queryOptions({
  queryKey: [SEO_SETTINGS],
  select: (answer: unknown): SeoSettings => {
    const record = recordOf(answer)
    const known = Object.entries(defaults).map(([name, otherwise]) => [
      name,
      typeof record[name] === typeof otherwise ? record[name] : otherwise,
    ])
    return Object.fromEntries(known) as SeoSettings
  },
})

/** The structured data as search engines read it. */
export function organization(settings: SeoSettings) {
  const { organizationName, canonicalUrl, organizationLogo, facebookUrl, instagramUrl, twitterHandle } = settings
  const profile = twitterHandle === '' ? '' : `https://x.com/${twitterHandle.replace('@', '')}`
  return {
    '@context': 'https://schema.org',
    '@type': 'Organization',
    name: organizationName || 'Your Organization',
    url: canonicalUrl || 'https://example.com',
    logo: organizationLogo || 'https://example.com/logo.png',
    sameAs: [facebookUrl, instagramUrl, profile].filter((address) => address !== ''),
  }
}
