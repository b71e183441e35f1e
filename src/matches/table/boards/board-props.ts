import type { PlayScene } from '@/matches/table/play-scene'

/** Every board is mounted with these, whatever it needs of them. */
export interface BoardProps {
  scene: PlayScene
  /** Sends a move and answers whether it went out; does nothing for whoever can't act. */
  play: (move: object) => boolean
}
