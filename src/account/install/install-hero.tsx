/*
 * Draws the head of the install page with the logo, the key figures and the share button.
 * Downloads and rating come from site and are left out when they are null, while the version is
 * shown in any case. Both numbers run through useCountUp, whose ref is handed to Figure so that it
 * lands on the element on the page.
 */
import { Download, Share2, Star } from 'lucide-react'
import type { ReactNode, Ref } from 'react'
import { VERSION } from '@/account/install/app-release'
import { useCountUp } from '@/account/install/use-count-up'
import { AppLogo } from '@/core/parts/app-logo'
import { site } from '@/core/site'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { tints } from '@/kit/tints'

/**
 * The null checks stand here and not in the figures, because a hook cannot be called conditionally
 * inside a component. DownloadsFigure and RatingFigure can therefore rely on a number.
 */
export function InstallHero({ onShare }: { onShare: () => void }) {
  const { t } = useI18n()
  return (
    <header className="flex flex-col items-center gap-4 text-center">
      <div className="relative">
        <AppLogo size={80} />
        <span className="absolute -end-2 -bottom-2 flex size-8 items-center justify-center rounded-full border-2 border-background bg-primary text-primary-foreground">
          <Download className="size-4" aria-hidden />
        </span>
      </div>
      <div className="flex flex-col gap-1">
        <h1 className="text-xl font-semibold">{t('install.title')}</h1>
        <p className="text-sm text-muted-foreground">{t('install.description')}</p>
      </div>
      <div className="flex flex-wrap items-start justify-center gap-x-8 gap-y-3">
        {site.downloads !== null && <DownloadsFigure downloads={site.downloads} />}
        {site.rating !== null && <RatingFigure rating={site.rating.value} />}
        <Figure label={t('install.latestVersion')}>{VERSION}</Figure>
      </div>
      <div className="flex flex-wrap items-center justify-center gap-2">
        <Badge variant="success" className="h-9 px-3 text-sm">
          {t('install.freeForever')}
        </Badge>
        <Button variant="secondary" size="sm" onClick={onShare} className="rounded-full" data-testid="button-share-app">
          <Share2 className="size-4" aria-hidden /> {t('install.shareApp')}
        </Button>
      </div>
    </header>
  )
}

/**
 * Lays out a value above its label. The value is kept left to right, so that a plus sign or a
 * version such as "v1.1.0" stays in order on a right-to-left page. The ref is optional, as the
 * version does not count up.
 */
function Figure({ label, ref, children }: { label: string; ref?: Ref<HTMLDivElement>; children: ReactNode }) {
  return (
    <div ref={ref} className="flex flex-col items-center">
      <bdi dir="ltr" className="tabular flex items-center gap-1 text-lg font-semibold">
        {children}
      </bdi>
      <span className="text-xs text-muted-foreground">{label}</span>
    </div>
  )
}

/**
 * Formats the running count by the browser's own locale and not by the language chosen in the app.
 * With English settings a count of 12000 reads "12,000+".
 */
function DownloadsFigure({ downloads }: { downloads: number }) {
  const { t } = useI18n()
  const { ref, count } = useCountUp(downloads, 2500)
  return (
    <Figure ref={ref} label={t('install.totalDownloads')}>
      {count.toLocaleString()}+
    </Figure>
  )
}

function RatingFigure({ rating }: { rating: number }) {
  const { t } = useI18n()
  // Counts in tenths, so the hook gets a whole number and the figure can still move by 0.1. A
  // rating of 4.7 becomes 47, a count of 23 on the way shows "2.3", and the end shows "4.7". A
  // rating with more decimals is rounded to one, and a whole one keeps its ".0".
  const { ref, count } = useCountUp(Math.round(rating * 10), 1800)
  return (
    <Figure ref={ref} label={t('install.userRating')}>
      <Star className={cn('size-4 fill-current', tints.amber.text)} aria-hidden /> {(count / 10).toFixed(1)}
    </Figure>
  )
}
