import { useQuery } from '@tanstack/react-query'
import { Plus, Tag, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { Link } from 'wouter'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button, buttonVariants } from '@/kit/button'
import { Card } from '@/kit/card'
import { DataTable } from '@/kit/data-table'
import { ListCard } from '@/kit/list'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { StatTile } from '@/kit/page'
import { MethodBadges, OfferFigure, OfferLimits, SideBadge } from '@/trading/offers/offer-parts'
import { OfferWizardDialog } from '@/trading/offers/wizard/offer-wizard-dialog'
import { TabSkeleton } from '@/trading/tab-skeleton'
import { myOffersQuery, offerEligibilityQuery } from '@/trading/trading-reads'
import { newestFirst, type OfferEligibility, type P2POffer } from '@/trading/trading-records'
import { offerStatuses } from '@/trading/trading-status'
import { useTradingTexts } from '@/trading/trading-texts'

/** What the player has published, and the way to publish more. */
export function MyOffersTab() {
  const { t } = useI18n()
  const mine = useQuery(myOffersQuery)
  const eligibility = useQuery(offerEligibilityQuery)
  const [isWizardOpen, openWizard] = useState(false)
  const offers = newestFirst(mine.data)

  return (
    <div className="flex flex-col gap-4">
      {mine.isPending ? (
        <TabSkeleton blocks={['h-11', 'h-20', 'h-48']} />
      ) : (
        <>
          {eligibility.isError && eligibility.data === undefined && (
            <QueryErrorState compact error={eligibility.error} onRetry={() => void eligibility.refetch()} />
          )}
          {eligibility.data?.canCreateOffer === false && <Refusal reasons={eligibility.data.reasons} />}
          <div className="flex flex-wrap items-center justify-between gap-3">
            <h2 className="flex items-center gap-2 text-base font-semibold">
              <Tag className="size-4 text-muted-foreground" aria-hidden />
              {t('p2p.yourOffers')}
            </h2>
            <Button disabled={eligibility.isLoading} onClick={() => openWizard(true)} data-testid="button-create-offer">
              <Plus aria-hidden />
              {t('p2p.createOffer')}
            </Button>
          </div>
          {mine.isError && mine.data === undefined ? (
            <ListCard>
              <QueryErrorState error={mine.error} onRetry={() => void mine.refetch()} />
            </ListCard>
          ) : (
            <>
              <Counts offers={offers} />
              {offers.length === 0 ? (
                <Card>
                  <EmptyState
                    icon={Plus}
                    title={t('p2p.noMyOffers')}
                    description={t('p2p.noMyOffersDesc')}
                    action={{ label: t('p2p.createFirstOffer'), onClick: () => openWizard(true) }}
                  />
                </Card>
              ) : (
                <OwnOffers offers={offers} />
              )}
            </>
          )}
        </>
      )}
      <OfferWizardDialog open={isWizardOpen} onOpenChange={openWizard} eligibility={eligibility.data} />
    </div>
  )
}

function Refusal({ reasons }: Pick<OfferEligibility, 'reasons'>) {
  const { t } = useI18n()
  return (
    <Notice
      tone="destructive"
      title={t('common.error')}
      actions={
        <Link href="/p2p/settings" className={buttonVariants({ variant: 'outline', size: 'sm' })}>
          {t('p2p.settings.title')}
        </Link>
      }
    >
      <p>{t('p2p.createOfferDesc')}</p>
      {reasons.map((reason) => (
        <p key={reason} dir="auto">
          - {reason}
        </p>
      ))}
    </Notice>
  )
}

function Counts({ offers }: { offers: readonly P2POffer[] }) {
  const { t } = useI18n()
  const { count } = useTradingTexts()
  const having = (status: string) => count(offers.filter((offer) => offer.status === status).length)
  return (
    <div className="grid grid-fill-22 gap-2 sm:grid-cols-3 sm:gap-3">
      <StatTile label={t('p2p.yourOffers')} value={count(offers.length)} className="max-sm:p-3" />
      <StatTile label={t('p2p.statusActive')} value={having('active')} className="max-sm:p-3" />
      <StatTile label={t('p2p.statusInactive')} value={having('inactive')} className="max-sm:p-3" />
    </div>
  )
}

function OwnOffers({ offers }: { offers: readonly P2POffer[] }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  return (
    <DataTable
      label={t('p2p.yourOffers')}
      items={offers}
      keyOf={({ id }) => id}
      rowTestId={({ id }) => `row-my-offer-${id}`}
      columns={[
        { label: t('p2p.type'), cell: ({ type }) => <SideBadge type={type} /> },
        { label: t('common.amount'), cell: (offer) => <Money>{texts.amount(offer.amount, offer.currency)}</Money> },
        {
          label: t('p2p.price'),
          cell: (offer) => <Money className="font-semibold">{texts.price(offer.price, offer.fiatCurrency)}</Money>,
        },
        { label: t('p2p.limit'), cell: (offer) => <OfferLimits offer={offer} /> },
        {
          label: t('p2p.paymentMethods'),
          cell: ({ paymentMethods }) => <MethodBadges names={paymentMethods} count={texts.count} />,
        },
        { label: t('common.status'), cell: ({ status }) => <OfferStatus status={status} /> },
        { label: t('common.actions'), cell: ({ id }) => <DeleteButton id={id} /> },
      ]}
      card={(offer) => (
        <>
          <div className="flex items-center justify-between gap-3">
            <span className="flex min-w-0 flex-wrap items-center gap-2">
              <SideBadge type={offer.type} />
              <OfferStatus status={offer.status} />
            </span>
            <DeleteButton id={offer.id} />
          </div>
          <dl className="flex gap-4">
            <OfferFigure label={t('common.amount')}>{texts.amount(offer.amount, offer.currency)}</OfferFigure>
            <OfferFigure label={t('p2p.price')}>{texts.price(offer.price, offer.fiatCurrency)}</OfferFigure>
          </dl>
          <p className="text-sm text-muted-foreground">
            {t('p2p.limit')}: <OfferLimits offer={offer} className="text-foreground" />
          </p>
          <MethodBadges names={offer.paymentMethods} count={texts.count} />
        </>
      )}
    />
  )
}

const OfferStatus = ({ status }: { status: string }) => <StatusBadge of={offerStatuses} status={status} variant="info" />

/** Holds its own action: deleting one offer leaves the others free. */
function DeleteButton({ id }: { id: string }) {
  const { t } = useI18n()
  const deletion = useApiAction(() => askApi('DELETE', apiPath`/api/p2p/offers/${id}`), {
    refreshes: [['/api/p2p/my-offers'], ['/api/p2p/offers']],
    done: { title: t('common.success'), description: t('p2p.offerDeleted') },
  })
  return (
    <Button
      variant="ghost"
      size="icon"
      disabled={deletion.isBusy}
      onClick={() => deletion.run()}
      aria-label={t('common.delete')}
      className="text-destructive-text"
      data-testid={`button-delete-offer-${id}`}
    >
      <Trash2 aria-hidden />
    </Button>
  )
}
