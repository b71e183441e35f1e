import { useQuery } from '@tanstack/react-query'
import { CalendarDays, Check, CircleCheck, Gift, Lock, Sparkles, Trophy } from 'lucide-react'
import { useState } from 'react'
import { ReferenceCard } from '@/competition/rewards/copy-parts'
import { dailyRewardQuery, type DailyRewardStatus, dayState, isNextReward } from '@/competition/rewards/daily-reward'
import { useCopy } from '@/competition/rewards/use-copy'
import { type RewardClaim, useRewardClaim } from '@/competition/rewards/use-reward-claim'
import { sendApiRequest } from '@/core/api/send-api-request'
import { coinText } from '@/core/money/project-currency'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useMoment } from '@/core/helpers/use-moment'
import { playSound } from '@/core/sound/sound-settings'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Page, PageColumns, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'

const HIGHLIGHT = 2000

export default function DailyRewardsPage() {
  const { t, localized } = useI18n()
  const status = useQuery(dailyRewardQuery)
  const [reference, setReference] = useState('')
  const [isJustClaimed, highlight] = useMoment<true>(HIGHLIGHT)
  const { copied, copy } = useCopy<'reference'>({ tellsRefusal: false })
  const claim = useRewardClaim({
    send: () => sendApiRequest('POST', '/api/daily-rewards/claim'),
    refreshes: [dailyRewardQuery.queryKey],
    done: (receipt) => ({
      title: t('dailyRewards.claimed'),
      description: t(receipt.reference ? 'dailyRewards.claimReceiptWithRef' : 'dailyRewards.claimReceiptNoRef', { ...receipt }),
    }),
    failed: localized('Failed to claim', 'تعذر استلام المكافأة'),
    then: (receipt) => {
      playSound('reward')
      highlight(true)
      if (receipt.reference) setReference(receipt.reference)
    },
  })
  const { data, error, refetch } = status
  const failure = error && <QueryErrorState error={error} onRetry={() => void refetch()} compact={data !== undefined} />

  return (
    <Page>
      <PageHeader
        icon={Gift}
        title={t('dailyRewards.title')}
        description={t('dailyRewards.description')}
        actions={
          data === undefined ? (
            error === null && <Skeleton className="h-6 w-44 rounded-full" />
          ) : (
            <>
              <Badge variant="outline">
                <bdi>{data.currentStreak}</bdi> {t('dailyRewards.dayStreak')}
              </Badge>
              <Badge variant="outline">
                <bdi>{coinText(data.totalEarned, 2)}</bdi> {t('dailyRewards.total')}
              </Badge>
            </>
          )
        }
      />
      {reference !== '' && (
        <ReferenceCard
          label={t('dailyRewards.lastReferenceLabel')}
          reference={reference}
          isCopied={copied !== null}
          copyLabel={t('dailyRewards.copyReference')}
          onCopy={() =>
            copy('reference', reference, { title: t('dailyRewards.copiedTitle'), description: t('dailyRewards.referenceCopied') })
          }
        />
      )}
      <PageColumns side={<Rules />}>
        {failure}
        {data !== undefined && (
          <>
            <Schedule status={data} />
            <Card className={cn('transition-shadow', isJustClaimed && 'animate-pulse ring-2 ring-coin')} data-testid="card-claim">
              {data.claimedToday ? <Claimed /> : <Claim status={data} claim={claim} />}
            </Card>
          </>
        )}
        {data === undefined && error === null && (
          <>
            <Skeleton className="h-41 rounded-lg sm:h-43" />
            <Skeleton className="h-53.5 rounded-lg sm:h-55.5" />
          </>
        )}
      </PageColumns>
    </Page>
  )
}

function Rules() {
  const { t } = useI18n()
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('dailyRewards.howItWorks')}</CardTitle>
      </CardHeader>
      <CardContent>
        <ul className="list-disc space-y-1.5 ps-5 text-sm text-muted-foreground">
          {(['tip1', 'tip2', 'tip3', 'tip4', 'tip5'] as const).map((tip) => (
            <li key={tip}>{t(`dailyRewards.${tip}`)}</li>
          ))}
        </ul>
      </CardContent>
    </Card>
  )
}

function Schedule({ status }: { status: DailyRewardStatus }) {
  const { t } = useI18n()
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2">
          <CalendarDays className="size-5 text-muted-foreground" aria-hidden />
          {t('dailyRewards.weeklySchedule')}
        </CardTitle>
      </CardHeader>
      <CardContent className="px-2 sm:px-5">
        <ol className="grid grid-cols-4 gap-1 pt-1 min-[20rem]:grid-cols-7 sm:gap-2">
          {status.schedule.map(({ day, amount }, position) => (
            <DayTile key={position} day={day} amount={amount} position={position} status={status} />
          ))}
        </ol>
      </CardContent>
    </Card>
  )
}

const PRIZE = 6

const tileLook = {
  claimed: 'border-success/30 bg-success/12 text-success',
  available: 'border-coin bg-coin/12 text-coin',
  locked: 'text-muted-foreground',
}

interface DayTileProps {
  day: string
  amount: string
  position: number
  status: DailyRewardStatus
}

function DayTile({ day, amount, position, status }: DayTileProps) {
  const { t } = useI18n()
  const state = dayState(position, status)
  const isPrize = position === PRIZE
  return (
    <li
      className={cn(
        'relative flex min-w-0 flex-col items-center gap-1.5 rounded-md border py-2 text-center text-xs',
        tileLook[state],
        isPrize && 'ring-1 ring-coin/60',
        isPrize && state === 'locked' && 'text-coin',
      )}
      data-state={state}
      data-testid={`tile-day-${position + 1}`}
    >
      <span className="wrap-anywhere text-foreground">{t('dailyRewards.day', { day })}</span>
      <DayIcon isPrize={isPrize} isClaimed={state === 'claimed'} isNext={isNextReward(position, status)} />
      <bdi className="tabular font-medium text-foreground">{amount}</bdi>
      {state === 'claimed' && (
        <span className="absolute -end-1 -top-2 flex size-3.5 items-center justify-center rounded-full bg-success text-success-foreground">
          <Check className="size-2.5" aria-hidden />
        </span>
      )}
    </li>
  )
}

function DayIcon({ isPrize, isClaimed, isNext }: { isPrize: boolean; isClaimed: boolean; isNext: boolean }) {
  if (isPrize) return <Trophy className="size-5" aria-hidden />
  if (isClaimed) return <CircleCheck className="size-5" aria-hidden />
  return isNext ? <Gift className="size-5" aria-hidden /> : <Lock className="size-4 h-5" aria-hidden />
}

const claimLook = 'flex flex-col items-center gap-2 py-2 text-center'

function Claimed() {
  const { t } = useI18n()
  return (
    <CardContent className={claimLook}>
      <CircleCheck className="size-10 text-success" aria-hidden />
      <p className="text-base font-semibold">{t('dailyRewards.todayClaimed')}</p>
      <p className="text-sm text-muted-foreground">{t('dailyRewards.comeBack')}</p>
    </CardContent>
  )
}

interface ClaimProps {
  status: DailyRewardStatus
  claim: RewardClaim
}

function Claim({ status, claim }: ClaimProps) {
  const { t } = useI18n()
  const { run, isBusy } = claim
  return (
    <CardContent className={claimLook}>
      <Gift className="size-10 animate-bounce text-coin motion-reduce:animate-none" aria-hidden />
      <p className="text-base font-semibold">
        {t('dailyRewards.todayRewardProject', { day: status.nextDay, amount: status.nextRewardAmount })}
      </p>
      <p className="text-sm text-muted-foreground">{t('dailyRewards.tapToClaim')}</p>
      <Button size="lg" loading={isBusy} onClick={run} className="mt-2" data-testid="button-claim-daily">
        {t(isBusy ? 'dailyRewards.claiming' : 'dailyRewards.claimReward')}
        <Sparkles aria-hidden />
      </Button>
    </CardContent>
  )
}
