import { useState } from 'react'
import { useMoment } from '@/core/helpers/use-moment'
import type { ChessCells } from '@/matches/chess/chess-position'
import { detectLastMove, type PlayedMove, type ShownMove, type TakenPiece } from '@/matches/chess/last-move'

export const SLIDE_TIME = 340
const FLASH_TIME = 320

const placementOf = (board: ChessCells) => JSON.stringify(board)

/** The last move on the board, with its animations. It is found by comparing positions; `toldMove` led to the newest one. */
export function useBoardMarks(board: ChessCells | null, toldMove: ShownMove | null) {
  const [shown, setShown] = useState(board)
  const [lastMove, setLastMove] = useState<ShownMove | null>(null)
  const [played, setPlayed] = useState<{ move: PlayedMove | null; count: number }>({ move: null, count: 0 })
  const [slide, startSlide] = useMoment<ShownMove>(SLIDE_TIME)
  const [flash, startFlash] = useMoment<TakenPiece>(FLASH_TIME)

  const mark = ({ from, to }: ShownMove, taken: TakenPiece | null) => {
    setLastMove({ from, to })
    if (taken) startFlash(taken)
  }

  if (board !== null && (shown === null || placementOf(shown) !== placementOf(board))) {
    setShown(board)
    const found = shown && detectLastMove(shown, board)
    const isLast = !toldMove || (found?.from === toldMove.from && found.to === toldMove.to)
    // After a lost connection several moves come at once, and any of them may be found; of a promotion, none is.
    const move = shown && !isLast ? { ...toldMove, taken: null } : found
    setPlayed({ move, count: played.count + 1 })
    if (move) {
      startSlide(move)
      // The player's own move was marked when it was sent.
      if (move.from !== lastMove?.from || move.to !== lastMove.to) mark(move, move.taken)
    }
  } else if (lastMove === null && toldMove !== null) {
    setPlayed({ move: { ...toldMove, taken: null }, count: played.count + 1 })
    mark(toldMove, null)
  }
  return { lastMove, played, slide, flash, mark }
}
