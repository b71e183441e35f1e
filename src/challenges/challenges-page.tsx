import { useQuery } from '@tanstack/react-query'
import { Gift, Plus } from 'lucide-react'
import { useDeferredValue, useState } from 'react'
import { useLocation, useSearch } from 'wouter'
import { availableChallengesQuery, myChallengesQuery, publicChallengesQuery } from '@/challenges/challenge-reads'
import { isInvitationTo } from '@/challenges/challenge-records'
import { useQuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { AvailableChallenges, Invitations, useJoin } from '@/challenges/lists/available-challenges'
import { noFilter } from '@/challenges/lists/challenge-filter'
import { ChallengeList } from '@/challenges/lists/challenge-list'
import { ChallengeSearch } from '@/challenges/lists/challenge-search'
import { LiveChallengeCard } from '@/challenges/lists/live-challenge-card'
import { MyChallengeCard } from '@/challenges/lists/my-challenge-card'
import { RatingSummary } from '@/challenges/lists/rating-summary'
import { usePlayOffer } from '@/challenges/use-play-offer'
import { laterDialog } from '@/core/loading/later-dialog'
import { useAuth } from '@/core/session/auth-provider'
import { useWayToSignIn } from '@/core/session/use-way-to-sign-in'
import { BackButton } from '@/core/parts/back-button'
import { GameCardSkeleton } from '@/core/parts/skeletons'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Page, PageHeader, Section } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

const CreateChallengeDialog = laterDialog(async () => ({
  default: (await import('@/challenges/create/create-challenge-dialog')).CreateChallengeDialog,
}))
const GiftShopDialog = laterDialog(async () => ({
  default: (await import('@/challenges/gift-shop/gift-shop-dialog')).GiftShopDialog,
}))
const ChallengeWithdrawalDialog = laterDialog(async () => ({
  default: (await import('@/challenges/lists/challenge-withdrawal-dialog')).ChallengeWithdrawalDialog,
}))
const ConversionDialogs = laterDialog(async () => ({
  default: (await import('@/challenges/conversion/conversion-dialogs')).ConversionDialogs,
}))

const often = { refetchInterval: 10_000 }

export default function ChallengesPage() {
  const { t } = useI18n()
  const { user } = useAuth()
  const [tab, setTab] = useState('arena')
  const [filter, setFilter] = useState(noFilter)
  const [, navigate] = useLocation()
  const opponentId = new URLSearchParams(useSearch()).get('opponent')
  const [chosen, setOpened] = useState<'create' | 'gifts' | 'withdrawal' | null>(null)
  const opened = opponentId && user ? 'create' : chosen
  const [leftId, setLeftId] = useState('')
  const live = useQuery({ ...publicChallengesQuery, ...often })
  const available = useQuery({ ...availableChallengesQuery, ...often })
  const own = useQuery(myChallengesQuery)
  const playOffer = usePlayOffer()
  const conversion = useQuickConversion({ screen: 'challenges' })
  const join = useJoin(conversion)
  const invitations = available.data?.filter((challenge) => isInvitationTo(challenge, user?.id)) ?? []

  const signIn = useWayToSignIn()
  const create = () => (user === null ? signIn() : setOpened('create'))
  const close = () => {
    setOpened(null)
    // With the opponent still in the address, a reload would open the form again.
    if (opponentId !== null) navigate('/challenges', { replace: true })
  }
  const list = { filter, onFilter: setFilter }
  // As late as the list itself, which is drawn deferred: what is remembered would count as shown, and be held.
  const joining = { join, isOutdated: useDeferredValue(!available.isFetchedAfterMount) }

  return (
    <Page>
      <PageHeader
        back={<BackButton />}
        title={<span data-testid="text-challenges-title">{t('nav.challenges')}</span>}
        description={t('challenges.description')}
        className="max-sm:*:first:basis-40"
        actions={
          <div className="flex gap-2">
            <Button
              variant="secondary"
              aria-label={t('challenges.giftShop')}
              onClick={() => setOpened('gifts')}
              className="max-sm:px-3"
              data-testid="button-gift-shop"
            >
              <Gift aria-hidden /> <span className="max-sm:hidden">{t('challenges.giftShop')}</span>
            </Button>
            <Button
              aria-label={t('challenges.createChallenge')}
              onClick={create}
              className="max-sm:px-3"
              data-testid="button-create-challenge"
            >
              <Plus aria-hidden /> <span className="max-sm:hidden">{t('challenges.createChallenge')}</span>
            </Button>
          </div>
        }
      />
      <RatingSummary />
      <ChallengeSearch filter={filter} onChange={setFilter} />
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList>
          <TabsTrigger value="arena" data-testid="tab-arena">
            {t('challenges.publicArena')}
          </TabsTrigger>
          <TabsTrigger value="available" data-testid="tab-available">
            {t('challenges.available')}
            <CountBadge count={invitations.length} data-testid="badge-invitations" />
            {invitations.length > 0 && (
              <span className="sr-only">{t('multiplayer.pendingInvites')}</span>
            )}
          </TabsTrigger>
          <TabsTrigger value="my" data-testid="tab-my-challenges">
            {t('challenges.myChallenges')}
          </TabsTrigger>
        </TabsList>
        <TabsContent value="arena" className="flex flex-col gap-6">
          <Invitations challenges={invitations} filter={filter} {...joining} />
          <Section title={t('challenges.liveMatches')}>
            <ChallengeList
              {...list}
              read={live}
              skeleton={<GameCardSkeleton count={4} className="grid-fill-104" />}
              empty={{ title: t('challenges.noLiveMatches'), action: playOffer }}
            >
              {(challenges, games) => (
                <div className="grid grid-fill-104 gap-4 sideways:grid-cols-2">
                  <LongList items={challenges}>
                    {(challenge) => <LiveChallengeCard key={challenge.id} challenge={challenge} games={games} />}
                  </LongList>
                </div>
              )}
            </ChallengeList>
          </Section>
        </TabsContent>
        <TabsContent value="available">
          <ChallengeList
            {...list}
            read={available}
            skeleton={<ListSkeleton rows={3} />}
            empty={{ title: t('challenges.noAvailable'), action: { label: t('challenges.createChallenge'), onClick: create } }}
          >
            {(challenges, games) => <AvailableChallenges challenges={challenges} games={games} {...joining} />}
          </ChallengeList>
        </TabsContent>
        <TabsContent value="my">
          <ChallengeList
            {...list}
            read={own}
            skeleton={<ListSkeleton rows={2} />}
            empty={{ title: t('challenges.noChallenges'), action: { label: t('challenges.createFirst'), onClick: create } }}
          >
            {(challenges, games) => (
              <ListCard className="@container">
                <LongList items={challenges}>
                  {(challenge) => (
                    <MyChallengeCard
                      key={challenge.id}
                      challenge={challenge}
                      games={games}
                      onLeave={() => {
                        setLeftId(challenge.id)
                        setOpened('withdrawal')
                      }}
                    />
                  )}
                </LongList>
              </ListCard>
            )}
          </ChallengeList>
        </TabsContent>
      </Tabs>

      <CreateChallengeDialog
        open={opened === 'create'}
        onOpenChange={close}
        conversion={conversion}
        opponentId={opponentId}
        onSignedOut={signIn}
        onCreated={() => {
          close()
          setTab('my')
        }}
      />
      <ChallengeWithdrawalDialog key={leftId} challengeId={leftId} open={opened === 'withdrawal'} onOpenChange={close} />
      <ConversionDialogs conversion={conversion} open={conversion.dialog !== null} onOpenChange={conversion.close} />
      <GiftShopDialog open={opened === 'gifts'} onOpenChange={close} />
    </Page>
  )
}
