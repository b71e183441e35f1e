import { ChallengeChessBoard } from '@/matches/chess/challenge-chess-board'
import { useMovedMeanwhile } from '@/matches/chess/use-moved-meanwhile'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { useMoverSeconds } from '@/matches/table/seat-time'

export default function ChessOnPlay({ scene, play }: BoardProps) {
  const { session, room, isMyTurn, isSpectator, myColor } = scene
  const meanwhile = useMovedMeanwhile(scene)
  const clockLeft = useMoverSeconds(scene)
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
      onMove={(move) => {
        meanwhile.forget()
        play(move)
      }}
      status={session?.status}
      compactTopArea
      clockLeft={clockLeft}
      movedMeanwhile={isSpectator ? [] : meanwhile.moves}
    />
  )
}
