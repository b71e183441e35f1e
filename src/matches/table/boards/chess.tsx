import { ChallengeChessBoard } from '@/matches/chess/challenge-chess-board'
import type { BoardProps } from '@/matches/table/boards/board-props'

export default function ChessOnPlay({ scene, play }: BoardProps) {
  const { session, room, isMyTurn, isSpectator, myColor } = scene
  const fen = room.view?.fen
  return (
    <ChallengeChessBoard
      gameState={typeof fen === 'string' ? JSON.stringify({ fen }) : session?.gameState.trim() || undefined}
      // No turn's time runs before all players are there.
      currentTurn={session?.clocksStand ? undefined : session?.currentTurn}
      myColor={myColor}
      isMyTurn={isMyTurn}
      isSpectator={isSpectator}
      authoritativeValidMoves={room.view?.validMoves}
      onMove={play}
      status={session?.status}
      compactTopArea
    />
  )
}
