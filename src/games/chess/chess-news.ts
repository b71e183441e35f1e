import type { I18n } from '@/core/translation/i18n-provider'
import type { ChessPiece, SquarePair } from '@/games/chess/board-squares'
import { PIECE_NAMES } from '@/games/chess/piece-names'

/** A move in words; the piece is the one that stands on its target now. */
export function moveInWords(
  { from, to }: SquarePair,
  piece: ChessPiece | undefined,
  taken: ChessPiece | undefined,
  { t }: Pick<I18n, 't'>,
): string | undefined {
  if (piece === undefined) return undefined
  const moved = { piece: t(PIECE_NAMES[piece.color][piece.type]), from, to }
  return taken === undefined ? t('game.moved', moved) : t('game.took', { ...moved, taken: t(PIECE_NAMES[taken.color][taken.type]) })
}
