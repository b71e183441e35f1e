import { Braces, ChartColumn, Cog, type LucideIcon, Share2, Tags } from 'lucide-react'
import type { ComponentType } from 'react'
import { CommonDirectives, SearchPreview, SharePreview, StructuredPreview } from '@/admin/platform/seo/seo-previews'
import type { SeoSettings } from '@/admin/platform/seo/seo-settings'

/** English and Arabic, or one text for both. */
export type Words = string | readonly [text: string, textAr: string]

export interface SeoField {
  name: keyof SeoSettings
  /** Stands behind "input-" or "switch-". */
  id: string
  label: Words
  placeholder?: Words
  hint?: Words
  /** More than one line. */
  rows?: number
  isCode?: boolean
  /** The length to aim at, counted while one types. */
  bestLength?: number
}

interface SeoCard {
  title: Words
  description: Words
  fields: readonly SeoField[]
  Note?: ComponentType
}

export interface SeoTab {
  id: string
  title: Words
  icon: LucideIcon
  cards: readonly SeoCard[]
  Preview?: ComponentType<{ settings: SeoSettings }>
  save: Words
}

/** Each tab saves the fields of its cards, in this order. */
export const seoTabs: readonly SeoTab[] = [
  {
    id: 'meta',
    title: ['Meta Tags', 'العلامات الوصفية'],
    icon: Tags,
    cards: [
      {
        title: ['Meta Tags', 'العلامات الوصفية'],
        description: [
          'Configure site title, description, and keywords for search engines',
          'تكوين العنوان والوصف والكلمات المفتاحية للموقع',
        ],
        fields: [
          {
            name: 'siteTitle',
            id: 'site-title',
            label: ['Site Title', 'عنوان الموقع'],
            placeholder: ['Your Site Name', 'اسم موقعك'],
            hint: ['Appears in browser tab and search results', 'يظهر في علامة تبويب المتصفح ونتائج البحث'],
          },
          {
            name: 'siteDescription',
            id: 'site-description',
            label: ['Site Description', 'وصف الموقع'],
            placeholder: ['A brief description of your site...', 'وصف موجز لموقعك...'],
            hint: ['Optimal length: 150-160 characters', 'الحد الأمثل: 150-160 حرف'],
            rows: 3,
            bestLength: 160,
          },
          {
            name: 'siteKeywords',
            id: 'site-keywords',
            label: ['Keywords', 'الكلمات المفتاحية'],
            placeholder: ['keyword1, keyword2, keyword3', 'كلمة1, كلمة2, كلمة3'],
            hint: ['Separate keywords with commas', 'افصل الكلمات بفواصل'],
            rows: 2,
          },
        ],
      },
    ],
    Preview: SearchPreview,
    save: ['Save Meta Tags', 'حفظ العلامات الوصفية'],
  },
  {
    id: 'og',
    title: 'Open Graph',
    icon: Share2,
    cards: [
      {
        title: ['Open Graph Settings', 'إعدادات Open Graph'],
        description: [
          'Control how your site appears when shared on social media',
          'تحكم في كيفية ظهور موقعك عند مشاركته على وسائل التواصل الاجتماعي',
        ],
        fields: [
          {
            name: 'ogTitle',
            id: 'og-title',
            label: ['OG Title', 'عنوان OG'],
            placeholder: ['Title for social sharing', 'عنوان للمشاركة الاجتماعية'],
          },
          {
            name: 'ogDescription',
            id: 'og-description',
            label: ['OG Description', 'وصف OG'],
            placeholder: ['Description for social sharing...', 'وصف للمشاركة الاجتماعية...'],
            rows: 3,
          },
          {
            name: 'ogImage',
            id: 'og-image',
            label: ['OG Image URL', 'رابط صورة OG'],
            placeholder: 'https://example.com/og-image.png',
            hint: ['Recommended size: 1200x630 pixels', 'الحجم الموصى به: 1200x630 بكسل'],
          },
          {
            name: 'ogType',
            id: 'og-type',
            label: ['OG Type', 'نوع OG'],
            placeholder: 'website',
            hint: ['Common values: website, article, product', 'عادة: website, article, product'],
          },
        ],
      },
    ],
    Preview: SharePreview,
    save: ['Save Open Graph', 'حفظ Open Graph'],
  },
  {
    id: 'technical',
    title: ['Technical', 'تقني'],
    icon: Cog,
    cards: [
      {
        title: ['Canonical URL', 'عنوان URL الأساسي'],
        description: [
          'Set the canonical URL to avoid duplicate content issues',
          'حدد عنوان URL الأساسي لتجنب مشاكل المحتوى المكرر',
        ],
        fields: [
          {
            name: 'canonicalUrl',
            id: 'canonical-url',
            label: ['Canonical URL', 'عنوان URL الأساسي'],
            placeholder: 'https://example.com',
          },
        ],
      },
      {
        title: ['Robots.txt Settings', 'إعدادات Robots.txt'],
        description: ['Control how search engines crawl and index your site', 'تحكم في كيفية فهرسة محركات البحث لموقعك'],
        fields: [
          {
            name: 'robotsContent',
            id: 'robots-content',
            label: ['Robots Content', 'محتوى Robots'],
            placeholder: 'index, follow',
            hint: ['Common values: index/noindex, follow/nofollow', 'القيم الشائعة: index/noindex, follow/nofollow'],
            rows: 4,
            isCode: true,
          },
        ],
        Note: CommonDirectives,
      },
      {
        title: ['Sitemap Settings', 'إعدادات خريطة الموقع'],
        description: ['Configure automatic sitemap generation', 'تكوين إنشاء خريطة الموقع التلقائية'],
        fields: [
          {
            name: 'enableSitemap',
            id: 'enable-sitemap',
            label: ['Enable Sitemap', 'تفعيل خريطة الموقع'],
            hint: ['Automatically generate sitemap.xml file', 'إنشاء ملف sitemap.xml تلقائياً'],
          },
        ],
      },
    ],
    save: ['Save Technical Settings', 'حفظ الإعدادات التقنية'],
  },
  {
    id: 'analytics',
    title: ['Analytics', 'التحليلات'],
    icon: ChartColumn,
    cards: [
      {
        title: 'Google Analytics',
        description: ['Connect your site to Google Analytics for visitor tracking', 'ربط موقعك بـ Google Analytics لتتبع الزوار'],
        fields: [
          {
            name: 'googleAnalyticsId',
            id: 'google-analytics-id',
            label: ['Google Analytics ID', 'معرف Google Analytics'],
            placeholder: 'G-XXXXXXXXXX or UA-XXXXXXXX-X',
            hint: ['GA4 ID (G-XXXX) or Universal Analytics ID (UA-XXXX)', 'معرف GA4 (G-XXXX) أو Universal Analytics (UA-XXXX)'],
          },
        ],
      },
      {
        title: 'Facebook Pixel',
        description: ['Track conversions and create custom audiences', 'تتبع التحويلات وإنشاء جماهير مخصصة'],
        fields: [
          {
            name: 'facebookPixelId',
            id: 'facebook-pixel-id',
            label: ['Facebook Pixel ID', 'معرف Facebook Pixel'],
            placeholder: 'XXXXXXXXXXXXXXX',
          },
        ],
      },
      {
        title: ['Social Media Links', 'روابط وسائل التواصل الاجتماعي'],
        description: ['Add links to your social media accounts', 'أضف روابط حساباتك على وسائل التواصل الاجتماعي'],
        fields: [
          {
            name: 'twitterHandle',
            id: 'twitter-handle',
            label: ['Twitter/X Handle', 'حساب Twitter/X'],
            placeholder: '@example',
          },
          {
            name: 'facebookUrl',
            id: 'facebook-url',
            label: ['Facebook URL', 'رابط Facebook'],
            placeholder: 'https://facebook.com/example',
          },
          {
            name: 'instagramUrl',
            id: 'instagram-url',
            label: ['Instagram URL', 'رابط Instagram'],
            placeholder: 'https://instagram.com/example',
          },
        ],
      },
    ],
    save: ['Save Analytics Settings', 'حفظ إعدادات التحليلات'],
  },
  {
    id: 'jsonld',
    title: ['Structured Data', 'البيانات المنظمة'],
    icon: Braces,
    cards: [
      {
        title: ['JSON-LD Structured Data', 'البيانات المنظمة JSON-LD'],
        description: [
          'Enhance your search appearance with structured data markup',
          'تحسين ظهور موقعك في نتائج البحث باستخدام البيانات المنظمة',
        ],
        fields: [
          {
            name: 'jsonLdEnabled',
            id: 'jsonld-enabled',
            label: ['Enable JSON-LD', 'تفعيل JSON-LD'],
            hint: ['Add structured data markup for search engines', 'إضافة بيانات منظمة لمحركات البحث'],
          },
          {
            name: 'organizationName',
            id: 'organization-name',
            label: ['Organization Name', 'اسم المؤسسة'],
            placeholder: ['Your Company Name', 'اسم شركتك'],
          },
          {
            name: 'organizationLogo',
            id: 'organization-logo',
            label: ['Organization Logo URL', 'رابط شعار المؤسسة'],
            placeholder: 'https://example.com/logo.png',
          },
        ],
      },
    ],
    Preview: StructuredPreview,
    save: ['Save Structured Data', 'حفظ البيانات المنظمة'],
  },
]
