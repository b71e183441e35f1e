/*
 * Puts the state of the game into words for TableStatus: the last move, a check or ending, and
 * whether it is the user's turn. The number of moves played is passed along as the event.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import type { PieceColor } from '@/games/chess/board-squares'
import { useChessClocks } from '@/games/chess/chess-clocks'
import { moveInWords } from '@/games/chess/chess-news'
import type { ChessView } from '@/games/chess/chess-view'
import { parseFenPlacement, pieceByLetter } from '@/games/chess/fen-placement'
import { type Refusal, TableStatus } from '@/games/match/table-status'

interface ChessStatusProps {
  view: ChessView
  /** The listener's. */
  side: PieceColor
  isMyTurn: boolean
  refusal: Refusal | null
}

function useLastMove({ fen, lastMove, moveHistory, captured }: ChessView): string | undefined {
  const i18n = useI18n()
  // The fen already includes the move, so the piece is found on the target square; after e8=Q that
  // is the queen.
  const piece = lastMove === null ? undefined : parseFenPlacement(fen)[lastMove.to]
  if (lastMove === null || piece === undefined) return undefined
  // An x in the newest notation means a capture, and the last letter in the mover's list names the
  // piece. This relies on captured keeping the order of taking.
  const letter = moveHistory.at(-1)?.notation.includes('x') ? captured[piece.color].at(-1) : undefined
  const taken = pieceByLetter(letter ?? '')
  return moveInWords(lastMove, piece, taken && { ...taken, color: piece.color === 'w' ? 'b' : 'w' }, i18n)
}

/** What was played, for those who listen. */
export function ChessStatus({ view, side, isMyTurn, refusal }: ChessStatusProps) {
  const { t } = useI18n()
  const lastMove = useLastMove(view)
  const seconds = useChessClocks()[side]
  // Checkmate is asked first because a mated king is in check too.
  const ending = view.isCheckmate ? 'chess.checkmate' : view.isStalemate ? 'chess.stalemate' : view.isCheck ? 'chess.check' : null
  return (
    <TableStatus
      event={view.moveHistory.length}
      news={[lastMove, ending && t(ending), isMyTurn && t('chess.yourTurn')]}
      refusal={refusal}
      secondsLeft={isMyTurn ? seconds : null}
    />
  )
}
