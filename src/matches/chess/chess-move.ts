/** A move as the room takes it. */
export interface ChallengeChessMove {
  from: string
  to: string
  /** The moving piece's letter, upper case for both sides. */
  piece: string
  /** The letter that stood on the target: its case tells whose it was. */
  captured?: string
  promotion?: string
}
