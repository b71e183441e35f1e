/*
 * Lays out the board for a spectator, with the players around it and the bets beneath. Games with
 * player bars get one row above and one below the board; the others get a group of cards above it.
 * One `useSupportBet` feeds the odds in the rows, the bet panel and the money texts, so they all
 * work from the same state. Without a signed-in user a login button shows and the bet panel
 * doesn't.
 */
import { LogIn } from 'lucide-react'
import type { Ref } from 'react'
import { useLocation } from 'wouter'
import type { ChallengeSupport } from '@/challenges/challenge-records'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { CurrentSupports } from '@/matches/supports/current-supports'
import { SupportAndWinPanel } from '@/matches/supports/support-and-win-panel'
import { useSupportBet } from '@/matches/supports/use-support-bet'
import { AbsenceBadge } from '@/matches/table/absence-banner'
import { ParticipantCards } from '@/matches/table/participant-cards'
import { hasPlayerBars, type PlayScene } from '@/matches/table/play-scene'
import { BESIDE_BOARD, FLAT_BOARD } from '@/matches/table/player-bars'
import { MoverBadge } from '@/matches/table/turn-badge'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'
import { watchedScores } from '@/matches/watch/domino-news'
import { PlayerRow } from '@/matches/watch/player-row'
import type { ChallengeWatch } from '@/matches/watch/use-challenge-watch'
import { WatchBoard } from '@/matches/watch/watch-board'
import { watchAbsenceTexts } from '@/matches/watch/watch-texts'

/**
 * How wide the column may get for a game. Game types that aren't listed get max-w-2xl where this
 * is read.
 */
const widths: Readonly<Record<string, string>> = {
  chess: FLAT_BOARD,
  backgammon: FLAT_BOARD,
  domino: 'max-w-4xl',
  tarneeb: 'max-w-4xl',
  baloot: 'max-w-5xl',
}

interface WatchTableProps {
  scene: PlayScene
  watch: ChallengeWatch
  voice: VoiceSwitches
  supports: readonly ChallengeSupport[]
  /**
   * Not enough by itself: the bet panel also needs somebody signed in.
   */
  canSupport: boolean
  /** Where bets are placed. */
  betPanel: Ref<HTMLDivElement>
  onOpenProfile: (playerId: string) => void
}

/** The board with its players, and beneath it the bets on them. */
export function WatchTable({ scene, watch, voice, supports, canSupport, betPanel, onOpenProfile }: WatchTableProps) {
  const { localized } = useI18n()
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const { challenge, room, isPlaying } = scene
  const { gameType } = challenge
  const bet = useSupportBet(challenge)
  // Decides about the upper and the lower row together. Where it is false, the cards above the
  // board show the players and the lower row is left out.
  const hasRows = hasPlayerBars(gameType)
  // Seat 1 plays white, which boards show at their lower edge.
  const [top, bottom] = gameType === 'languageduel' ? ([1, 2] as const) : ([2, 1] as const)
  // The seat number picks the field, so seat 2 reads `player2Odds`. Until there are odds, the row
  // gets undefined.
  const row = (seat: 1 | 2) => <PlayerRow scene={scene} voice={voice} seat={seat} odds={bet.odds?.[`player${seat}Odds`]} />
  // The board has to stay the second child: on a phone held sideways, the nth-child(2) rule moves
  // it ahead of the players in games other than chess. The paragraph around the turn badge hides
  // itself while the badge renders nothing, since an empty one would still take up a gap.
  return (
    <div
      className={cn(
        'mx-auto flex w-full min-w-0 flex-col gap-2 sm:gap-3',
        widths[gameType] ?? 'max-w-2xl',
        // On a phone held sideways the board fills the height that the page's header and tab bar leave.
        gameType === 'chess' ? ['[--around-board:8.5rem]', BESIDE_BOARD] : 'sideways:[&>:nth-child(2)]:-order-1',
      )}
    >
      <div className="relative flex flex-col gap-2">
        {hasRows ? (
          row(top)
        ) : (
          <ParticipantCards
            scene={scene}
            voice={voice}
            supports={supports}
            scoresOf={watchedScores}
            onOpen={onOpenProfile}
          />
        )}
        {gameType === 'domino' && room.absence && (
          <AbsenceBadge notice={room.absence} isPlaying={isPlaying} textsOf={watchAbsenceTexts} />
        )}
        <p className="flex justify-center empty:hidden">
          <MoverBadge scene={scene} testId="watch-turn" />
        </p>
      </div>
      <WatchBoard scene={scene} connection={watch.connection} onReconnect={watch.connect} />
      {hasRows && row(bottom)}
      {user === null && (
        <Button onClick={() => navigate('/')}>
          <LogIn aria-hidden />
          {localized('Login to participate', 'سجل دخول للمشاركة')}
        </Button>
      )}
      {user && canSupport && (
        <div ref={betPanel}>
          <SupportAndWinPanel challenge={challenge} bet={bet} isLive={watch.connection === 'live'} />
        </div>
      )}
      <CurrentSupports supports={supports} moneyText={bet.moneyText} />
    </div>
  )
}
