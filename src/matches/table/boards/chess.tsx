import { readLastMove, readMoveHistory } from '@/games/chess/chess-view'
import type { GameView } from '@/games/match/match-records'
import { ChallengeChessBoard } from '@/matches/chess/challenge-chess-board'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { turnStartedAt } from '@/matches/table/play-scene'
import { useMoverSeconds } from '@/matches/table/seat-time'
import { usePlayedMeanwhile } from '@/matches/table/use-played-meanwhile'

export default function ChessOnPlay({ scene, play }: BoardProps) {
  const { session, room, isMyTurn, isSpectator, myColor } = scene
  const meanwhile = usePlayedMeanwhile(scene, (before: GameView, after: GameView) => {
    const seen = readMoveHistory(before.moveHistory).length
    const own = myColor === 'black' ? 'b' : 'w'
    return readMoveHistory(after.moveHistory).slice(seen).flatMap(({ player, notation }) => (player === own ? [notation] : []))
  })
  const clockLeft = useMoverSeconds(scene)
  const fen = room.view?.fen
  return (
    <ChallengeChessBoard
      gameState={typeof fen === 'string' ? JSON.stringify({ fen }) : session?.gameState.trim() || undefined}
      // Until all players have opened the board, no time runs.
      currentTurn={session?.clocksStand ? undefined : session?.currentTurn}
      myColor={myColor}
      isMyTurn={isMyTurn}
      isSpectator={isSpectator}
      authoritativeValidMoves={room.view?.validMoves}
      lastMove={readLastMove(room.view?.lastMove)}
      onMove={(move) => {
        meanwhile.forget()
        play(move)
      }}
      status={session?.status}
      turnStartedAtMs={turnStartedAt(session)}
      compactTopArea
      clockLeft={clockLeft}
      playedMeanwhile={meanwhile.moves}
    />
  )
}
