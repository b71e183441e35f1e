import { type Challenge, formatChallengeAmount, isChallengeParticipant } from '@/challenges/challenge-records'
import { challengeResult, type ChallengeResult } from '@/challenges/challenge-result'
import { matchGamePath, type MultiplayerMatch } from '@/competition/matchmaking/matchmaking-records'
import { apiPath } from '@/core/api/api-path'

export type MatchStanding = 'running' | 'over' | ChallengeResult

/** A match of the user's own, as it is told on other pages. */
export interface LeftMatch {
  path: string
  game: string
  /** As short as it can be told: a phone has little room for it. Null for a free match. */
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
      const game = path?.split('/')[2]
      return path && game ? [{ path, game, stake: null, standing: 'running' as const }] : []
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

/** What to tell: the running match that was left last, the end of the one told before, or any other that runs. */
export function leftMatch(
  told: LeftMatch | null,
  matches: readonly LeftMatch[],
  { path, lastTable, isListed }: Place,
): LeftMatch | null {
  const running = runningElsewhere(matches, path)
  const last = running.find((match) => match.path === lastTable)
  if (last) return last
  if (told === null || told.path === path) return running[0] ?? null
  // Free matches are listed only while they run.
  return matches.find((match) => match.path === told.path) ?? (isListed ? { ...told, standing: 'over' } : told)
}
