import { BackgammonBoard } from '@/games/backgammon/backgammon-board'
import type { BackgammonView } from '@/games/backgammon/backgammon-view'

export type BackgammonMove =
  | { type: 'roll' | 'double' | 'accept_double' | 'decline_double' }
  /** Points as decimal text. */
  | { type: 'move'; from: string; to: string }

interface BackgammonViewBoardProps {
  view: BackgammonView
  isRunning: boolean
  isSpectator: boolean
  /** Seconds left of the turn where a clock beside the players counts them, 0 while none runs; without it the board counts. */
  timeLeft?: number
  /** What the match was entered with, as text. */
  stake?: string
  /** What was played for somebody who was away, in notation. */
  playedMeanwhile?: readonly string[]
  onPlay: (move: BackgammonMove) => void
}

/** The board as the server's view of a match has it. */
export function BackgammonViewBoard({ view, isRunning, isSpectator, timeLeft, stake, playedMeanwhile, onPlay }: BackgammonViewBoardProps) {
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
      stake={stake}
      playedMeanwhile={playedMeanwhile}
      disabled={!isRunning || view.myColor === null || isSpectator}
      turnTimeLimit={isRunning ? timeLeft : 0}
      showsTime={timeLeft === undefined}
      onMove={(from, to) => onPlay({ type: 'move', from: String(from), to: String(to) })}
      onRoll={() => onPlay({ type: 'roll' })}
      onDouble={() => onPlay({ type: 'double' })}
      onAcceptDouble={() => onPlay({ type: 'accept_double' })}
      onDeclineDouble={() => onPlay({ type: 'decline_double' })}
    />
  )
}
