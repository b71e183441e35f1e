import { BalootBoard } from '@/games/baloot/baloot-board'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { useCardSeat } from '@/matches/table/boards/use-card-seat'

export default function BalootOnPlay({ scene, play }: BoardProps) {
  const seat = useCardSeat(scene)
  return (
    <BalootBoard
      {...seat}
      // The room calls the player to move `currentTurn`, the board `currentPlayer`.
      gameState={seat.gameState && { ...seat.gameState, currentPlayer: seat.gameState.currentTurn }}
      onPlayCard={(card) => play({ type: 'playCard', card })}
      onChooseTrump={(gameType, trumpSuit) => play({ type: 'choose', gameType, trumpSuit })}
      onPass={() => play({ type: 'pass' })}
    />
  )
}
