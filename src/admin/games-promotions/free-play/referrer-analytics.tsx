import { useQuery } from '@tanstack/react-query'
import { RankedList } from '@/admin/games-promotions/free-play/activity-leaderboard'
import { coins, FREE_PLAY, moment, referrerQuery, topReferrersQuery } from '@/admin/games-promotions/free-play/free-play-reads'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { numberIn, PERCENT } from '@/core/helpers/typed-number'
import { useSeededForm } from '@/core/actions/use-seeded-form'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { StatTile, StatTiles } from '@/kit/page'

/** Whom a referrer has brought, and the commission on them. */
export function ReferrerAnalytics({ userId }: { userId: string }) {
  const { data, error, refetch } = useQuery(referrerQuery(userId))
  const form = useSeededForm(data && { rate: data.commissionRate })
  const saving = useApiAction(
    (commissionRate: string) => askApi('PUT', apiPath`/api/admin/free-play/referrals/${userId}/commission`, { commissionRate }),
    {
      refreshes: [[`${FREE_PLAY}/referrals`, userId], [`${FREE_PLAY}/leaderboard`]],
      done: 'Referral commission updated',
      failed: { title: 'Failed to update commission', description: 'Failed to update' },
      refreshed: (_, rate) => form.reset({ rate }),
    },
  )
  const rate = form.values?.rate ?? ''
  return (
    <TitledCard title="Referrer Deep Analytics">
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data === undefined && !error && <p className="text-sm text-muted-foreground">Loading referrer details...</p>}
      {data && (
        <>
          <StatTiles className="lg:grid-cols-5">
            <StatTile label="Invited" value={data.invited} />
            <StatTile label="Active" value={data.active} />
            <StatTile label="Deposits" value={coins(data.deposits)} />
            <StatTile label="Earnings" value={coins(data.earnings)} />
            <StatTile label="Commission" value={coins(data.commission)} />
          </StatTiles>
          <div className="flex items-end gap-2">
            <div className="w-48">
              <NumberFormRow
                id="commission-rate"
                label="Commission Rate (%)"
                range={PERCENT}
                value={rate}
                onValueChange={(typed) => form.change({ rate: typed })}
                data-testid="input-commission-rate"
              />
            </div>
            <Button
              loading={saving.isSending}
              disabled={numberIn(rate) === undefined}
              onClick={() => saving.run(rate)}
              data-testid="button-update-commission"
            >
              {saving.isSending ? 'Updating...' : 'Update Commission'}
            </Button>
          </div>
          <ul className="flex max-h-95 flex-col divide-y overflow-y-auto" tabIndex={0} aria-label="Invited">
            {data.users.map((user) => (
              <li key={user.id} className="flex flex-col gap-1 py-3 text-sm">
                <p className="flex items-center gap-2">
                  <bdi className="font-medium">{user.name}</bdi>
                  <span className="text-xs text-muted-foreground">@{user.username}</span>
                  <Badge variant={user.isActive ? 'default' : 'outline'}>{user.isActive ? 'Active' : 'Inactive'}</Badge>
                </p>
                <p className="tabular flex flex-wrap gap-x-4 text-muted-foreground">
                  <span>Deposits: {coins(user.deposits)}</span>
                  <span>Earnings: {coins(user.earnings)}</span>
                  <span>Commission: {coins(user.commission)}</span>
                  <span>Last active: {moment(user.lastActiveAt)}</span>
                </p>
              </li>
            ))}
          </ul>
        </>
      )}
    </TitledCard>
  )
}

export function TopReferrers() {
  const { data, error, refetch } = useQuery(topReferrersQuery)
  if (data === undefined && error) return <QueryErrorState compact error={error} onRetry={() => void refetch()} />
  if (!data?.length) return null
  return (
    <TitledCard title="Quick Referrers Snapshot">
      <RankedList rows={data} unit="referrals" />
    </TitledCard>
  )
}
