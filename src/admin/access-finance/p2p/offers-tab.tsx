import { useQuery } from '@tanstack/react-query'
import { ArrowDownToLine, ArrowUpFromLine, Ban, Eye, Tag } from 'lucide-react'
import { useState } from 'react'
import { P2PStatus, RecordTextDialog } from '@/admin/access-finance/p2p/p2p-look'
import { type AdminOffer, adminOffersQuery, isFoundIn, p2pStatsQuery } from '@/admin/disputes/p2p-reads'
import { READ_BY_PLAYER, ReasonDialog } from '@/admin/shared/reason-dialog'
import { RowMenu } from '@/admin/shared/row-menu'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { forgetStaffDraft } from '@/core/actions/drafts'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { isolated } from '@/core/translation/isolated'
import { Badge } from '@/kit/badge'
import { IconTile } from '@/kit/icon-tile'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { ListRow } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'
import { useTradingTexts } from '@/trading/trading-texts'

/** Every offer of the platform. */
export function OffersTab({ search }: { search: string }) {
  const texts = useTradingTexts()
  const { data, error, isPending, refetch } = useQuery(adminOffersQuery)
  const [viewed, setViewed] = useState<AdminOffer | null>(null)
  const [doomed, setDoomed] = useState<AdminOffer | null>(null)
  const offers = (data ?? []).filter(({ username, currency }) => isFoundIn(search, username, currency))
  const termsOf = ({ amount, currency, price, fiatCurrency }: AdminOffer) =>
    `${texts.amount(amount, currency)} @ ${texts.price(price, fiatCurrency)} per unit`
  const cancellation = useApiAction(
    async ({ id, reason }: { id: string; reason: string }) => {
      await askApi('POST', apiPath`/api/admin/p2p/offers/${id}/cancel`, { reason })
      forgetStaffDraft(`cancelled offer ${id}`)
    },
    {
      refreshes: [adminOffersQuery.queryKey, p2pStatsQuery.queryKey],
      done: { title: 'Offer Cancelled', description: 'The P2P offer has been cancelled' },
      failed: { variant: 'destructive', title: 'Error', description: 'Failed to cancel offer' },
      then: () => setDoomed(null),
    },
  )
  if (isPending) return <ListSkeleton rows={3} />
  return (
    <>
      <ListCard role="list">
        {error && !data && <QueryErrorState error={error} onRetry={() => void refetch()} />}
        {data && offers.length === 0 && <EmptyPanel icon={Tag} title="No offers found" />}
        <LongList items={offers}>
          {(offer) => {
            const isBuying = offer.type === 'buy'
            const Icon = isBuying ? ArrowDownToLine : ArrowUpFromLine
            return (
              <ListRow
                key={offer.id}
                role="listitem"
                media={
                  <IconTile className={isBuying ? 'bg-success/12 text-success' : 'bg-destructive/12 text-destructive-text'}>
                    <Icon className="size-5" aria-hidden />
                  </IconTile>
                }
                title={
                  <span className="flex flex-wrap items-center gap-2">
                    <bdi>{offer.username}</bdi>
                    <Badge variant={isBuying ? 'default' : 'secondary'}>{offer.type.toUpperCase()}</Badge>
                    <P2PStatus status={offer.status} />
                  </span>
                }
                description={<bdi>{termsOf(offer)}</bdi>}
                end={
                  <RowMenu
                    label={`Actions for the offer of ${offer.username}`}
                    testId={`button-offer-actions-${offer.id}`}
                    entries={[
                      { label: 'View Details', icon: Eye, onSelect: () => setViewed(offer) },
                      offer.status === 'active' && {
                        label: 'Cancel Offer',
                        icon: Ban,
                        destructive: true,
                        onSelect: () => setDoomed(offer),
                      },
                    ]}
                  />
                }
              />
            )
          }}
        </LongList>
      </ListCard>
      <RecordTextDialog title="Offer Details" record={viewed} onClose={() => setViewed(null)} />
      <ReasonDialog
        open={doomed !== null}
        draft={`cancelled offer ${doomed?.id}`}
        title="Cancel Offer"
        description={doomed && `${isolated(doomed.username)} • ${termsOf(doomed)}`}
        reasonLabel="Reason"
        reasonPlaceholder="Enter reason for cancellation..."
        reasonHint={READ_BY_PLAYER}
        reasonTestId="input-cancel-reason"
        isRequired
        cancelLabel="Cancel"
        confirmLabel="Cancel Offer"
        confirmTestId="button-confirm-cancel"
        variant="destructive"
        loading={cancellation.isSending}
        onConfirm={(reason) => doomed && cancellation.run({ id: doomed.id, reason })}
        onCancel={() => setDoomed(null)}
      />
    </>
  )
}
