import { type QueryKey, queryOptions } from '@tanstack/react-query'
import {
  readChallenge,
  readChallengeOdds,
  readChallengeRating,
  readChallengeSettings,
  readChallengeSupport,
  readZep9SoloConfig,
} from '@/challenges/challenge-records'
import { namesReadsOf } from '@/core/api/changed-reads'
import { isRecord, readList, readText } from '@/core/records/read-values'

const readChallenges = (answer: unknown) => readList(answer, readChallenge)

const MY_CHALLENGES = ['/api/challenges/my']
const AVAILABLE_CHALLENGES = ['/api/challenges/available']
const PUBLIC_CHALLENGES = ['/api/challenges/public']

/** Made stale by create, join and withdraw; the first covers single challenges too. */
export const challengeKeys: readonly QueryKey[] = [['/api/challenges'], MY_CHALLENGES, AVAILABLE_CHALLENGES, PUBLIC_CHALLENGES]

/** The signed-in user's challenges in every status. */
export const myChallengesQuery = queryOptions<unknown, Error, ReturnType<typeof readChallenges>>({
  queryKey: MY_CHALLENGES,
  select: readChallenges,
})

/** Challenges to which the signed-in user is invited. */
export const pendingChallengesQuery = queryOptions<unknown, Error, ReturnType<typeof readChallenges>>({
  queryKey: ['/api/challenges', { status: 'pending' }],
  select: readChallenges,
})

/** Challenges that wait for players. Pages that stay open add a `refetchInterval`. */
export const availableChallengesQuery = queryOptions<unknown, Error, ReturnType<typeof readChallenges>>({
  queryKey: AVAILABLE_CHALLENGES,
  select: readChallenges,
})

/** Public challenges that are being played. */
export const publicChallengesQuery = queryOptions<unknown, Error, ReturnType<typeof readChallenges>>({
  queryKey: PUBLIC_CHALLENGES,
  select: readChallenges,
})

export const challengeKey = (id: string): QueryKey => ['/api/challenges', id]

/** One challenge with its players; null where the answer holds none. */
export const challengeQuery = (id: string) =>
  queryOptions<unknown, Error, ReturnType<typeof readChallenge>>({ queryKey: challengeKey(id), select: readChallenge })

export const supportsKey = (id: string): QueryKey => ['/api/challenges', id, 'supports']

const readSupports = (answer: unknown) => readList(answer, readChallengeSupport)

export const supportsQuery = (id: string) =>
  queryOptions<unknown, Error, ReturnType<typeof readSupports>>({ queryKey: supportsKey(id), select: readSupports })

export const oddsQuery = (id: string) =>
  queryOptions<unknown, Error, ReturnType<typeof readChallengeOdds>>({
    queryKey: ['/api/challenges', id, 'odds'],
    select: readChallengeOdds,
  })

/** Absent while the game isn't known: say `enabled`. */
export const challengeSettingsQuery = (gameType: string | undefined) =>
  queryOptions<unknown, Error, ReturnType<typeof readChallengeSettings>>({
    queryKey: ['/api/challenge-config', gameType],
    enabled: Boolean(gameType),
    select: readChallengeSettings,
  })

export const zep9SoloConfigQuery = queryOptions<unknown, Error, ReturnType<typeof readZep9SoloConfig>>({
  queryKey: ['/api/challenges/zep9-solo-config'],
  select: readZep9SoloConfig,
})

export const ownRatingQuery = queryOptions<unknown, Error, ReturnType<typeof readChallengeRating>>({
  queryKey: ['/api/user/rating'],
  select: readChallengeRating,
})

export const FOLLOWED_CHALLENGERS = ['/api/challenger-follows']

const readFollowedIds = (answer: unknown) =>
  readList(answer, (follow) => (isRecord(follow) ? readText(follow.followedId) : undefined))

/** The ids of the users whom the signed-in user follows. */
export const followedChallengersQuery = queryOptions<unknown, Error, string[]>({
  queryKey: FOLLOWED_CHALLENGERS,
  select: readFollowedIds,
})

/** Whether playing and gifts take the platform's coin only. */
export const playGiftPolicyQuery = queryOptions<unknown, Error, { projectOnly: boolean }>({
  queryKey: ['/api/project-currency/play-gift-policy'],
  select: (policy) => ({ projectOnly: isRecord(policy) && policy.projectOnly === true }),
})

// The odds of a match stand below the first.
namesReadsOf('terms', [
  ['/api/challenges'],
  ['/api/challenge-config'],
  zep9SoloConfigQuery.queryKey,
  playGiftPolicyQuery.queryKey,
])
namesReadsOf('challenges', [PUBLIC_CHALLENGES, AVAILABLE_CHALLENGES, MY_CHALLENGES, pendingChallengesQuery.queryKey, challengeKey])
