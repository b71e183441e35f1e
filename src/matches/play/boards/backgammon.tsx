/*
 * Turns a match's raw room view into props for the backgammon board, and the board's events into
 * action objects for `play`. Points travel as strings: a move from 12 to 8 is sent as '12' and
 * '8'.
 */
import { BackgammonBoard } from '@/games/backgammon/backgammon-board'
import { readBackgammonView } from '@/games/backgammon/backgammon-view'
import type { BoardProps } from '@/matches/play/boards/board-props'

export default function BackgammonOnPlay({ scene, play }: BoardProps) {
  const view = readBackgammonView(scene.room.view)
  // A view that can't be read draws nothing, as there is no position to show.
  if (view === null) return null
  // Spectators get a disabled board, and so do players while no play is running. The turn limit is
  // left to the board during play and is 0 otherwise.
  const { isSpectator, isPlaying } = scene
  return (
    <BackgammonBoard
      board={view.board}
      bar={view.bar}
      borneOff={view.borneOff}
      dice={view.dice}
      diceUsed={view.diceUsed}
      currentTurn={view.currentTurn}
      playerColor={view.myColor ?? 'spectator'}
      validMoves={view.validMoves}
      mustRoll={view.mustRoll}
      doublingCube={view.doublingCube}
      cubeOwner={view.cubeOwner}
      cubeOffered={view.cubeOffered}
      cubeOfferedBy={view.cubeOfferedBy}
      disabled={isSpectator || !isPlaying}
      turnTimeLimit={isPlaying ? undefined : 0}
      onMove={(from, to) => play({ type: 'move', from: String(from), to: String(to) })}
      onRoll={() => play({ type: 'roll' })}
      onDouble={() => play({ type: 'double' })}
      onAcceptDouble={() => play({ type: 'accept_double' })}
      onDeclineDouble={() => play({ type: 'decline_double' })}
    />
  )
}
