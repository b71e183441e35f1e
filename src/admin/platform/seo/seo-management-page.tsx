import { useQuery } from '@tanstack/react-query'
import { Braces, ChartColumn, Cog, Share2, Tags } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { organization, partOf, SEO_SETTINGS, seoQuery, type SeoSettings, type SeoTab } from '@/admin/platform/seo/seo-settings'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { safeExternalUrl } from '@/core/links/external-links'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { CardSkeleton, SwitchRow } from '@/core/shared/settings-card'
import { TextFormRow } from '@/core/shared/text-form-row'
import { readAgain, useSeededForm } from '@/core/shared/use-seeded-form'
import { useI18n } from '@/core/translation/i18n-provider'
import { supportedLanguages } from '@/core/translation/supported-languages'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Notice } from '@/kit/notice'
import { Page, PageHeader } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { Textarea } from '@/kit/textarea'

const tabs = [
  { tab: 'meta', text: 'Meta Tags', textAr: 'العلامات الوصفية', icon: Tags, save: ['Save Meta Tags', 'حفظ العلامات الوصفية'] },
  { tab: 'og', text: 'Open Graph', textAr: 'Open Graph', icon: Share2, save: ['Save Open Graph', 'حفظ Open Graph'] },
  { tab: 'technical', text: 'Technical', textAr: 'تقني', icon: Cog, save: ['Save Technical Settings', 'حفظ الإعدادات التقنية'] },
  {
    tab: 'analytics',
    text: 'Analytics',
    textAr: 'التحليلات',
    icon: ChartColumn,
    save: ['Save Analytics Settings', 'حفظ إعدادات التحليلات'],
  },
  {
    tab: 'jsonld',
    text: 'Structured Data',
    textAr: 'البيانات المنظمة',
    icon: Braces,
    save: ['Save Structured Data', 'حفظ البيانات المنظمة'],
  },
] as const

interface Fields {
  values: SeoSettings
  change: (part: Partial<SeoSettings>) => void
}

/** What search engines and social sites are to see. Each tab saves its own fields; what is typed on the others stays. */
export default function SeoManagementPage() {
  const { localized } = useI18n()
  const settings = useQuery(seoQuery)
  const form = useSeededForm<SeoSettings>(settings.data, () => readAgain(settings))
  const [tab, setTab] = useState<string>('meta')
  const saving = useApiAction(
    async (saved: SeoTab) => {
      const sent = partOf(await form.latest(), saved)
      await askApi('PUT', SEO_SETTINGS, sent)
      return sent
    },
    {
      refreshes: [[SEO_SETTINGS]],
      done: {
        title: localized('Saved', 'تم الحفظ'),
        description: localized('SEO settings saved successfully', 'تم حفظ إعدادات SEO بنجاح'),
      },
      failed: {
        variant: 'destructive',
        title: localized('Error', 'خطأ'),
        description: localized('Failed to save settings', 'فشل حفظ الإعدادات'),
      },
      then: (sent) => form.reset(sent),
    },
  )
  const count = supportedLanguages.length
  const { values, change } = form
  const contents: Record<SeoTab, (fields: Fields) => ReactNode> = {
    meta: MetaFields,
    og: SocialFields,
    technical: TechnicalFields,
    analytics: AnalyticsFields,
    jsonld: StructuredFields,
  }
  return (
    <Page width="wide">
      <PageHeader
        title={localized('SEO Management', 'إدارة SEO')}
        description={localized(
          'Manage search engine optimization and metadata settings',
          'إدارة إعدادات محركات البحث والبيانات الوصفية',
        )}
      />
      <Notice>
        {localized('Language coverage: ', 'تغطية اللغات: ')}
        <bdi>{`${count}/${count}`}</bdi>
        {localized(' (automatic fallback enabled for all languages)', ' (Fallback تلقائي مفعل لكل اللغات)')}
      </Notice>
      {settings.isPending && <CardSkeleton rows={3} className="h-24" />}
      {settings.data === undefined && settings.error && (
        <QueryErrorState error={settings.error} onRetry={() => void settings.refetch()} />
      )}
      {values && (
        <Tabs value={tab} onValueChange={setTab}>
          <TabsList>
            {tabs.map(({ tab: value, text, textAr, icon: TabIcon }) => (
              <TabsTrigger key={value} value={value} aria-label={localized(text, textAr)} data-testid={`tab-${value}`}>
                <TabIcon className="size-4" aria-hidden /> <span className="max-md:hidden">{localized(text, textAr)}</span>
              </TabsTrigger>
            ))}
          </TabsList>
          {tabs.map(({ tab: value, save }) => {
            const Content = contents[value]
            return (
              <TabsContent key={value} value={value} className="flex flex-col gap-4">
                <Content values={values} change={change} />
                <Button
                  className="self-start"
                  loading={saving.isPending}
                  onClick={() => saving.run(value)}
                  data-testid={`button-save-${value}`}
                >
                  {localized(save[0], save[1])}
                </Button>
              </TabsContent>
            )
          })}
        </Tabs>
      )}
    </Page>
  )
}

function Panel({ title, description, children }: { title: string; description?: string; children: ReactNode }) {
  return (
    <Card>
      <CardHeader>
        <CardTitle>{title}</CardTitle>
        {description && <CardDescription>{description}</CardDescription>}
      </CardHeader>
      <CardContent className="flex flex-col gap-4">{children}</CardContent>
    </Card>
  )
}

type TextName = { [Name in keyof SeoSettings]: SeoSettings[Name] extends string ? Name : never }[keyof SeoSettings]

interface TextProps extends Fields {
  name: TextName
  label: string
  testId: string
  placeholder?: string
  hint?: string
  /** More than one makes it a text area. */
  rows?: number
}

function Text({ values, change, name, label, testId, placeholder, hint, rows = 1 }: TextProps) {
  const set = (text: string) => change({ [name]: text })
  if (rows === 1) {
    return (
      <TextFormRow
        id={name}
        label={label}
        hint={hint}
        dir="auto"
        placeholder={placeholder}
        value={values[name]}
        onValueChange={set}
        data-testid={testId}
      />
    )
  }
  return (
    <FormRow label={label} htmlFor={name} hint={hint}>
      <Textarea
        id={name}
        rows={rows}
        dir="auto"
        placeholder={placeholder}
        value={values[name]}
        onChange={({ target }) => set(target.value)}
        data-testid={testId}
      />
    </FormRow>
  )
}

function MetaFields(fields: Fields) {
  const { localized } = useI18n()
  const { siteTitle, siteDescription, canonicalUrl } = fields.values
  return (
    <>
      <Panel
        title={localized('Meta Tags', 'العلامات الوصفية')}
        description={localized(
          'Configure site title, description, and keywords for search engines',
          'تكوين العنوان والوصف والكلمات المفتاحية للموقع',
        )}
      >
        <Text
          {...fields}
          name="siteTitle"
          label={localized('Site Title', 'عنوان الموقع')}
          placeholder={localized('Your Site Name', 'اسم موقعك')}
          hint={localized('Appears in browser tab and search results', 'يظهر في علامة تبويب المتصفح ونتائج البحث')}
          testId="input-site-title"
        />
        <Text
          {...fields}
          name="siteDescription"
          rows={3}
          label={localized('Site Description', 'وصف الموقع')}
          placeholder={localized('A brief description of your site...', 'وصف موجز لموقعك...')}
          hint={`${localized('Optimal length: 150-160 characters', 'الحد الأمثل: 150-160 حرف')}(${siteDescription.length}/160)`}
          testId="input-site-description"
        />
        <Text
          {...fields}
          name="siteKeywords"
          rows={2}
          label={localized('Keywords', 'الكلمات المفتاحية')}
          placeholder={localized('keyword1, keyword2, keyword3', 'كلمة1, كلمة2, كلمة3')}
          hint={localized('Separate keywords with commas', 'افصل الكلمات بفواصل')}
          testId="input-site-keywords"
        />
      </Panel>
      <Panel title={localized('Search Result Preview', 'معاينة نتائج البحث')}>
        <div dir="auto" className="flex flex-col gap-1 text-sm wrap-anywhere">
          <p className="text-lg text-info">{siteTitle || localized('Your Site Title', 'عنوان موقعك')}</p>
          <p className="text-success">{canonicalUrl || 'https://example.com'}</p>
          <p className="text-muted-foreground">
            {siteDescription || localized('Your site description will appear here...', 'وصف موقعك سيظهر هنا...')}
          </p>
        </div>
      </Panel>
    </>
  )
}

function SocialFields(fields: Fields) {
  const { localized } = useI18n()
  const { siteTitle, siteDescription, canonicalUrl, ogTitle, ogDescription, ogImage } = fields.values
  const picture = safeExternalUrl(ogImage)
  return (
    <>
      <Panel
        title={localized('Open Graph Settings', 'إعدادات Open Graph')}
        description={localized(
          'Control how your site appears when shared on social media',
          'تحكم في كيفية ظهور موقعك عند مشاركته على وسائل التواصل الاجتماعي',
        )}
      >
        <Text
          {...fields}
          name="ogTitle"
          label={localized('OG Title', 'عنوان OG')}
          placeholder={localized('Title for social sharing', 'عنوان للمشاركة الاجتماعية')}
          testId="input-og-title"
        />
        <Text
          {...fields}
          name="ogDescription"
          rows={3}
          label={localized('OG Description', 'وصف OG')}
          placeholder={localized('Description for social sharing...', 'وصف للمشاركة الاجتماعية...')}
          testId="input-og-description"
        />
        <Text
          {...fields}
          name="ogImage"
          label={localized('OG Image URL', 'رابط صورة OG')}
          placeholder="https://example.com/og-image.png"
          hint={localized('Recommended size: 1200x630 pixels', 'الحجم الموصى به: 1200x630 بكسل')}
          testId="input-og-image"
        />
        <Text
          {...fields}
          name="ogType"
          label={localized('OG Type', 'نوع OG')}
          placeholder="website"
          hint={localized('Common values: website, article, product', 'عادة: website, article, product')}
          testId="input-og-type"
        />
      </Panel>
      <Panel title={localized('Social Share Preview', 'معاينة المشاركة الاجتماعية')}>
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
      </Panel>
    </>
  )
}

const directives = [
  ['index, follow', 'Allow indexing and following', 'السماح بالفهرسة والتتبع'],
  ['noindex, follow', "Don't index but follow links", 'عدم الفهرسة ولكن التتبع'],
  ['noindex, nofollow', "Don't index or follow", 'عدم الفهرسة وعدم التتبع'],
] as const

function TechnicalFields(fields: Fields) {
  const { localized } = useI18n()
  return (
    <>
      <Panel
        title={localized('Canonical URL', 'عنوان URL الأساسي')}
        description={localized(
          'Set the canonical URL to avoid duplicate content issues',
          'حدد عنوان URL الأساسي لتجنب مشاكل المحتوى المكرر',
        )}
      >
        <Text
          {...fields}
          name="canonicalUrl"
          label={localized('Canonical URL', 'عنوان URL الأساسي')}
          placeholder="https://example.com"
          testId="input-canonical-url"
        />
      </Panel>
      <Panel
        title={localized('Robots.txt Settings', 'إعدادات Robots.txt')}
        description={localized('Control how search engines crawl and index your site', 'تحكم في كيفية فهرسة محركات البحث لموقعك')}
      >
        <Text
          {...fields}
          name="robotsContent"
          rows={4}
          label={localized('Robots Content', 'محتوى Robots')}
          placeholder="index, follow"
          hint={localized('Common values: index/noindex, follow/nofollow', 'القيم الشائعة: index/noindex, follow/nofollow')}
          testId="input-robots-content"
        />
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
      </Panel>
      <Panel
        title={localized('Sitemap Settings', 'إعدادات خريطة الموقع')}
        description={localized('Configure automatic sitemap generation', 'تكوين إنشاء خريطة الموقع التلقائية')}
      >
        <SwitchRow
          label={localized('Enable Sitemap', 'تفعيل خريطة الموقع')}
          description={localized('Automatically generate sitemap.xml file', 'إنشاء ملف sitemap.xml تلقائياً')}
          checked={fields.values.enableSitemap}
          onChange={(enableSitemap) => fields.change({ enableSitemap })}
          testId="switch-enable-sitemap"
        />
      </Panel>
    </>
  )
}

function AnalyticsFields(fields: Fields) {
  const { localized } = useI18n()
  return (
    <>
      <Panel
        title="Google Analytics"
        description={localized(
          'Connect your site to Google Analytics for visitor tracking',
          'ربط موقعك بـ Google Analytics لتتبع الزوار',
        )}
      >
        <Text
          {...fields}
          name="googleAnalyticsId"
          label={localized('Google Analytics ID', 'معرف Google Analytics')}
          placeholder="G-XXXXXXXXXX or UA-XXXXXXXX-X"
          hint={localized(
            'GA4 ID (G-XXXX) or Universal Analytics ID (UA-XXXX)',
            'معرف GA4 (G-XXXX) أو Universal Analytics (UA-XXXX)',
          )}
          testId="input-google-analytics-id"
        />
      </Panel>
      <Panel
        title="Facebook Pixel"
        description={localized('Track conversions and create custom audiences', 'تتبع التحويلات وإنشاء جماهير مخصصة')}
      >
        <Text
          {...fields}
          name="facebookPixelId"
          label={localized('Facebook Pixel ID', 'معرف Facebook Pixel')}
          placeholder="XXXXXXXXXXXXXXX"
          testId="input-facebook-pixel-id"
        />
      </Panel>
      <Panel
        title={localized('Social Media Links', 'روابط وسائل التواصل الاجتماعي')}
        description={localized('Add links to your social media accounts', 'أضف روابط حساباتك على وسائل التواصل الاجتماعي')}
      >
        <Text
          {...fields}
          name="twitterHandle"
          label={localized('Twitter/X Handle', 'حساب Twitter/X')}
          placeholder="@example"
          testId="input-twitter-handle"
        />
        <Text
          {...fields}
          name="facebookUrl"
          label={localized('Facebook URL', 'رابط Facebook')}
          placeholder="https://facebook.com/example"
          testId="input-facebook-url"
        />
        <Text
          {...fields}
          name="instagramUrl"
          label={localized('Instagram URL', 'رابط Instagram')}
          placeholder="https://instagram.com/example"
          testId="input-instagram-url"
        />
      </Panel>
    </>
  )
}

function StructuredFields(fields: Fields) {
  const { localized } = useI18n()
  const { values, change } = fields
  return (
    <>
      <Panel
        title={localized('JSON-LD Structured Data', 'البيانات المنظمة JSON-LD')}
        description={localized(
          'Enhance your search appearance with structured data markup',
          'تحسين ظهور موقعك في نتائج البحث باستخدام البيانات المنظمة',
        )}
      >
        <SwitchRow
          label={localized('Enable JSON-LD', 'تفعيل JSON-LD')}
          description={localized('Add structured data markup for search engines', 'إضافة بيانات منظمة لمحركات البحث')}
          checked={values.jsonLdEnabled}
          onChange={(jsonLdEnabled) => change({ jsonLdEnabled })}
          testId="switch-jsonld-enabled"
        />
        <Text
          {...fields}
          name="organizationName"
          label={localized('Organization Name', 'اسم المؤسسة')}
          placeholder={localized('Your Company Name', 'اسم شركتك')}
          testId="input-organization-name"
        />
        <Text
          {...fields}
          name="organizationLogo"
          label={localized('Organization Logo URL', 'رابط شعار المؤسسة')}
          placeholder="https://example.com/logo.png"
          testId="input-organization-logo"
        />
      </Panel>
      {values.jsonLdEnabled && (
        <Panel title={localized('JSON-LD Preview', 'معاينة JSON-LD')}>
          <pre tabIndex={0} dir="ltr" className="overflow-x-auto rounded-md bg-muted p-3 text-start text-xs">
            {JSON.stringify(organization(values), null, 2)}
          </pre>
        </Panel>
      )}
    </>
  )
}
