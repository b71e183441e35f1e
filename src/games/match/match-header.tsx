import { ArrowLeft, Eye, Share2, Wifi, WifiOff } from 'lucide-react'
import { useState } from 'react'
import { useLocation } from 'wouter'
import { ConfirmDialog } from '@/core/shared/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MatchGame } from '@/games/match/match-games'
import type { MatchState } from '@/games/match/match-records'
import { shareMatch } from '@/games/match/share-match'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { useToast } from '@/kit/toast'

interface MatchHeaderProps {
  game: MatchGame
  match: Pick<MatchState, 'connectionStatus' | 'isSpectator' | 'spectatorCount'>
  /** Below the title. */
  subtitle?: string
  asksBeforeLeaving?: boolean
}

export function MatchHeader({ game, match, subtitle, asksBeforeLeaving = false }: MatchHeaderProps) {
  const { t, localized } = useI18n()
  const Icon = game.icon
  return (
    <header className="flex flex-wrap items-center gap-x-2 gap-y-1.5">
      <LeaveButton to={game.back} asks={asksBeforeLeaving} />
      <div className="min-w-0 flex-1">
        <h1 className="flex items-center gap-2 text-lg leading-6 font-semibold">
          {Icon && <Icon className="size-5 shrink-0 text-primary-text" aria-hidden />}
          <span className="truncate">{t(game.title)}</span>
        </h1>
        {subtitle && <p className="truncate text-sm leading-5 text-muted-foreground">{subtitle}</p>}
      </div>
      <div className={cn('flex flex-wrap items-center gap-1.5', !game.shareLabel && 'max-sm:order-last max-sm:basis-full')}>
        <Badge variant={match.isSpectator ? 'outline' : 'default'}>
          {match.isSpectator ? localized('Spectator', 'مشاهد') : localized('Player', 'لاعب')}
        </Badge>
        <ConnectionBadge isConnected={match.connectionStatus === 'connected'} texts={game.connectionTexts} />
        <SpectatorBadge count={match.spectatorCount} isNamed={game.namesSpectators} />
      </div>
      <ShareButton game={game} />
    </header>
  )
}

function LeaveButton({ to, asks }: { to: string; asks: boolean }) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const [isAsking, setIsAsking] = useState(false)
  const leave = () => navigate(to)
  return (
    <>
      <Button
        variant="ghost"
        size="icon"
        onClick={asks ? () => setIsAsking(true) : leave}
        aria-label={t('common.back')}
        data-testid="button-back"
      >
        <ArrowLeft className="rtl:-scale-x-100" />
      </Button>
      <ConfirmDialog
        open={isAsking}
        title={localized(t('common.leaveConfirm'), 'هل تريد مغادرة اللعبة؟')}
        onConfirm={leave}
        onCancel={() => setIsAsking(false)}
      />
    </>
  )
}

interface ConnectionBadgeProps {
  isConnected: boolean
  texts?: MatchGame['connectionTexts']
}

function ConnectionBadge({ isConnected, texts }: ConnectionBadgeProps) {
  const { t } = useI18n()
  const Icon = isConnected ? Wifi : WifiOff
  const { on, off, onlyWide = false } = texts ?? { on: 'common.connected', off: 'common.disconnected' }
  return (
    <Badge variant={isConnected ? 'success' : 'warning'}>
      <Icon aria-hidden />
      <span className={cn(texts === undefined ? 'sr-only' : onlyWide && 'max-md:sr-only')}>
        {t(isConnected ? on : off)}
      </span>
    </Badge>
  )
}

function SpectatorBadge({ count, isNamed = false }: { count: number; isNamed?: boolean }) {
  const { t, localized } = useI18n()
  if (count <= 0 && !isNamed) return null
  return (
    <Badge variant="secondary" className="tabular">
      <Eye aria-hidden />
      {count}
      <span className={cn(!isNamed && 'sr-only')}>{localized(t('common.spectators'), 'المشاهدون')}</span>
    </Badge>
  )
}

function ShareButton({ game }: { game: MatchGame }) {
  const { t, localized } = useI18n()
  const { toast } = useToast()
  const share = async () => {
    const isCopied = await shareMatch(t(game.title), t(game.shareText))
    if (isCopied) toast({ title: t('common.success'), description: t(game.linkCopied) })
  }
  if (game.shareLabel) {
    return (
      <Button variant="secondary" onClick={share} className="max-md:hidden" data-testid="button-share">
        <Share2 aria-hidden />
        {t(game.shareLabel)}
      </Button>
    )
  }
  return (
    <Button variant="ghost" size="icon" onClick={share} aria-label={localized(t('common.share'), 'مشاركة')} data-testid="button-share">
      <Share2 />
    </Button>
  )
}
