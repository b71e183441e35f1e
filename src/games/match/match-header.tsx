import { ArrowLeft, Eye, Share2, Wifi, WifiOff } from 'lucide-react'
import { useLocation } from 'wouter'
import { useLeaveQuestion } from '@/core/links/leave-question'
import { usePopupsOverTitle } from '@/core/notifications/popup-place'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { FrameButton } from '@/core/shell/frame-button'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MatchGame } from '@/games/match/match-games'
import type { MatchState } from '@/games/match/match-records'
import { shareMatch } from '@/games/match/share-match'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { toast } from '@/kit/toast-manager'

interface MatchHeaderProps {
  game: MatchGame
  match: Pick<MatchState, 'connectionStatus' | 'isSpectator' | 'spectatorCount'>
  /** Below the title. */
  subtitle?: string
  /** The user plays: leaving asks first. */
  isRunning?: boolean
  /** On a phone the match has the whole screen; a button brings the app's own header and tabs back. */
  fillsPhone?: boolean
}

export function MatchHeader({ game, match, subtitle, isRunning = false, fillsPhone = false }: MatchHeaderProps) {
  usePopupsOverTitle()
  const { t, localized } = useI18n()
  const Icon = game.icon
  return (
    // A phone's title line holds the badges too, in two rows where one is too short.
    <header className="-mx-2 flex items-center sm:mx-0 sm:gap-x-2">
      <LeaveButton to={game.back} asks={isRunning} />
      <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-1 sm:gap-x-2">
        <div className="min-w-0 max-sm:contents sm:flex-1 sm:basis-28">
          <h1 className="flex max-w-full min-w-0 items-center gap-1.5 text-base leading-6 font-semibold sm:gap-2 sm:text-lg">
            {Icon && <Icon className="size-5 shrink-0 text-primary-text" aria-hidden />}
            <span className="truncate">{t(game.title)}</span>
          </h1>
          {subtitle && (
            <p className="truncate text-sm leading-5 text-muted-foreground max-sm:order-1 max-sm:basis-full">{subtitle}</p>
          )}
        </div>
        <div className="flex items-center gap-1.5 max-sm:contents max-sm:*:h-5 max-sm:*:px-1.5">
          <Badge variant={match.isSpectator ? 'outline' : 'default'}>
            {match.isSpectator ? localized('Spectator', 'مشاهد') : localized('Player', 'لاعب')}
          </Badge>
          <ConnectionBadge isConnected={match.connectionStatus === 'connected'} texts={game.connectionTexts} />
          <SpectatorBadge count={match.spectatorCount} isNamed={game.namesSpectators} />
        </div>
      </div>
      <ShareButton game={game} />
      {fillsPhone && <FrameButton />}
    </header>
  )
}

function LeaveButton({ to, asks }: { to: string; asks: boolean }) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const leaving = useLeaveQuestion(asks, to)
  return (
    <>
      <Button variant="ghost" size="icon" onClick={() => navigate(to)} aria-label={t('common.back')} data-testid="button-back">
        <ArrowLeft className="rtl:-scale-x-100" />
      </Button>
      <ConfirmDialog
        open={asks && leaving.isAsking}
        title={localized(t('common.leaveConfirm'), 'هل تريد مغادرة اللعبة؟')}
        onConfirm={leaving.leave}
        onCancel={leaving.stay}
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
      <span className={cn(texts === undefined ? 'sr-only' : onlyWide && 'max-md:sr-only')}>{t(isConnected ? on : off)}</span>
    </Badge>
  )
}

function SpectatorBadge({ count, isNamed = false }: { count: number; isNamed?: boolean }) {
  const { t } = useI18n()
  if (count <= 0 && !isNamed) return null
  return (
    <Badge variant="secondary" className="tabular">
      <Eye aria-hidden />
      {count}
      <span className={cn(!isNamed && 'sr-only')}>{t('common.spectators')}</span>
    </Badge>
  )
}

function ShareButton({ game }: { game: MatchGame }) {
  const { t } = useI18n()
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
    <Button variant="ghost" size="icon" onClick={share} aria-label={t('common.share')} data-testid="button-share">
      <Share2 />
    </Button>
  )
}
