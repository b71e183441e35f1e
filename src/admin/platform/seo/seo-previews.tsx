import { organization, type SeoSettings } from '@/admin/platform/seo/seo-settings'
import { safeExternalUrl } from '@/core/links/external-links'
import { useI18n } from '@/core/translation/i18n-provider'
import { TitledCard } from '@/kit/card'

export function SearchPreview({ settings: { siteTitle, siteDescription, canonicalUrl } }: { settings: SeoSettings }) {
  const { localized } = useI18n()
  return (
    <TitledCard title={localized('Search Result Preview', 'معاينة نتائج البحث')}>
      <div dir="auto" className="flex flex-col gap-1 text-sm wrap-anywhere">
        <p className="text-lg text-info">{siteTitle || localized('Your Site Title', 'عنوان موقعك')}</p>
        <p className="text-success">{canonicalUrl || 'https://example.com'}</p>
        <p className="text-muted-foreground">
          {siteDescription || localized('Your site description will appear here...', 'وصف موقعك سيظهر هنا...')}
        </p>
      </div>
    </TitledCard>
  )
}

export function SharePreview({ settings }: { settings: SeoSettings }) {
  const { localized } = useI18n()
  const { siteTitle, siteDescription, canonicalUrl, ogTitle, ogDescription, ogImage } = settings
  const picture = safeExternalUrl(ogImage)
  return (
    <TitledCard title={localized('Social Share Preview', 'معاينة المشاركة الاجتماعية')}>
      <div className="max-w-md overflow-hidden rounded-lg border text-sm">
        <div className="flex aspect-1200/630 items-center justify-center bg-muted text-muted-foreground">
          {picture ? (
            <img src={picture} loading="lazy" alt="OG Preview" className="size-full object-cover" />
          ) : (
            localized('OG Image', 'صورة OG')
          )}
        </div>
        <div dir="auto" className="flex flex-col gap-1 p-3 wrap-anywhere">
          <p className="font-semibold">{ogTitle || siteTitle || localized('OG Title', 'عنوان OG')}</p>
          <p className="line-clamp-2 text-muted-foreground">
            {ogDescription || siteDescription || localized('OG Description', 'وصف OG')}
          </p>
          <p className="text-xs text-muted-foreground">{canonicalUrl || 'example.com'}</p>
        </div>
      </div>
    </TitledCard>
  )
}

export function StructuredPreview({ settings }: { settings: SeoSettings }) {
  const { localized } = useI18n()
  if (!settings.jsonLdEnabled) return null
  return (
    <TitledCard title={localized('JSON-LD Preview', 'معاينة JSON-LD')}>
      <pre tabIndex={0} dir="ltr" className="overflow-x-auto rounded-md bg-muted p-3 text-start text-xs">
        {JSON.stringify(organization(settings), null, 2)}
      </pre>
    </TitledCard>
  )
}

const directives = [
  ['index, follow', 'Allow indexing and following', 'السماح بالفهرسة والتتبع'],
  ['noindex, follow', "Don't index but follow links", 'عدم الفهرسة ولكن التتبع'],
  ['noindex, nofollow', "Don't index or follow", 'عدم الفهرسة وعدم التتبع'],
] as const

export function CommonDirectives() {
  const { localized } = useI18n()
  return (
    <div className="flex flex-col gap-1 rounded-md bg-muted p-3 text-sm">
      <p className="font-medium">{localized('Common directives:', 'قيم شائعة:')}</p>
      {directives.map(([directive, text, textAr]) => (
        <p key={directive} className="text-muted-foreground">
          <code dir="ltr" className="text-foreground">
            {directive}
          </code>{' '}
          – {localized(text, textAr)}
        </p>
      ))}
    </div>
  )
}
