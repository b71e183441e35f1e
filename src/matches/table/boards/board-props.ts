import type { PlayScene } from '@/matches/table/play-scene'
import type { ChallengeMatch } from '@/matches/play/use-challenge-match'

/** Every board is mounted with these, whatever it needs of them. */
export interface BoardProps {
  scene: PlayScene
  /** Sends a move; does nothing for whoever can't act. */
  play: ChallengeMatch['makeMove']
}
