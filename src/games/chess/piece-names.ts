/*
 * Looks up, by colour and then type, the translation key of a piece's name and its Unicode symbol.
 */
import type { TranslationKey } from '@/core/translation/english'
import type { PieceColor, PieceType } from '@/games/chess/board-squares'

/**
 * `satisfies` demands an entry for each piece, while `as const` keeps the exact keys as types
 * instead of widening them to any translation key.
 */
export const PIECE_NAMES = {
  w: {
    k: 'chess.whiteKing',
    q: 'chess.whiteQueen',
    r: 'chess.whiteRook',
    b: 'chess.whiteBishop',
    n: 'chess.whiteKnight',
    p: 'chess.whitePawn',
  },
  b: {
    k: 'chess.blackKing',
    q: 'chess.blackQueen',
    r: 'chess.blackRook',
    b: 'chess.blackBishop',
    n: 'chess.blackKnight',
    p: 'chess.blackPawn',
  },
} as const satisfies Record<PieceColor, Record<PieceType, TranslationKey>>

export const PIECE_SYMBOLS: Readonly<Record<PieceColor, Record<PieceType, string>>> = {
  w: { k: '♔', q: '♕', r: '♖', b: '♗', n: '♘', p: '♙' },
  b: { k: '♚', q: '♛', r: '♜', b: '♝', n: '♞', p: '♟' },
}
