import { readBackgammonView } from '@/games/backgammon/backgammon-view'
import { BackgammonViewBoard } from '@/games/backgammon/backgammon-view-board'
import type { BoardProps } from '@/matches/table/boards/board-props'

export default function BackgammonOnPlay({ scene, play }: BoardProps) {
  const view = readBackgammonView(scene.room.view)
  return view && <BackgammonViewBoard view={view} isRunning={scene.isPlaying} isSpectator={scene.isSpectator} onPlay={play} />
}
