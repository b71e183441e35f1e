import { useQuery, type UseQueryResult } from '@tanstack/react-query'
import { CalendarCheck, ChevronRight, type LucideIcon, Mail, Swords } from 'lucide-react'
import type { ReactNode } from 'react'
import { useLocation } from 'wouter'
import { myChallengesQuery, pendingChallengesQuery } from '@/challenges/challenge-reads'
import { type Challenge, challengeSeats, isChallengeParticipant } from '@/challenges/challenge-records'
import { unreadMatchNews } from '@/competition/home/match-news'
import { useGameLook } from '@/games/match/use-game-look'
import { freeMatchesQuery } from '@/competition/matchmaking/matchmaking-records'
import { dailyRewardQuery } from '@/competition/rewards/daily-reward'
import { useAfterPage } from '@/core/loading/after-page'
import { markRead } from '@/core/notifications/refresh-notifications'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useAppSettings } from '@/core/shell/app-settings'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { buttonVariants } from '@/kit/button'
import { IconTile } from '@/kit/icon-tile'
import { ListCard, ListSkeleton } from '@/kit/list'
import { ListRow, Section } from '@/kit/page'
import { Sentence } from '@/kit/sentence'

const afterReturn = { refetchOnWindowFocus: true }
const matchPath = (id: string) => `/challenge/${id}/play`

/** What waits for the player: running matches, invitations, today's reward. */
export function NextSteps() {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const { isSectionEnabled } = useAppSettings()
  const own = useQuery({ ...myChallengesQuery, ...afterReturn })
  const invitations = useQuery({ ...pendingChallengesQuery, ...afterReturn })
  const free = useQuery({ ...freeMatchesQuery(), ...afterReturn })
  const news = useQuery({ queryKey: ['/api/notifications'], select: unreadMatchNews, ...afterReturn })
  const reward = useQuery({ ...dailyRewardQuery, enabled: isSectionEnabled('daily-rewards') })
  const reads: UseQueryResult[] = [own, invitations, reward]
  const isLate = useAfterPage('quiet')
  const failed = reads.filter(({ isLoadingError }) => isLoadingError)

  const running = (own.data ?? []).filter((match) => match.status === 'active' && isChallengeParticipant(match, user?.id))
  const invitationCount = invitations.data?.length ?? 0
  const freeInvitations = free.data?.pendingInvites ?? []
  const hasReward = reward.data?.claimedToday === false
  const ended = (news.data ?? []).filter(({ link }) => !running.some(({ id }) => link === matchPath(id)))
  const isEmpty = running.length + ended.length + invitationCount + freeInvitations.length === 0 && !hasReward && failed.length === 0
  const isWaiting = reads.some(({ isLoading }) => isLoading)
  // All rows appear together, so that none moves; but a running match doesn't wait long for a slow answer.
  const isReading = isEmpty ? isWaiting || free.isLoading || news.isLoading : isWaiting && !isLate
  if (isEmpty && !isReading) return null

  return (
    <Section title={t('dashboard.upNext')} data-testid="section-next-steps">
      {isReading ? (
        <ListSkeleton rows={1} />
      ) : (
        <ListCard>
          {running.map((match) => (
            <RunningMatch key={match.id} match={match} />
          ))}
          {ended.map((notification) => (
            <Step
              key={notification.id}
              path={notification.link}
              onOpen={() => markRead(notification)}
              media={<StepIcon icon={Swords} colour="bg-muted text-muted-foreground" />}
              title={<Sentence>{localized(notification.title, notification.titleAr)}</Sentence>}
              description={<Sentence>{localized(notification.message, notification.messageAr)}</Sentence>}
              testId={`card-match-news-${notification.id}`}
            />
          ))}
          {freeInvitations.map(({ id, friend, game, gameAr }) => (
            <Step
              key={id}
              path="/multiplayer"
              media={<StepIcon icon={Mail} colour="bg-info/12 text-info" />}
              title={game ? t('multiplayer.invitesYouTo', { name: friend, game: localized(game, gameAr) }) : t('multiplayer.gameInvite')}
              description={t('dashboard.tapToViewAccept')}
              testId={`card-free-invitation-${id}`}
            />
          ))}
          {invitationCount > 0 && (
            <Step
              path="/challenges"
              media={<StepIcon icon={Swords} colour="bg-info/12 text-info" />}
              title={`${invitationCount} ${t('dashboard.activeChallenges')}`}
              description={t('dashboard.tapToViewAccept')}
              testId="card-pending-challenges"
            />
          )}
          {hasReward && (
            <Step
              path="/daily-rewards"
              media={<StepIcon icon={CalendarCheck} colour="bg-coin/12 text-coin" />}
              title={t('nav.dailyRewards')}
              description={t('dailyRewards.tapToClaim')}
              testId="card-daily-reward"
            />
          )}
          {failed.length > 0 && (
            <QueryErrorState
              compact
              error={failed[0]?.error}
              onRetry={() => failed.forEach(({ refetch }) => void refetch())}
              className="px-4 py-3"
            />
          )}
        </ListCard>
      )}
    </Section>
  )
}

function RunningMatch({ match }: { match: Challenge }) {
  const { t } = useI18n()
  const { user } = useAuth()
  const { name, icon, color } = useGameLook()(match.gameType)
  const seats = challengeSeats(match)
  // The player in the next seat: in a game of four the partner sits across.
  const opponent = seats[(seats.findIndex(({ id }) => id === user?.id) + 1) % seats.length]?.name
  return (
    <Step
      path={matchPath(match.id)}
      media={<GameTile game={match.gameType} icon={icon} color={color} />}
      title={name}
      description={
        <>
          {t('chess.vs')} <bdi className="wrap-anywhere">{opponent}</bdi>
        </>
      }
      end={<span className={buttonVariants({ size: 'sm' })}>{t('play.playNow')}</span>}
      testId={`card-running-match-${match.id}`}
    />
  )
}

const StepIcon = ({ icon: Icon, colour }: { icon: LucideIcon; colour: string }) => (
  <IconTile className={colour}>
    <Icon className="size-5" />
  </IconTile>
)

interface StepProps {
  path: string
  media: ReactNode
  onOpen?: () => void
  title: ReactNode
  description: ReactNode
  end?: ReactNode
  testId: string
}

function Step({ path, onOpen, media, title, description, end, testId }: StepProps) {
  const [, navigate] = useLocation()
  return (
    <ListRow
      media={media}
      title={title}
      description={description}
      end={end ?? <ChevronRight className="size-5 text-muted-foreground rtl:-scale-x-100" aria-hidden />}
      onClick={() => {
        onOpen?.()
        navigate(path)
      }}
      data-testid={testId}
    />
  )
}
