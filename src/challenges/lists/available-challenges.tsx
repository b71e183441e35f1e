import { useQuery } from '@tanstack/react-query'
import { useLocation } from 'wouter'
import { joinChallenge } from '@/challenges/challenge-changes'
import { type ChallengeGame, challengeGamesQuery } from '@/challenges/challenge-games'
import { type Challenge, isInvitationTo } from '@/challenges/challenge-records'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { AvailableChallengeCard } from '@/challenges/lists/available-challenge-card'
import { type ChallengeFilter, filterChallengeList } from '@/challenges/lists/challenge-filter'
import { useSignInOffer } from '@/challenges/use-sign-in-offer'
import { useStakeRefusal } from '@/challenges/use-stake-refusal'
import { useApiAction } from '@/core/actions/use-api-action'
import type { Terms } from '@/core/actions/use-terms'
import { playSound } from '@/core/sound/sound-settings'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { ListCard } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Section } from '@/kit/page'
import { useHeldRows } from '@/kit/use-held-rows'

interface JoinPress {
  challenge: Challenge
  /** The price and prize that its card showed. */
  terms: readonly Terms[]
}

/** Joins one challenge at a time. The page holds it: a joined challenge's card may leave the list before the answer comes. */
export function useJoin(conversion: QuickConversion) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const signInOffer = useSignInOffer()
  const refusal = useStakeRefusal<JoinPress>(conversion, ({ challenge }) => challenge.betAmount)
  return useApiAction(({ challenge }: JoinPress) => joinChallenge(challenge.id), {
    terms: ({ terms }) => terms,
    ...refusal,
    done: () => {
      playSound('challenge')
      return { title: t('common.success'), description: t('challenges.joined') }
    },
    failed: (error) => {
      const action = signInOffer(error)
      return action ? { action } : refusal.failed(error)
    },
    then: (joined) => joined && navigate(`/challenge/${joined.id}/play`),
  })
}

interface AvailableChallengesProps {
  challenges: readonly Challenge[]
  games: readonly ChallengeGame[]
  join: ReturnType<typeof useJoin>
  /** The page still shows what it remembers from the last visit. */
  isOutdated: boolean
}

export function AvailableChallenges({ challenges: listed, games, join, isOutdated }: AvailableChallengesProps) {
  const { t } = useI18n()
  const { user } = useAuth()
  // Invitations stand first: the tab shows their number.
  const isOpenToAll = (challenge: Challenge) => Number(!isInvitationTo(challenge, user?.id))
  const challenges = listed.toSorted((one, other) => isOpenToAll(one) - isOpenToAll(other))
  const { rows, list, left } = useHeldRows(challenges, ({ id }) => id, isOutdated, 'fromStart')
  const joinedId = join.pendingInput?.challenge.id
  return (
    <ListCard ref={list} className="@container">
      <LongList items={rows}>
        {(challenge, place) => (
          <div key={challenge.id} {...(challenge.id !== joinedId && left(challenge, t('permissions.gate.status.unavailable')))}>
            <AvailableChallengeCard
              challenge={challenge}
              place={place}
              games={games}
              onJoin={(terms) => join.run({ challenge, terms })}
              isJoining={challenge.id === joinedId}
              isBlocked={join.isBusy}
            />
          </div>
        )}
      </LongList>
    </ListCard>
  )
}

interface InvitationsProps extends Omit<AvailableChallengesProps, 'games'> {
  filter: ChallengeFilter
}

/** Stands first on the page: the notification of an invitation leads there. */
export function Invitations({ challenges, filter, ...joining }: InvitationsProps) {
  const { t } = useI18n()
  const { data: games = [] } = useQuery(challengeGamesQuery)
  const shown = filterChallengeList(challenges, filter, games)
  if (shown.length === 0) return null
  return (
    <Section title={t('multiplayer.pendingInvites')}>
      <AvailableChallenges challenges={shown} games={games} {...joining} />
    </Section>
  )
}
