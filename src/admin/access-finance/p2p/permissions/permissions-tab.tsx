import { useQuery } from '@tanstack/react-query'
import { Users } from 'lucide-react'
import { adminOffersQuery, p2pStatsQuery } from '@/admin/disputes/p2p-reads'
import {
  isNewLimit,
  type P2PUserPermission,
  PERMISSIONS,
  permissionsQuery,
} from '@/admin/access-finance/p2p/permissions/permission-reads'
import { LOST_DECISION } from '@/admin/shared/use-decision'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { textOf } from '@/core/records/read-values'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton } from '@/core/parts/settings-card'
import { useSeededForm } from '@/core/actions/use-seeded-form'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { Detail, DetailList } from '@/kit/detail-list'
import { LongList } from '@/kit/long-list'
import { EmptyPanel } from '@/kit/states'

/** The users found, and the limits typed for them: those stay through other searches and other tabs. */
export function usePermissions(search: string) {
  const list = useQuery(permissionsQuery(search))
  const limits = useSeededForm<Record<string, string>>(
    list.data && Object.fromEntries(list.data.map(({ userId, monthlyTradeLimit }) => [userId, textOf(monthlyTradeLimit)])),
  )
  return { list, limits }
}

type Permissions = ReturnType<typeof usePermissions>

/** What each user may do in trading, and how much. */
export function PermissionsTab({ list: { data, error, refetch }, limits }: Permissions) {
  if (data === undefined) {
    return error ? <QueryErrorState error={error} onRetry={() => void refetch()} /> : <CardSkeleton rows={3} className="h-36" />
  }
  if (data.length === 0) return <EmptyPanel icon={Users} title="No users found" />
  return (
    <ul className="grid gap-3 xl:grid-cols-2">
      <LongList items={data}>
        {(user) => (
          <li key={user.userId}>
            <PermissionCard user={user} limits={limits} />
          </li>
        )}
      </LongList>
    </ul>
  )
}

const refreshes = [[PERMISSIONS], adminOffersQuery.queryKey, p2pStatsQuery.queryKey]

type Change = Partial<Record<'canTradeP2P' | 'canCreateOffers' | 'bypassVerification', boolean>> & {
  monthlyTradeLimit?: string | null
  reason?: string
}

const standingsAfter = ({ canTradeP2P, canCreateOffers }: Change) => [
  ...(canTradeP2P === undefined ? [] : [canTradeP2P ? 'Trading Enabled' : 'Trading Disabled']),
  ...(canCreateOffers === undefined ? [] : [canCreateOffers ? 'Ad Posting Enabled' : 'Ad Posting Disabled']),
]

/** One user's rights, with actions of their own. */
function PermissionCard({ user, limits }: { user: P2PUserPermission; limits: Permissions['limits'] }) {
  const { userId, canTradeP2P, canCreateOffers, verificationBypassed } = user
  const limit = limits.values?.[userId] ?? ''
  const action = useApiAction((change: Change) => askApi('PATCH', apiPath`/api/admin/p2p/ad-permissions/${userId}`, change), {
    refreshes,
    done: (_, change) => ({
      title: 'Permission Updated',
      description: ['P2P permissions and limits have been updated', ...standingsAfter(change), user.username].join(' · '),
    }),
    failed: { title: 'Failed to update P2P permissions' },
    lost: LOST_DECISION,
    refreshed: (_, { monthlyTradeLimit }) => monthlyTradeLimit !== undefined && limits.reset({ [userId]: monthlyTradeLimit ?? '' }),
  })
  const label = (text: string) => (action.isBusy ? 'Updating...' : text)
  const rights = [
    {
      testId: 'verification-override',
      label: verificationBypassed ? 'Remove Full P2P Override' : 'Grant Full P2P',
      variant: verificationBypassed ? 'outline' : 'default',
      change: verificationBypassed
        ? { bypassVerification: false, reason: 'P2P verification override removed by admin' }
        : { canTradeP2P: true, canCreateOffers: true, bypassVerification: true, reason: 'Full P2P permission granted by admin' },
    },
    {
      testId: 'trade-permission',
      label: canTradeP2P ? 'Revoke Trade' : 'Grant Trade',
      variant: canTradeP2P ? 'destructive' : 'default',
      change: { canTradeP2P: !canTradeP2P },
    },
    {
      testId: 'ad-permission',
      label: canCreateOffers ? 'Revoke Ads' : 'Grant Ads',
      variant: canCreateOffers ? 'destructive' : 'default',
      change: { canCreateOffers: !canCreateOffers },
    },
  ] as const
  return (
    <Card className="h-full">
      <CardContent className="flex flex-col gap-4">
        <div className="flex flex-col gap-2">
          <div className="min-w-0">
            <h3 className="truncate font-semibold">
              <bdi>{user.username}</bdi>
            </h3>
            {user.email && <p className="truncate text-sm text-muted-foreground">{user.email}</p>}
          </div>
          <div className="flex flex-wrap gap-1.5">
            <Badge variant={canTradeP2P ? 'default' : 'secondary'}>{canTradeP2P ? 'Trading Enabled' : 'Trading Disabled'}</Badge>
            <Badge variant={canCreateOffers ? 'default' : 'secondary'}>
              {canCreateOffers ? 'Ad Posting Enabled' : 'Ad Posting Disabled'}
            </Badge>
            {verificationBypassed && <Badge variant="warning">Verification Override</Badge>}
            {user.p2pBanned && <Badge variant="destructive">P2P Banned</Badge>}
          </div>
        </div>
        <Facts user={user} />
        {user.p2pBanReason && (
          <p dir="auto" className="text-sm wrap-anywhere text-destructive-text">
            Ban reason: {user.p2pBanReason}
          </p>
        )}
        <div className="flex flex-wrap gap-2">
          {rights.map(({ testId, variant, change, ...right }) => (
            <Button
              key={testId}
              size="sm"
              variant={variant}
              disabled={action.isBusy}
              onClick={() => action.run(change)}
              data-testid={`button-toggle-${testId}-${userId}`}
            >
              {label(right.label)}
            </Button>
          ))}
        </div>
        <div className="flex items-end gap-2">
          <div className="min-w-0 flex-1">
            <NumberFormRow
              id={`monthly-limit-${userId}`}
              label="Monthly limit ($)"
              placeholder="Monthly limit"
              value={limit}
              onValueChange={(text) => limits.change({ [userId]: text })}
              data-testid={`input-monthly-trade-limit-${userId}`}
            />
          </div>
          <Button
            variant="outline"
            disabled={action.isSending || !isNewLimit(limit, user.monthlyTradeLimit)}
            onClick={() => action.run({ monthlyTradeLimit: limit.trim() || null })}
            data-testid={`button-save-monthly-trade-limit-${userId}`}
          >
            Save Limit
          </Button>
        </div>
      </CardContent>
    </Card>
  )
}

function Facts({ user }: { user: P2PUserPermission }) {
  const yesOrNo = (isDone: boolean) => (isDone ? 'Yes' : 'No')
  const { monthlyTradedAmount, monthlyTradeLimit } = user
  return (
    <DetailList>
      <Detail label="Verification:">{user.verification}</Detail>
      <Detail label="Email verified:">{yesOrNo(user.emailVerified)}</Detail>
      <Detail label="Phone verified:">{yesOrNo(user.phoneVerified)}</Detail>
      <Detail label="Active payment methods:">{user.activePaymentMethodCount}</Detail>
      <Detail label="Active offers:">{user.activeOfferCount}</Detail>
      <Detail label="Monthly volume:">
        {monthlyTradedAmount.toFixed(2)} / {monthlyTradeLimit === undefined ? 'no limit' : monthlyTradeLimit.toFixed(2)}
      </Detail>
    </DetailList>
  )
}
