import { Chess, type Color, type Move, type PieceSymbol } from 'chess.js'

const VALUES: Record<PieceSymbol, number> = { p: 1, n: 3, b: 3, r: 5, q: 9, k: 0 }
const MATE = 1000
const DRAW = -5
const REPEATED = -2

/** What the opponent could win at once, taking turns on one square. */
function loss(board: Chess, side: Color): number {
  const opponent = side === 'w' ? 'b' : 'w'
  const losses = board.board().flat().map((piece) => {
    if (piece === null || piece.color !== side || piece.type === 'k') return 0
    const attackers = board.attackers(piece.square, opponent).map((square) => VALUES[board.get(square)?.type ?? 'p'])
    if (attackers.length === 0) return 0
    const isGuarded = board.attackers(piece.square, side).length > 0
    return Math.max(0, VALUES[piece.type] - (isGuarded ? Math.min(...attackers) : 0))
  })
  return Math.max(...losses)
}

/** Pieces towards the middle, the king castled, the pawns forward. */
function placement({ piece, to, flags }: Move): number {
  if (/[kq]/.test(flags)) return 0.6
  const fromMiddle = Math.abs(to.charCodeAt(0) - 'd'.charCodeAt(0) - 0.5) + Math.abs(Number(to[1]) - 4.5)
  return piece === 'k' || piece === 'q' ? -0.2 : 0.4 - fromMiddle / 10
}

function worth(board: Chess, move: Move): number {
  board.move(move)
  const gain = (move.captured ? VALUES[move.captured] : 0) + (move.promotion ? VALUES[move.promotion] - 1 : 0)
  const ending = board.isCheckmate() ? MATE : board.isDraw() ? DRAW : 0
  const worthOfMove = gain + ending - loss(board, move.color) + placement(move)
  board.undo()
  return worthOfMove
}

/** Looks one move ahead: takes what is free, leaves nothing hanging, mates when it can, and tries something new. */
export function suggestChessMove(fen: string, positions: readonly string[]): { from: string; to: string; promotion?: string } {
  const board = new Chess(fen)
  const timesSeen = ({ after }: Move) => positions.filter((position) => after.startsWith(position)).length
  const moves = board
    .moves({ verbose: true })
    .map((move) => ({ move, worth: worth(board, move) + REPEATED * timesSeen(move) }))
  const best = moves.reduce((one, other) => (other.worth > one.worth ? other : one)).move
  return { from: best.from, to: best.to, promotion: best.promotion }
}
