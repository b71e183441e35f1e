import { Activity, type ReactNode, useState } from 'react'
import { useRunningMatch } from '@/core/notifications/running-match'
import { personName } from '@/core/records/person-name'
import { useAuth } from '@/core/session/auth-provider'
import { ConnectionLine } from '@/games/match/connection-line'
import type { CinematicPlayer } from '@/games/match/cinematic-player'
import { GameStartCinematic } from '@/games/match/game-start-cinematic'
import { GiftAnimation } from '@/games/match/gift-animation'
import { useLastFreeGame } from '@/games/match/last-free-game'
import type { MatchGame } from '@/games/match/match-games'
import { MatchHeader } from '@/games/match/match-header'
import { MatchNotice } from '@/games/match/match-notice'
import type { MatchClient } from '@/games/match/match-records'
import { hasFailed, matchStage } from '@/games/match/match-stage'
import { useGiftOnShow } from '@/games/match/use-gift-on-show'
import { cn } from '@/kit/cn'

/** Whom the user meets: one opponent, or two teams. */
interface MatchIntro {
  opponent?: CinematicPlayer
  teams?: readonly [readonly CinematicPlayer[], readonly CinematicPlayer[]]
}

interface MatchScreenProps {
  game: MatchGame
  sessionId: string | null
  match: MatchClient
  /** Whether the last view passed the game's own check. */
  hasView: boolean
  /** Null while the view doesn't tell who plays. */
  intro: MatchIntro | null
  subtitle?: string
  /** The table with everything around it, the result panel included. */
  children: ReactNode
}

/** What all match screens have in common around their tables. */
export function MatchScreen(props: MatchScreenProps) {
  const { game, sessionId, match, hasView, intro, subtitle, children } = props
  const { user } = useAuth()
  const [isIntroOver, setIsIntroOver] = useState(false)
  const gift = useGiftOnShow(match.lastGift)
  const isPlaying = hasView && match.canPlayActions && match.gameResult === null
  useRunningMatch(isPlaying)
  useLastFreeGame(game.key, isPlaying)
  const stage = matchStage(game.key, { sessionId, match, hasView })
  // Only before the first move: after a reload it would cover a running match.
  const showsIntro = !isIntroOver && isPlaying && intro !== null && match.turnNumber === 0

  return (
    <div
      className={cn(
        'mx-auto flex w-full max-w-6xl min-w-0 flex-col gap-1 px-3 py-1 sm:gap-3 sm:px-6 sm:py-4 sideways:gap-1 sideways:py-1',
        // Tarneeb has its chat in sight too.
        game.key === 'tarneeb' ? '[--around-table:7.25rem] sm:[--around-table:9.25rem]' : '[--around-table:4rem] sm:[--around-table:5.75rem]',
        'sideways:[--around-table:3.5rem]',
      )}
    >
      {stage !== 'table' && <MatchNotice game={game} stage={stage} error={match.error} onReconnect={match.forceReconnect} />}
      {/* While a lost connection returns, the table is only hidden: what was typed and opened at it stays. */}
      {(stage === 'table' || hasView) && (
        <Activity mode={stage === 'table' ? 'visible' : 'hidden'}>
          {showsIntro && (
            <GameStartCinematic
              gameType={game.key}
              player={{ id: String(user?.id ?? ''), username: personName(user) }}
              {...intro}
              spectatorCount={match.spectatorCount}
              onComplete={() => setIsIntroOver(true)}
            />
          )}
          <MatchHeader
            game={game}
            match={match}
            subtitle={subtitle}
            isRunning={isPlaying}
            fillsPhone={isPlaying || (match.gameResult !== null && !match.isSpectator)}
          />
          {hasFailed(match) && <ConnectionLine error={match.error} onReconnect={match.forceReconnect} />}
          {children}
        </Activity>
      )}
      <GiftAnimation gift={gift} onComplete={match.clearLastGift} />
    </div>
  )
}
