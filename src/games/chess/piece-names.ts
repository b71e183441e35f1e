import type { ChessPiece, PieceColor, PieceType } from '@/games/chess/board-squares'

/** For screen readers; English and Arabic. */
const names: Readonly<Record<PieceColor, Record<PieceType, [english: string, arabic: string]>>> = {
  w: {
    k: ['white king', 'ملك أبيض'],
    q: ['white queen', 'وزير أبيض'],
    r: ['white rook', 'رخ أبيض'],
    b: ['white bishop', 'فيل أبيض'],
    n: ['white knight', 'حصان أبيض'],
    p: ['white pawn', 'بيدق أبيض'],
  },
  b: {
    k: ['black king', 'ملك أسود'],
    q: ['black queen', 'وزير أسود'],
    r: ['black rook', 'رخ أسود'],
    b: ['black bishop', 'فيل أسود'],
    n: ['black knight', 'حصان أسود'],
    p: ['black pawn', 'بيدق أسود'],
  },
}

export function pieceName({ color, type }: ChessPiece): [english: string, arabic: string] {
  return names[color][type]
}

export const PIECE_SYMBOLS: Readonly<Record<PieceColor, Record<PieceType, string>>> = {
  w: { k: '♔', q: '♕', r: '♖', b: '♗', n: '♘', p: '♙' },
  b: { k: '♚', q: '♛', r: '♜', b: '♝', n: '♞', p: '♟' },
}
