import { Eye, Users } from 'lucide-react'
import type { ReactNode } from 'react'
import { formatChallengeAmount, isCoinStake } from '@/competition/challenges/challenge-records'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { BackButton } from '@/core/shared/back-button'
import { useI18n } from '@/core/translation/i18n-provider'
import { GAME_TYPE_ICONS } from '@/games/match/game-type-catalog'
import { Badge } from '@/kit/badge'
import { Money } from '@/kit/money'
import { gameNameOf } from '@/matches/room/seat-names'
import { ShareMatchButton } from '@/matches/share/share-match-button'
import type { PlayScene } from '@/matches/table/play-scene'

/** `children` is the place of what lives in the header and draws nothing, such as the voice chat. */
export function PlayHeader({ scene, backTo = '/challenges', children }: { scene: PlayScene; backTo?: string; children?: ReactNode }) {
  const i18n = useI18n()
  const { localized, t } = i18n
  const { challenge, isSpectator, session } = scene
  const { gameType, betAmount, currencyType } = challenge
  const Icon = GAME_TYPE_ICONS[gameType] ?? GAME_TYPE_ICONS.chess
  return (
    <header className="flex flex-wrap items-center gap-x-2 gap-y-1.5">
      <BackButton fallbackPath={backTo} className="-ms-2 max-sm:px-2" />
      <h1 className="flex min-w-0 flex-1 items-center gap-2 text-lg leading-6 font-semibold">
        {Icon && <Icon className="size-5 shrink-0 text-primary-text" aria-hidden />}
        <span className="truncate">{gameNameOf(gameType, i18n)}</span>
      </h1>
      {/* On phones the facts stand in a line of their own. */}
      <span className="order-1 h-0 basis-full sm:hidden" />
      <div className="flex flex-wrap items-center gap-1.5 max-sm:order-2">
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
      </div>
      <ShareMatchButton challengeId={challenge.id} gameType={gameType} />
      <Badge variant="secondary" className="tabular max-sm:order-2">
        <Users aria-hidden />
        {session?.spectatorCount ?? 0}
        <span className="sr-only">{localized(t('common.spectators'), 'المشاهدون')}</span>
      </Badge>
      {children}
    </header>
  )
}
