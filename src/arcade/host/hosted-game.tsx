/*
 * Puts a game's frame on the page together with everything around it: header, balance, sum of
 * bets, notices, bet question, end screen and the question whether to leave. The bridge hook talks
 * to the frame and yields the status and the money, and the rest of the page is derived from these
 * two. A bet question comes from the bridge, is shown here, and its answer goes back through the
 * same money object. Questions and fullscreen exclude each other, so a standing question ends
 * fullscreen first.
 */
import { ArrowLeft, Maximize, Minimize } from 'lucide-react'
import { useEffect, useEffectEvent, useRef } from 'react'
import { useLocation } from 'wouter'
import { BalanceLine } from '@/arcade/host/balance-line'
import { BetQuestion } from '@/arcade/host/bet-question'
import type { ExternalGameSession } from '@/arcade/host/external-game-session'
import { GameOver } from '@/arcade/host/game-over'
import { GameSums } from '@/arcade/host/game-sums'
import { MoneyNews } from '@/arcade/host/money-news'
import { useFullscreen } from '@/arcade/host/use-fullscreen'
import { useGameBridge } from '@/arcade/host/use-game-bridge'
import { useLeaveQuestion } from '@/core/links/leave-question'
import { formatUsd } from '@/core/money/money'
import { useRunningMatch } from '@/core/notifications/running-match'
import { useAuth } from '@/core/session/auth-provider'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'
import { Tooltip } from '@/kit/tooltip'

/**
 * The parent owns the session: this component neither opens nor replaces one, it only reports back
 * through the two callbacks.
 */
interface HostedGameProps {
  session: ExternalGameSession
  slug: string
  onPlayAgain: () => void
  /**
   * Gets a fixed English text when the frame's error event fires; a session that ends or is closed
   * doesn't come this way but through the status.
   */
  onFail: (error: string) => void
}

export function HostedGame({ session, slug, onPlayAgain, onFail }: HostedGameProps) {
  const { t, textOr, localized } = useI18n()
  const [, navigate] = useLocation()
  // The whole page goes fullscreen, header included, not just the frame.
  const container = useRef<HTMLDivElement>(null)
  // Shared with the bridge, which posts to this frame and takes messages from its window alone.
  const element = useRef<HTMLIFrameElement>(null)
  const { refreshUser } = useAuth()
  const { game, frame } = session
  // An empty name falls back to the slug, so the heading, the frame and the bet question have a
  // text to show.
  const title = localized(game.nameEn, game.nameAr) || slug
  const { status, money, noteLoad } = useGameBridge(session, title, element)
  const { balance, sums } = money
  const { fullscreen, toggleFullscreen, leaveFullscreen } = useFullscreen(container)
  // Before the game has asked for its start, and after its end, there is no progress to lose, so
  // leaving is asked about only in between.
  const isPlaying = status === 'playing'
  useRunningMatch(isPlaying)
  const leaving = useLeaveQuestion(isPlaying, '/games')
  // An effect event, so that the effect below can call the current function without listing it as
  // a dependency and running on every render.
  const showQuestion = useEffectEvent(leaveFullscreen)
  const hasEnded = status === 'ended' || status === 'closed-by-server'
  // A bet still waiting when the session ends loses its question: the end screen takes over, and
  // the question no longer counts as asking.
  const question = hasEnded ? undefined : money.question

  // Either question counts. If both stand, the one about leaving is shown and the bet question
  // returns once the player stays.
  const isAsking = leaving.isAsking || question !== undefined
  // In fullscreen nobody would see a question. The game may go back to fullscreen while one stands.
  useEffect(() => {
    // Depends on both values: it runs when a question comes up during fullscreen, and again when
    // the game enters fullscreen while a question stands.
    if (isAsking && fullscreen) showQuestion()
  }, [isAsking, fullscreen])

  return (
    <div
      ref={container}
      className={cn(
        'flex h-[calc(100dvh-var(--frame-top)-var(--tab-bar))] min-h-60 flex-col bg-background [--tab-bar:0px]',
        // Takes back the room that pages leave above the tab bar: this one ends at it. Sideways a phone has no tab bar.
        'max-md:-mb-24 max-md:[--tab-bar:calc(61px+env(safe-area-inset-bottom))]',
        'sideways:-mb-20 sideways:[--frame-top:0px] sideways:[--tab-bar:0px]',
      )}
    >
      <header className="flex items-center gap-1 border-b bg-card px-1 py-1 sm:px-2">
        <Button variant="ghost" size="icon" onClick={() => navigate('/games')} aria-label={textOr('back', t('common.back'))}>
          <ArrowLeft className="rtl:-scale-x-100" />
        </Button>
        <div className="min-w-0 flex-1">
          <h1 className="truncate text-sm font-semibold" dir="auto">
            {title}
          </h1>
          <BalanceLine balance={balance} />
        </div>
        {/* One yes allows several bets: the player sees what they have come to. */}
        {sums.bets > 0 && (
          <p className="flex shrink-0 flex-col items-end px-1 text-xs text-muted-foreground" data-testid="sum-of-bets">
            {t('arcade.betSoFar')}
            <Money className="font-semibold text-foreground">{formatUsd(sums.bets)}</Money>
          </p>
        )}
        {document.fullscreenEnabled && (
          <Tooltip label={fullscreen ? 'Exit Fullscreen' : 'Fullscreen'}>
            <Button
              variant="ghost"
              size="icon"
              onClick={toggleFullscreen}
              aria-label={fullscreen ? 'Exit Fullscreen' : 'Fullscreen'}
            >
              {fullscreen ? <Minimize /> : <Maximize />}
            </Button>
          </Tooltip>
        )}
      </header>
      <div className="relative min-h-0 flex-1">
        <iframe
          ref={element}
          src={frame.address}
          sandbox={frame.sandbox}
          allow="autoplay; fullscreen"
          // The game's kit learns from it which page to speak to.
          referrerPolicy="origin"
          title={title}
          inert={hasEnded}
          onLoad={noteLoad}
          onError={() => onFail('Game failed to load in iframe')}
          className="block size-full border-0"
        />
        {hasEnded && <GameOver balance={balance} sums={sums} isClosedByServer={status === 'closed-by-server'} onPlayAgain={onPlayAgain} />}
        <MoneyNews news={money.news} onClose={money.forgetNews} />
      </div>
      {/* Not in fullscreen, where nobody sees it, and not over the question whether to leave. */}
      {question && !fullscreen && !leaving.isAsking && (
        <BetQuestion key={question.id} sum={question.sum} game={title} onAnswer={money.answerBet} />
      )}
      <ConfirmDialog
        open={leaving.isAsking}
        title={textOr('exit_game_confirm', localized('Exit game? Progress may be lost.', 'الخروج من اللعبة؟ قد تفقد تقدمك.'))}
        description={(sums.bets > 0 || sums.wins > 0) && <GameSums {...sums} />}
        variant="destructive"
        onConfirm={() => {
          // Leaving comes first and doesn't wait for the player's record, which is fetched afresh
          // because the game may have moved money.
          leaving.leave()
          void refreshUser()
        }}
        onCancel={leaving.stay}
      />
    </div>
  )
}
