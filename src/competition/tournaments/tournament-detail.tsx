import { useQuery } from '@tanstack/react-query'
import { Trophy } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { FigureTile } from '@/competition/figure-tile'
import { TournamentBracket } from '@/competition/tournaments/tournament-bracket'
import {
  isBeforeStart,
  tournamentGame,
  TournamentStartCountdown,
  TournamentStatusBadge,
  useRegistrationLimit,
} from '@/competition/tournaments/tournament-look'
import { TournamentPlayers } from '@/competition/tournaments/tournament-players'
import { type TournamentDetails, tournamentQuery, TOURNAMENTS } from '@/competition/tournaments/tournament-records'
import { useDepositOffer } from '@/competition/use-deposit-offer'
import { apiPath } from '@/core/api/api-path'
import { isNotFound } from '@/core/api/request-failure'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useTerms } from '@/core/actions/use-terms'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { BackButton } from '@/core/parts/back-button'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameArt, hasArt } from '@/games/art/game-art'
import { Button } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'
import { Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { tints } from '@/kit/tints'

export function TournamentDetail({ id }: { id: string }) {
  const { t, localized } = useI18n()
  const { data: tournament, error, refetch } = useQuery(tournamentQuery(id))
  if (tournament) return <FoundTournament tournament={tournament} />
  return (
    <Page>
      <PageHeader back={<BackButton fallbackPath="/tournaments" />} title={t('nav.tournaments')} />
      {tournament === null || isNotFound(error) ? (
        <EmptyState icon={Trophy} title={localized('Tournament not found', 'البطولة غير موجودة')} />
      ) : error !== null ? (
        <QueryErrorState error={error} onRetry={() => void refetch()} />
      ) : (
        ['h-20', 'h-28', 'h-64'].map((height) => <Skeleton key={height} className={`${height} rounded-lg`} />)
      )}
    </Page>
  )
}

function FoundTournament({ tournament }: { tournament: TournamentDetails }) {
  const { t, localized } = useI18n()
  const { name, nameAr, description, descriptionAr, status, startsAt, matches, participants } = tournament
  const [tab, setTab] = useState(matches.length > 0 ? 'bracket' : 'players')
  const game = tournamentGame(tournament.gameType)
  const about = localized(description, descriptionAr) || descriptionAr
  const startsLater = isBeforeStart(status) && startsAt !== ''
  return (
    <Page>
      <PageHeader
        back={<BackButton fallbackPath="/tournaments" />}
        title={<bdi>{localized(name, nameAr)}</bdi>}
        description={
          <>
            <bdi className="block">{about}</bdi>
            {/* Below the title: on phones there is no room beside it. */}
            <span className="mt-1 flex flex-wrap items-center gap-2">
              <TournamentStatusBadge status={status} />
              {startsLater && <TournamentStartCountdown startsAt={startsAt} />}
            </span>
          </>
        }
      />
      {hasArt(tournament.gameType) && <GameArt game={tournament.gameType} className="h-26 rounded-lg" />}
      <dl className="grid grid-cols-2 gap-3 lg:grid-cols-4">
        <FigureTile label={t('gameHistory.game')}>
          <game.icon className={cn('me-1.5 inline size-5 align-text-bottom', tints[game.tint].text)} aria-hidden />
          {localized(game.name, game.nameAr)}
        </FigureTile>
        <FigureTile label={t('catalog.players')}>{`${tournament.participantCount}/${tournament.maxPlayers}`}</FigureTile>
        <FigureTile label={localized('Entry Fee', 'رسوم الدخول')}>{`$${tournament.entryFee}`}</FigureTile>
        <FigureTile label={localized('Prize Pool', 'مجموع الجوائز')}>{`$${tournament.prizePool}`}</FigureTile>
      </dl>
      {isBeforeStart(status) && <Registration tournament={tournament} />}
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList>
          <TabsTrigger value="bracket">{localized('Bracket', 'الشجرة')}</TabsTrigger>
          <TabsTrigger value="players">{t('catalog.players')}</TabsTrigger>
        </TabsList>
        <TabsContent value="bracket">
          {matches.length > 0 ? (
            <TournamentBracket tournament={tournament} />
          ) : (
            <Nothing>
              {localized('Bracket will be generated when tournament starts', 'سيتم إنشاء الشجرة عند بدء البطولة')}
            </Nothing>
          )}
        </TabsContent>
        <TabsContent value="players">
          {participants.length > 0 ? (
            <TournamentPlayers participants={participants} />
          ) : (
            <Nothing>{localized('No participants yet', 'لا يوجد مشاركين بعد')}</Nothing>
          )}
        </TabsContent>
      </Tabs>
    </Page>
  )
}

function Nothing({ children }: { children: ReactNode }) {
  return (
    <Card>
      <CardContent className="py-6 text-center text-sm text-muted-foreground">{children}</CardContent>
    </Card>
  )
}

function Registration({ tournament }: { tournament: TournamentDetails }) {
  const { id, isRegistered, entryFee } = tournament
  const limit = useRegistrationLimit(tournament)
  const { t, localized } = useI18n()
  const fee = Number.parseFloat(entryFee) > 0 ? `$${entryFee}` : null
  const price = useTerms(tournamentQuery(id), (tournament) => tournament?.entryFee, t('common.priceChanged'))
  const place = apiPath`/api/tournaments/${id}/register`
  const depositOffer = useDepositOffer()
  const change = usePaymentAction((joins: boolean) => sendApiRequest(joins ? 'POST' : 'DELETE', place), {
    terms: (joins) => (joins ? [price] : []),
    done: (_answer, joins) =>
      joins
        ? localized('Registered!', 'تم التسجيل!')
        : { title: localized('Withdrawn', 'تم الانسحاب'), description: fee && t('tournaments.feeCameBack', { fee }) },
    failed: (error) => ({ action: depositOffer(error) }),
    refreshes: [TOURNAMENTS],
  })
  return (
    <Card>
      <CardContent className="flex flex-wrap items-center justify-between gap-4">
        <div className="flex min-w-0 flex-col gap-0.5">
          <h2 className="text-base font-semibold">
            {isRegistered ? localized('You are registered', 'أنت مسجل') : localized('Join this tournament', 'انضم لهذه البطولة')}
          </h2>
          <p className="text-sm text-muted-foreground">
            {fee === null ? (
              localized('Free entry', 'دخول مجاني')
            ) : (
              <>
                {localized('Entry fee:', 'رسوم الدخول:')} <Money>{fee}</Money>
              </>
            )}
          </p>
          {isRegistered && fee !== null && <p className="text-sm text-muted-foreground">{t('tournaments.feeComesBack', { fee })}</p>}
          {/* The button stays: this device's clock may be wrong. */}
          {!isRegistered && limit !== null && <p className="text-sm text-warning">{limit}</p>}
        </div>
        <Button
          // Enter pressed twice must not register and withdraw: the new button doesn't have the focus.
          key={String(isRegistered)}
          variant={isRegistered ? 'destructive' : 'default'}
          loading={change.isBusy}
          onClick={() => change.run(!isRegistered)}
          className="max-sm:w-full"
        >
          {isRegistered ? t('challenges.withdraw') : localized('Register', 'تسجيل')}{' '}
          {!isRegistered && fee !== null && <Money>{fee}</Money>}
        </Button>
      </CardContent>
    </Card>
  )
}
