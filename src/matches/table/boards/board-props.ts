import type { PlayScene } from '@/matches/table/play-scene'

export interface BoardProps {
  scene: PlayScene
  /** Sends a move and returns whether it went out; never for spectators. */
  play: (move: object) => boolean
}
