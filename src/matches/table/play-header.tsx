import { Eye, Users } from 'lucide-react'
import type { ReactNode } from 'react'
import { formatChallengeAmount, isCoinStake } from '@/challenges/challenge-records'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { usePopupsOverTitle } from '@/core/notifications/popup-place'
import { BackButton } from '@/core/parts/back-button'
import { FrameButton } from '@/core/shell/frame-button'
import { useI18n } from '@/core/translation/i18n-provider'
import { GAME_TYPE_ICONS } from '@/games/match/game-type-catalog'
import { Badge } from '@/kit/badge'
import { Money } from '@/kit/money'
import { gameNameOf } from '@/matches/room/seat-names'
import { ShareMatchButton } from '@/matches/share/share-match-button'
import type { PlayScene } from '@/matches/table/play-scene'

/** The match's title, stake and tools. `children` are further tools, and the voice chat, which draws nothing. */
export function PlayHeader({
  scene,
  backTo = '/challenges',
  children,
}: {
  scene: PlayScene
  backTo?: string
  children?: ReactNode
}) {
  usePopupsOverTitle()
  const i18n = useI18n()
  const { localized, t } = i18n
  const { challenge, isSpectator, isPlaying, outcome, session } = scene
  const { gameType, betAmount, currencyType } = challenge
  const Icon = GAME_TYPE_ICONS[gameType] ?? GAME_TYPE_ICONS.chess
  return (
    // On phones the badges share the title's line. The fixed spacing keeps the buttons' size in large letters.
    <div className="@container [--spacing:4px]">
      <header className="-me-2 flex items-center @xl:me-0 @xl:gap-x-2">
        <BackButton fallbackPath={backTo} className="-ms-2 @max-xl:px-2" />
        <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-1.5 @xl:contents">
          <h1 className="flex max-w-full min-w-0 items-center gap-1.5 text-[min(1rem,5vw)] leading-[1.5] font-semibold @xl:flex-1 @xl:gap-2 @xl:text-lg">
            {Icon && <Icon className="size-5 shrink-0 text-primary-text" aria-hidden />}
            <span className="truncate">{gameNameOf(gameType, i18n)}</span>
          </h1>
          <div className="flex gap-x-1 @max-xl:*:h-auto @max-xl:*:min-h-5 @max-xl:*:px-1.5 @max-xl:*:text-[min(0.75rem,3.6vw)] @xl:contents">
            <Badge variant={isSpectator ? 'outline' : 'default'}>
              {isSpectator && <Eye aria-hidden />}
              {isSpectator ? localized('Spectator', 'مشاهد') : localized('Player', 'لاعب')}
            </Badge>
            <Badge variant={isCoinStake(challenge) ? 'coin' : 'secondary'} data-testid="badge-stake">
              {isCoinStake(challenge) ? (
                <ProjectCurrencyAmount amount={betAmount} />
              ) : (
                <Money>{formatChallengeAmount(betAmount, currencyType)}</Money>
              )}
            </Badge>
            <Badge variant="secondary" className="tabular @xl:order-1">
              <Users aria-hidden />
              {session?.spectatorCount ?? 0}
              <span className="sr-only">{localized(t('common.spectators'), 'المشاهدون')}</span>
            </Badge>
          </div>
        </div>
        <ShareMatchButton
          challengeId={challenge.id}
          gameType={gameType}
          className="@max-xl:size-11 @max-xl:border-0 @max-xl:px-0"
        />
        {/* Also beside the result: without it the page's frame comes back, and pushes the last position out of sight. */}
        {(isPlaying || outcome !== null) && !isSpectator && <FrameButton className="order-1" />}
        {children}
      </header>
    </div>
  )
}
