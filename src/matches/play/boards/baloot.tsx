/*
 * Seats the viewer at the baloot table through `cardSeat` and turns a played card, a choice of
 * trump and a pass into actions for `play`.
 */
import { BalootBoard } from '@/games/baloot/baloot-board'
import type { BoardProps } from '@/matches/play/boards/board-props'
import { cardSeat } from '@/matches/play/boards/card-seat'

export default function BalootOnPlay({ scene, play }: BoardProps) {
  return (
    <BalootBoard
      {...cardSeat(scene)}
      onPlayCard={(card) => play({ type: 'playCard', card })}
      onChooseTrump={(gameType, trumpSuit) => play({ type: 'choose', gameType, trumpSuit })}
      onPass={() => play({ type: 'pass' })}
    />
  )
}
