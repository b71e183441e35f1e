/*
 * Shows how a match ended, with an icon and colours for the outcome, a line on the reason, and
 * buttons for what to do next. The outcome picks both the look and the text, while the game's
 * record supplies the wording and the way back. The panel takes the outcome as given and doesn't
 * work out who won.
 */
import { Flag, Handshake, type LucideIcon, Trophy } from 'lucide-react'
import { useLocation } from 'wouter'
import { useI18n } from '@/core/translation/i18n-provider'
import { endingText } from '@/games/match/end-reason'
import type { MatchGame } from '@/games/match/match-games'
import type { MatchOutcome } from '@/games/match/match-outcome'
import { useIsMounted } from '@/games/match/use-is-mounted'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

/**
 * Keyed by the whole outcome type, so a new outcome doesn't compile until it has a look here.
 */
const looks: Record<MatchOutcome, { icon: LucideIcon; panel: string; mark: string }> = {
  won: { icon: Trophy, panel: 'border-success/40 bg-success/12', mark: 'bg-success text-success-foreground' },
  lost: { icon: Flag, panel: 'bg-card', mark: 'bg-muted text-muted-foreground' },
  draw: { icon: Handshake, panel: 'bg-card', mark: 'bg-muted text-foreground' },
  finished: { icon: Flag, panel: 'bg-card', mark: 'bg-muted text-foreground' },
}

interface ResultPanelProps {
  game: MatchGame
  outcome: MatchOutcome
  /** The server's word for how it came to that end. */
  reason?: string
  /** The game's own words for it. */
  detail?: string
  /** Told to those who only watched. */
  winner?: string
  className?: string
}

/** The end of a match; each screen puts it where its board leaves room. */
export function ResultPanel({ game, outcome, reason = '', detail, winner, className }: ResultPanelProps) {
  const { t, localized } = useI18n()
  const { icon: Icon, panel, mark } = looks[outcome]
  // Only a missing detail falls back to the server's reason. An empty detail is kept, and since an
  // empty ending isn't rendered, passing one hides the line altogether.
  const ending = detail ?? endingText(reason, { t, localized })
  const finished = winner ? localized(`${winner} won`, `فاز ${winner}`) : localized('Match finished', 'انتهت المباراة')
  // The game's record is asked only for won, lost and draw. A spectator's "finished" names the
  // winner if one is given; a drawn match reads the same to spectators and players, as
  // matchOutcome tests the draw first.
  const text = outcome === 'finished' ? finished : t(game[outcome])
  // The status region is in the page before its text. Screen readers announce a change inside a
  // live region more dependably than a region that arrives already filled.
  const isMounted = useIsMounted()
  return (
    <section
      className={cn('animate-enter flex flex-wrap items-center gap-3 rounded-lg border p-3 sm:p-4', panel, className)}
      data-testid="match-result"
    >
      <span className={cn('flex size-11 shrink-0 items-center justify-center rounded-full', mark)}>
        <Icon className="size-5" aria-hidden />
      </span>
      <div role="status" className="min-w-0 flex-1 basis-24">
        {isMounted && (
          <>
            {game.gameOver && <h2 className="text-sm text-muted-foreground">{t(game.gameOver)}</h2>}
            <p className="text-lg font-semibold">{text}</p>
            {ending && <p className="text-sm text-muted-foreground">{ending}</p>}
          </>
        )}
      </div>
      <NextSteps game={game} />
    </section>
  )
}

/**
 * Playing again only leads to the multiplayer page with this game in the query, such as
 * "/multiplayer?game=chess"; no match is started from here.
 */
function NextSteps({ game }: { game: MatchGame }) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const isChess = game.key === 'chess'
  return (
    <div className="opens flex flex-wrap gap-2">
      <Button variant="secondary" onClick={() => navigate(game.back)} data-testid={isChess ? 'button-back-to-games' : undefined}>
        {t(isChess ? 'chess.backToGames' : 'common.back')}
      </Button>
      <Button onClick={() => navigate(`/multiplayer?game=${game.key}`)} data-testid="button-play-again">
        {t('common.playAgain')}
      </Button>
    </div>
  )
}
