/*
 * Seats the viewer at the tarneeb table through `cardSeat` and turns its events into actions for
 * `play`. A pass has no action type of its own: it is a bid of null.
 */
import { TarneebBoard } from '@/games/tarneeb/tarneeb-board'
import type { BoardProps } from '@/matches/play/boards/board-props'
import { cardSeat } from '@/matches/play/boards/card-seat'

export default function TarneebOnPlay({ scene, play }: BoardProps) {
  return (
    <TarneebBoard
      {...cardSeat(scene)}
      onPlayCard={(card) => play({ type: 'playCard', card })}
      onBid={(bid) => play({ type: 'bid', bid })}
      onPass={() => play({ type: 'bid', bid: null })}
      onSetTrump={(suit) => play({ type: 'setTrump', suit })}
    />
  )
}
