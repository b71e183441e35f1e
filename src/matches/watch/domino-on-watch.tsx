import { useI18n } from '@/core/translation/i18n-provider'
import { DominoChallengeContainer } from '@/games/domino/domino-challenge-container'
import { playerNamesOf } from '@/matches/room/seat-names'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { turnStartedAt } from '@/matches/table/play-scene'
import { watchedDominoBoard, watchedEnding, watchedScores, watchedTimeline } from '@/matches/watch/domino-news'

export default function DominoOnWatch({ scene }: BoardProps) {
  const i18n = useI18n()
  const { session, isPlaying, challenge } = scene
  const table = watchedDominoBoard(scene)
  return (
    <DominoChallengeContainer
      boardState={table && { ...table, playerNames: playerNamesOf(challenge) }}
      currentTurn={session?.currentTurn}
      isMyTurn={false}
      isSpectator
      onMove={() => false}
      status={session?.status}
      turnTimeLimitSeconds={challenge.timeLimit || undefined}
      turnStartedAtMs={turnStartedAt(session)}
      dominoResyncing={isPlaying && table === undefined}
      dominoMoveError={null}
      timeline={watchedTimeline(scene, i18n)}
      scoreRows={watchedScores(scene, i18n)}
      endgameSummary={watchedEnding(scene, i18n)}
    />
  )
}
