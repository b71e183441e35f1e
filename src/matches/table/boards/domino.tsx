import { useI18n } from '@/core/translation/i18n-provider'
import { DominoChallengeContainer } from '@/games/domino/domino-challenge-container'
import { extractDominoHand, toDominoBoardState, toServerDominoMove } from '@/matches/domino/domino-adapters'
import { playerNamesOf } from '@/matches/room/seat-names'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { dominoEnding, dominoScores, dominoTimeline, roomRefusalText } from '@/matches/table/domino-texts'
import { turnStartedAt } from '@/matches/table/play-scene'

export default function DominoOnPlay({ scene, play }: BoardProps) {
  const i18n = useI18n()
  const { room, session, isMyTurn, isSpectator, challenge } = scene
  const table = toDominoBoardState(room.view)
  return (
    <DominoChallengeContainer
      boardState={table && { ...table, playerNames: playerNamesOf(challenge) }}
      currentTurn={session?.currentTurn}
      isMyTurn={isMyTurn}
      isSpectator={isSpectator}
      onMove={(move) => play(toServerDominoMove(move, extractDominoHand(room.view)))}
      status={session?.status}
      turnTimeLimitSeconds={challenge.timeLimit || undefined}
      turnStartedAtMs={turnStartedAt(session)}
      dominoResyncing={room.isResyncing || room.connection === 'reconnecting'}
      dominoMoveError={room.moveRefusal && roomRefusalText(room.moveRefusal, true, i18n)}
      timeline={dominoTimeline(scene, i18n)}
      scoreRows={dominoScores(scene, i18n)}
      endgameSummary={dominoEnding(scene, i18n)}
    />
  )
}
