/*
 * Plays the sounds of a chess game as its view and result change. One effect compares the move
 * history with the number of moves already heard; another answers the winner.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { chessMoveSound } from '@/games/chess/chess-move-sound'
import { chessSounds } from '@/games/chess/chess-sounds'
import type { ChessView } from '@/games/chess/chess-view'
import type { GameResult } from '@/games/match/match-records'
import { useGameStartSound } from '@/games/match/use-game-start-sound'

/** The sounds of a whole game: its start, each new move and the result. */
export function useChessSounds(view: ChessView | null, result: GameResult | null, userId: string): void {
  // A ref, since counting a move as heard must not cause a render.
  const movesHeard = useRef(0)
  const moves = view?.moveHistory.length
  useGameStartSound(moves === 0 && result === null, chessSounds)

  const soundMove = useEffectEvent(() => {
    if (view === null) return
    // Needs the old count, so it comes before the update.
    const sound = chessMoveSound(view, movesHeard.current)
    movesHeard.current = view.moveHistory.length
    if (sound !== null) chessSounds[sound]()
  })
  // The check flags are listed too, as they may change while the number of moves doesn't.
  useEffect(() => soundMove(), [moves, view?.isCheck, view?.isCheckmate])

  // Undefined means no result yet, null a draw. Depending on the winner alone keeps a new result
  // object from repeating the sound.
  const winner = result?.winner
  useEffect(() => {
    if (winner === undefined) return
    if (winner === null) chessSounds.draw()
    else if (winner === userId) chessSounds.checkmate()
    else chessSounds.defeat()
  }, [winner, userId])
}
