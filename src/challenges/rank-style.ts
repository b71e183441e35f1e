import { tints } from '@/kit/tints'

const CHALLENGE_RANK_STYLES: Readonly<Record<string, string>> = {
  bronze: tints.amber.soft,
  silver: tints.gray.soft,
  gold: tints.yellow.soft,
  platinum: tints.cyan.soft,
  diamond: tints.purple.soft,
}

/** The colours of a rank's badge. */
export const rankStyle = (rank: string, otherwise = CHALLENGE_RANK_STYLES.bronze) =>
  Object.hasOwn(CHALLENGE_RANK_STYLES, rank) ? CHALLENGE_RANK_STYLES[rank] : otherwise
