import { type Challenge, formatChallengeAmount, isChallengeParticipant } from '@/challenges/challenge-records'
import { challengeResult, type ChallengeResult } from '@/challenges/challenge-result'
import { matchGameKey, matchGamePath, type MultiplayerMatch } from '@/competition/matchmaking/matchmaking-records'
import { apiPath } from '@/core/api/api-path'

export type MatchStanding = 'running' | 'over' | ChallengeResult

/** A match of the user's own, as the header shows it on other pages. */
export interface LeftMatch {
  path: string
  game: string
  /** Without ".00", as a phone has little room for it. Null for a free match. */
  stake: string | null
  standing: MatchStanding
}

const shortly = (amount: string) => amount.replace(/\.00(?!\d)/, '')

export function ownMatches(challenges: readonly Challenge[], free: readonly MultiplayerMatch[], userId: string): LeftMatch[] {
  const begun = challenges.filter((challenge) => challenge.status !== 'waiting' && isChallengeParticipant(challenge, userId))
  return [
    ...begun.map((challenge) => ({
      path: apiPath`/challenge/${challenge.id}/play`,
      game: challenge.gameType,
      stake: challenge.betAmount > 0 ? shortly(formatChallengeAmount(challenge.betAmount, challenge.currencyType)) : null,
      standing: challenge.status === 'active' ? ('running' as const) : challengeResult(challenge, userId),
    })),
    ...free.flatMap((match) => {
      const path = matchGamePath(match, [])
      return path ? [{ path, game: matchGameKey(match, []), stake: null, standing: 'running' as const }] : []
    }),
  ]
}

/** The matches that run elsewhere than on the page at that path. */
export const runningElsewhere = (matches: readonly LeftMatch[], path: string) =>
  matches.filter((match) => match.standing === 'running' && match.path !== path)

interface Place {
  path: string
  /** The table at which the user was last. */
  lastTable: string | null
  /** Whether all matches are known. */
  isListed: boolean
}

/** Which match to show: the running one that was left last, else the end of the one shown before, else any that runs. */
export function leftMatch(
  shown: LeftMatch | null,
  matches: readonly LeftMatch[],
  { path, lastTable, isListed }: Place,
): LeftMatch | null {
  const running = runningElsewhere(matches, path)
  const last = running.find((match) => match.path === lastTable)
  if (last) return last
  if (shown === null || shown.path === path) return running[0] ?? null
  // Free matches are listed only while they run.
  return matches.find((match) => match.path === shown.path) ?? (isListed ? { ...shown, standing: 'over' } : shown)
}
