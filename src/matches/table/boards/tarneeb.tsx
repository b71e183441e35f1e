import { TarneebBoard } from '@/games/tarneeb/tarneeb-board'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { useCardSeat } from '@/matches/table/boards/use-card-seat'

export default function TarneebOnPlay({ scene, play }: BoardProps) {
  const seat = useCardSeat(scene)
  return (
    <TarneebBoard
      {...seat}
      onPlayCard={(card) => play({ type: 'playCard', card })}
      onBid={(bid) => play({ type: 'bid', bid })}
      onPass={() => play({ type: 'bid', bid: null })}
      onSetTrump={(suit) => play({ type: 'setTrump', suit })}
    />
  )
}
