import { ArrowLeftRight, BookOpen, ExternalLink, Gamepad2, LayoutGrid, type LucideIcon, UserRoundCheck } from 'lucide-react'
import { site } from '@/core/site'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { IconTile } from '@/kit/icon-tile'

interface Guide {
  id: string
  page: string
  icon: LucideIcon
  title: TranslationKey
  description: TranslationKey
  campaign: string
}

const guides: readonly Guide[] = [
  {
    id: 'platform',
    page: 'jebo-platform-overview',
    icon: LayoutGrid,
    title: 'support.guidePlatformTitle',
    description: 'support.guidePlatformDesc',
    campaign: 'platform_overview',
  },
  {
    id: 'p2p',
    page: 'jebo-p2p-trading-security',
    icon: ArrowLeftRight,
    title: 'support.guideP2PTitle',
    description: 'support.guideP2PDesc',
    campaign: 'p2p_security',
  },
  {
    id: 'games',
    page: 'jebo-games-challenges-guide',
    icon: Gamepad2,
    title: 'support.guideGamesTitle',
    description: 'support.guideGamesDesc',
    campaign: 'games_challenges',
  },
  {
    id: 'account',
    page: 'jebo-account-wallet-verification',
    icon: UserRoundCheck,
    title: 'support.guideAccountTitle',
    description: 'support.guideAccountDesc',
    campaign: 'account_wallet',
  },
]

function guideAddress({ page, campaign }: Guide): string {
  const address = new URL(`/guides/${page}.html`, site.origin)
  address.searchParams.set('utm_source', 'support_page')
  address.searchParams.set('utm_medium', 'guide_card')
  address.searchParams.set('utm_campaign', 'help_center_aso_eso')
  address.searchParams.set('utm_content', campaign)
  return address.href
}

export function GuidesCard() {
  const { t } = useI18n()
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2">
          <BookOpen className="size-5 shrink-0 text-primary-text" aria-hidden /> {t('support.guidesTitle')}
        </CardTitle>
        <CardDescription>{t('support.guidesDesc')}</CardDescription>
      </CardHeader>
      <div className="divide-y border-y">
        {guides.map((guide) => (
          <a
            key={guide.id}
            href={guideAddress(guide)}
            target="_blank"
            rel="noopener noreferrer"
            className="flex gap-3 px-4 py-4 transition-colors duration-150 hover:bg-muted focus-visible:-outline-offset-2 active:bg-accent sm:px-5"
            data-testid={`support-guide-${guide.id}`}
          >
            <IconTile>
              <guide.icon className="size-5" />
            </IconTile>
            <span className="flex min-w-0 flex-col gap-1">
              <span className="text-sm font-medium">{t(guide.title)}</span>
              <span className="text-sm text-muted-foreground">{t(guide.description)}</span>
              <span className="flex items-center gap-1.5 text-sm font-medium text-primary-text">
                {t('support.openGuide')} <ExternalLink className="size-3.5 rtl:-scale-x-100" aria-hidden />
              </span>
            </span>
          </a>
        ))}
      </div>
      <CardContent className="text-xs text-muted-foreground">{t('support.guidesFooter')}</CardContent>
    </Card>
  )
}
