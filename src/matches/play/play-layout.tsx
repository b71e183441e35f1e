import { useQuery } from '@tanstack/react-query'
import { supportsQuery } from '@/challenges/challenge-reads'
import type { ChallengeSupport } from '@/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { toDominoBoardState } from '@/matches/domino/domino-adapters'
import { ActionRow } from '@/matches/play/action-row'
import { DominoScoreStrip } from '@/matches/play/domino-score-strip'
import { DominoSpectatorInsights } from '@/matches/play/domino-spectator-insights'
import { MatchChat } from '@/matches/play/match-chat'
import type { ChallengeMatch } from '@/matches/play/use-challenge-match'
import { MatchSidePanel } from '@/matches/side-panel/match-side-panel'
import { BoardLane } from '@/matches/table/board-lane'
import { dominoEnding, dominoScores, dominoTimeline, roomRefusalText } from '@/matches/table/domino-texts'
import { ParticipantCards } from '@/matches/table/participant-cards'
import { hasPlayerBars, type PlayScene } from '@/matches/table/play-scene'
import { BESIDE_BOARD, FLAT_BOARD, OpponentBar, OwnBar } from '@/matches/table/player-bars'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'

interface PlayLayoutProps {
  scene: PlayScene
  match: ChallengeMatch
  voice: VoiceSwitches
}

/** On wide screens the board moves aside for the result. */
const besideResult =
  'lg:grid-cols-[minmax(0,1fr)_minmax(0,min(44rem,max(20rem,100dvh-22rem)))_minmax(18rem,1fr)] lg:gap-x-0 lg:*:col-start-2'

/** The height around a card table: title and players fit above it, and in low windows the players stand below. */
const aroundTable = (gameType: string) => [
  gameType === 'domino' ? '[--around-table:14.25rem] sm:[--around-table:15.75rem]' : '[--around-table:11.75rem] sm:[--around-table:12.75rem]',
  '[@media(height<50rem)]:[--around-table:4.25rem] sm:[@media(height<50rem)]:[--around-table:5.75rem]',
]

/** The table with its players, and beside it what goes on around the match. */
export function PlayLayout({ scene, match, voice }: PlayLayoutProps) {
  const { challenge, isSpectator } = scene
  const { gameType } = challenge
  const { data: supports = [] } = useQuery(supportsQuery(challenge.id))
  // Chess players see the board alone.
  const hasSideColumn = gameType !== 'chess' || isSpectator
  const isFlat = gameType === 'chess' || gameType === 'backgammon'
  return (
    <div
      className={cn(
        'grid min-w-0 gap-4',
        hasSideColumn && 'lg:grid-cols-[minmax(0,1fr)_20rem]',
        !hasSideColumn && scene.outcome && besideResult,
        !hasPlayerBars(gameType) && aroundTable(gameType),
      )}
    >
      <div
        className={cn(
          'mx-auto flex w-full min-w-0 flex-col gap-2 sm:gap-3',
          isFlat && FLAT_BOARD,
          gameType === 'chess' && [BESIDE_BOARD, 'sideways:relative max-sm:[&>:nth-child(2)]:-mx-3'],
          gameType === 'backgammon' && [
            BESIDE_BOARD,
            // The players' bars come first: an offered double needs the room below them.
            'sideways:gap-y-1 sideways:[--around-board:calc(5.175rem-15dvh)] sideways:[&>:nth-child(-n+3)]:-order-2',
            'sideways:[--board-box:contents] sideways:[--board-rows:7]',
          ],
          gameType === 'languageduel' &&
            'sideways:grid sideways:grid-flow-dense sideways:grid-cols-2 sideways:gap-x-6 sideways:[&>:nth-child(even)]:col-span-2',
        )}
      >
        {hasPlayerBars(gameType) ? (
          <>
            <OpponentBar scene={scene} voice={voice} />
            <BoardLane scene={scene} play={match.makeMove} />
            <OwnBar scene={scene} voice={voice} />
          </>
        ) : (
          <>
            {gameType === 'domino' && <DominoScoreStrip scene={scene} />}
            <ParticipantCards scene={scene} voice={voice} supports={supports} scoresOf={dominoScores} />
            <div className="min-w-0 [@media(height<50rem)]:-order-1">
              <BoardLane scene={scene} play={match.makeMove} />
            </div>
          </>
        )}
        {hasPlayerBars(gameType) && <ActionRow scene={scene} match={match} />}
        <MatchChat scene={scene} draft={{ text: match.draft, onTextChange: match.setDraft }} onSend={match.sendChat} />
      </div>
      {hasSideColumn && <SideColumn scene={scene} match={match} supports={supports} />}
    </div>
  )
}

interface SideColumnProps extends Omit<PlayLayoutProps, 'voice'> {
  supports: readonly ChallengeSupport[]
}

function SideColumn({ scene, match, supports }: SideColumnProps) {
  const { challenge, session, room, isSpectator } = scene
  return (
    <aside className="flex min-w-0 flex-col gap-4">
      {isSpectator && challenge.gameType === 'domino' && <Insights scene={scene} />}
      <MatchSidePanel
        scene={scene}
        chat={room.chat}
        supports={supports}
        giftTotalText={session?.totalGiftsValue.trim() || `${room.gifts.total.toFixed(2)} QDC`}
        onSendGift={match.sendGift}
      />
    </aside>
  )
}

function Insights({ scene }: { scene: PlayScene }) {
  const i18n = useI18n()
  const { challenge, session, room } = scene
  return (
    <DominoSpectatorInsights
      spectatorCount={session?.spectatorCount ?? 0}
      totalMoves={session?.totalMoves}
      currentTurn={session?.currentTurn}
      gameStatus={session?.status}
      boardState={toDominoBoardState(room.view)}
      player1={challenge.player1}
      player2={challenge.player2}
      timeline={dominoTimeline(scene, i18n)}
      scoreRows={dominoScores(scene, i18n)}
      endgameSummary={dominoEnding(scene, i18n)}
      dominoResyncing={room.isResyncing}
      dominoMoveError={room.moveRefusal && roomRefusalText(room.moveRefusal, true, i18n)}
    />
  )
}
