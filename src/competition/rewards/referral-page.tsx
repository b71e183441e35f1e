import { useQuery } from '@tanstack/react-query'
import { Check, Share2, UserPlus } from 'lucide-react'
import { CopyField } from '@/competition/rewards/copy-parts'
import { type Milestone, milestonesFor, nextGoal, referralQuery, type ReferralSummary } from '@/competition/rewards/referral'
import { friendReferral } from '@/competition/rewards/referral-code'
import { ReferralsOff } from '@/competition/rewards/referrals-off'
import { useCopy } from '@/competition/rewards/use-copy'
import { shareText } from '@/core/links/copy-text'
import { coinText } from '@/core/money/project-currency'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { dateIn, localeOf } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { IconTile } from '@/kit/icon-tile'
import { ListCard } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Money } from '@/kit/money'
import { ListRow, Page, PageColumns, PageHeader, Section } from '@/kit/page'
import { LoadingPanel } from '@/kit/states'

const coins = (amount: number) => `${coinText(amount, 2)} QDC`

export default function ReferralPage() {
  const { t } = useI18n()
  const { user } = useAuth()
  const { data, error, refetch } = useQuery({ ...referralQuery, enabled: user !== null })
  if (data === undefined && error === null) return <LoadingPanel label={t('common.loading')} className="min-h-[60dvh]" />
  return (
    <Page>
      <PageHeader icon={UserPlus} title={t('referral.title')} description={t('referral.description')} />
      <PageColumns
        side={
          <>
            {data && data.referrals.length > 0 && <Friends friends={data.referrals} />}
            <Steps />
          </>
        }
      >
        {data && <Figures summary={data} />}
        <LinkCard />
        {error && <QueryErrorState error={error} onRetry={() => void refetch()} compact={data !== undefined} />}
        {data && <Milestones summary={data} />}
      </PageColumns>
    </Page>
  )
}

function Steps() {
  const { t } = useI18n()
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('referral.howItWorks')}</CardTitle>
      </CardHeader>
      <CardContent>
        <ol className="list-decimal space-y-1.5 ps-5 text-sm text-muted-foreground">
          {(['step1', 'step2', 'step3', 'step4'] as const).map((step) => (
            <li key={step}>{t(`referral.${step}`)}</li>
          ))}
        </ol>
      </CardContent>
    </Card>
  )
}

function Figures({ summary }: { summary: ReferralSummary }) {
  const { t } = useI18n()
  const { referralCount, totalRewards } = summary
  const figures = [
    [t('referral.friendsInvited'), referralCount],
    [t('referral.currentReward'), coins(totalRewards)],
    [t('referral.nextGoal'), nextGoal(referralCount) ?? 'MAX'],
  ] as const
  return (
    <Card>
      <CardContent>
        <dl className="grid grid-cols-3 gap-3 text-center">
          {figures.map(([label, figure]) => (
            <div key={label} className="flex min-w-0 flex-col-reverse justify-end gap-0.5">
              <dt className="text-xs text-muted-foreground">{label}</dt>
              <dd className="tabular text-base font-semibold sm:text-lg">
                <bdi>{figure}</bdi>
              </dd>
            </div>
          ))}
        </dl>
      </CardContent>
    </Card>
  )
}

function LinkCard() {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const { code, link } = friendReferral(user)
  // Code and link share one toast, and a copy of either puts the tick beside the link.
  const { copied, copy } = useCopy<'copied'>()
  const copyOut = (text: string) => copy('copied', text, { title: t('referral.copied'), description: t('referral.copiedDesc') })
  const share = () => {
    if (typeof navigator.share !== 'function') return copyOut(link)
    shareText({ title: t('referral.shareTitle'), text: t('referral.shareText'), url: link }).catch(() => undefined)
  }
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('referral.yourLink')}</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-col gap-3">
        <CopyField
          id="referral-link"
          value={link}
          aria-label={t('referral.yourLink')}
          isCopied={copied !== null}
          copyLabel={localized('Copy Link', 'نسخ الرابط')}
          onClick={() => copyOut(link)}
          onCopy={() => copyOut(link)}
          className="cursor-pointer"
        />
        <Button onClick={share} data-testid="button-share-referral">
          <Share2 aria-hidden />
          {t('referral.shareLink')}
        </Button>
        <Button variant="outline" onClick={() => copyOut(code)} data-testid="button-copy-referral-code">
          <span>
            {t('referral.copyCode')}: <bdi className="font-mono">{code}</bdi>
          </span>
        </Button>
      </CardContent>
    </Card>
  )
}

function Milestones({ summary }: { summary: ReferralSummary }) {
  const { t } = useI18n()
  const { referralCount, rewardPerReferral, isRewarded } = summary
  return (
    <Section title={t('referral.milestones')}>
      <ListCard className="overflow-hidden">
        {milestonesFor(referralCount).map((milestone) => (
          <MilestoneRow key={milestone.friends} milestone={milestone} perFriend={rewardPerReferral} />
        ))}
        {!isRewarded && <ReferralsOff className="px-4 py-3" />}
      </ListCard>
    </Section>
  )
}

const milestoneLook = {
  reached: { row: 'bg-success/8', icon: 'bg-success/12 text-success', badge: 'success' },
  current: { row: 'bg-accent', icon: 'bg-primary/12 text-primary-text', badge: 'outline' },
  ahead: { row: 'text-muted-foreground', icon: 'bg-muted text-muted-foreground', badge: 'outline' },
} as const

function MilestoneRow({ milestone, perFriend }: { milestone: Milestone; perFriend: number }) {
  const { t } = useI18n()
  const { friends, state, left } = milestone
  const look = milestoneLook[state]
  const Icon = state === 'reached' ? Check : UserPlus
  return (
    <ListRow
      media={
        <IconTile className={look.icon}>
          <Icon className="size-5" />
        </IconTile>
      }
      title={t('referral.inviteFriends', { count: friends })}
      description={
        <span className="flex flex-wrap gap-x-2">
          {/* Every friend brings the same: the sum alone would read as the prize of this step. */}
          <Money>{`${friends} × ${coins(perFriend)}`}</Money>
          {state === 'current' && <span>{t('referral.remaining', { count: left })}</span>}
        </span>
      }
      end={
        <Badge
          variant={look.badge}
          className={cn(state === 'current' && 'border-primary text-primary-text', state === 'ahead' && 'text-muted-foreground')}
        >
          <Money>{coins(perFriend * friends)}</Money>
        </Badge>
      }
      className={look.row}
      data-state={state}
      data-testid={`row-milestone-${friends}`}
    />
  )
}

function Friends({ friends }: { friends: ReferralSummary['referrals'] }) {
  const { t, language } = useI18n()
  return (
    <Section title={t('referral.referredFriends')}>
      <ListCard>
        <LongList items={friends}>
          {({ name, createdAt }) => (
            <ListRow
              key={`${name} ${createdAt}`}
              media={<Avatar name={name} letters={([...name][0] ?? '?').toLocaleUpperCase()} aria-hidden />}
              title={<bdi>{name}</bdi>}
              end={<span className="text-muted-foreground">{registrationDate(createdAt, language)}</span>}
            />
          )}
        </LongList>
      </ListCard>
    </Section>
  )
}

const registrationDate = (createdAt: string, language: string): string =>
  dateIn(language === 'ar' ? localeOf(language) : undefined, createdAt)
