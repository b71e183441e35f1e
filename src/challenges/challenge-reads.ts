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

/** Made stale by create, join and withdraw. The first also covers single challenges, with their odds and supports. */
export const challengeKeys: readonly QueryKey[] = [['/api/challenges'], MY_CHALLENGES, AVAILABLE_CHALLENGES, PUBLIC_CHALLENGES]

/** The signed-in user's challenges in every status. */
export const myChallengesQuery = queryOptions({ queryKey: MY_CHALLENGES, select: readChallenges })

/** Challenges to which the signed-in user is invited. */
export const pendingChallengesQuery = queryOptions({
  queryKey: ['/api/challenges', { status: 'pending' }],
  select: readChallenges,
})

/** Challenges that wait for players. Pages that stay open add a `refetchInterval`. */
export const availableChallengesQuery = queryOptions({ queryKey: AVAILABLE_CHALLENGES, select: readChallenges })

/** Public challenges that are being played. */
export const publicChallengesQuery = queryOptions({ queryKey: PUBLIC_CHALLENGES, select: readChallenges })

export const challengeKey = (id: string): QueryKey => ['/api/challenges', id]

/** One challenge with its players; null where the answer holds none. */
export const challengeQuery = (id: string) => queryOptions({ queryKey: challengeKey(id), select: readChallenge })

export const supportsKey = (id: string): QueryKey => ['/api/challenges', id, 'supports']

const readSupports = (answer: unknown) => readList(answer, readChallengeSupport)

export const supportsQuery = (id: string) => queryOptions({ queryKey: supportsKey(id), select: readSupports })

export const oddsQuery = (id: string) =>
  queryOptions({ queryKey: ['/api/challenges', id, 'odds'], select: readChallengeOdds })

/** Isn't asked for while the game is unknown. A caller's own `enabled` takes the place of that rule. */
export const challengeSettingsQuery = (gameType: string | undefined) =>
  queryOptions({
    queryKey: ['/api/challenge-config', gameType],
    enabled: Boolean(gameType),
    select: readChallengeSettings,
  })

export const zep9SoloConfigQuery = queryOptions({
  queryKey: ['/api/challenges/zep9-solo-config'],
  select: readZep9SoloConfig,
})

export const ownRatingQuery = queryOptions({ queryKey: ['/api/user/rating'], select: readChallengeRating })

export const FOLLOWED_CHALLENGERS = ['/api/challenger-follows']

const readFollowedIds = (answer: unknown) =>
  readList(answer, (follow) => (isRecord(follow) ? readText(follow.followedId) : undefined))

/** The ids of the users whom the signed-in user follows. */
export const followedChallengersQuery = queryOptions({ queryKey: FOLLOWED_CHALLENGERS, select: readFollowedIds })

/** Whether playing and gifts take the platform's coin only. */
export const playGiftPolicyQuery = queryOptions({
  queryKey: ['/api/project-currency/play-gift-policy'],
  select: (policy) => ({ projectOnly: isRecord(policy) && policy.projectOnly === true }),
})

namesReadsOf('terms', [
  ['/api/challenges'],
  ['/api/challenge-config'],
  zep9SoloConfigQuery.queryKey,
  playGiftPolicyQuery.queryKey,
])
namesReadsOf('challenges', [PUBLIC_CHALLENGES, AVAILABLE_CHALLENGES, MY_CHALLENGES, pendingChallengesQuery.queryKey, challengeKey])
