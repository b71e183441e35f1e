/*
 * Sets the board between its two player rows, the opponent's above and the near side's below,
 * followed by the status in words. What is shown comes from the view, and a chosen move goes out
 * through match.makeMove. The only state kept here is the last refusal, which the board reports
 * and ChessStatus passes on.
 */
import { useState } from 'react'
import { personName } from '@/core/records/person-name'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import type { PieceColor } from '@/games/chess/board-squares'
import type { BoardTheme } from '@/games/chess/board-themes'
import { ChessGameBoard } from '@/games/chess/chess-board'
import { ChessPlayerRow } from '@/games/chess/chess-player-row'
import { ChessStatus } from '@/games/chess/chess-status'
import type { ChessView } from '@/games/chess/chess-view'
import { parseFenPlacement } from '@/games/chess/fen-placement'
import type { MatchClient } from '@/games/match/match-records'
import { nearerPlayerName } from '@/games/match/player-names'
import type { Refusal } from '@/games/match/table-status'

interface ChessTableProps {
  match: MatchClient
  view: ChessView
  /** The side that the user plays, or watches from. */
  side: PieceColor
  /** Null once the game is over. */
  sideToMove: PieceColor | null
  theme: BoardTheme
}

/** The board between its two players. */
export function ChessTable({ match, view, side, sideToMove, theme }: ChessTableProps) {
  const { t } = useI18n()
  const { user } = useAuth()
  const { opponent, isSpectator, canPlayActions } = match
  // Each refusal is a new object, so refusing the same square twice still changes the state; a
  // null square clears it.
  const [refused, setRefused] = useState<Refusal | null>(null)
  // The side alone isn't enough, since a spectator is given White's. Once the game is over
  // sideToMove is null and matches neither side.
  const isMyTurn = sideToMove === side && canPlayActions
  const colourNames = { w: t('chess.white'), b: t('chess.black') }
  // A spectator isn't playing, so the lower row names the player who sits there instead of the
  // user.
  const userName = isSpectator ? nearerPlayerName(match.gameState?.playerNames, opponent?.id) : personName(user)

  // An empty name falls back to the name of the colour as well, which ?? would not do.
  const rowOf = (color: PieceColor, name?: string) => (
    <ChessPlayerRow
      color={color}
      name={name || colourNames[color]}
      captured={view.captured}
      isOnMove={sideToMove === color}
    />
  )
  return (
    <>
      {rowOf(side === 'w' ? 'b' : 'w', opponent?.username)}
      <ChessGameBoard
        position={parseFenPlacement(view.fen)}
        currentTurn={view.currentTurn}
        playerColor={side}
        validMoves={view.validMoves}
        lastMove={view.lastMove}
        isCheck={view.isCheck}
        onMove={(from, to, promotion) => match.makeMove({ from, to, promotion })}
        onRefuse={(square) => setRefused(square === null ? null : { text: `${square}: ${t('backgammon.invalidTo')}` })}
        disabled={!isMyTurn}
        isMovePending={match.isMovePending}
        theme={theme}
      />
      {rowOf(side, userName)}
      <ChessStatus view={view} side={side} isMyTurn={isMyTurn} refusal={refused} />
    </>
  )
}
