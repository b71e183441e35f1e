import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DataTable } from '@/kit/data-table'
import { Money } from '@/kit/money'
import { MethodBadges, OfferFigure, OfferLimits, SideBadge, takerSide, TraderRating } from '@/trading/offers/offer-parts'
import type { P2POffer } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

interface MarketOffersProps {
  offers: readonly P2POffer[]
  /** A trade is being opened. */
  isBusy: boolean
  onTrade: (offer: P2POffer) => void
}

/** What others offer. */
export function MarketOffers({ offers, isBusy, onTrade }: MarketOffersProps) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  return (
    <DataTable
      label={t('p2p.marketplace')}
      items={offers}
      keyOf={({ id }) => id}
      rowTestId={({ id }) => `row-offer-${id}`}
      columns={[
        {
          label: t('p2p.trader'),
          className: 'w-[18%] py-2',
          cell: (offer) => (
            <span className="flex flex-col gap-0.5">
              <TraderName offer={offer} />
              <TraderRating offer={offer} />
            </span>
          ),
        },
        { label: t('p2p.type'), className: 'w-[8%]', cell: (offer) => <SideBadge type={takerSide(offer)} /> },
        {
          label: t('common.amount'),
          className: 'w-[12%]',
          cell: (offer) => <Money data-testid={`text-amount-${offer.id}`}>{texts.amount(offer.amount, offer.currency)}</Money>,
        },
        {
          label: t('p2p.price'),
          className: 'w-[11%]',
          cell: (offer) => (
            <Money className="font-semibold" data-testid={`text-price-${offer.id}`}>
              {texts.price(offer.price, offer.fiatCurrency)}
            </Money>
          ),
        },
        {
          label: t('p2p.limit'),
          className: 'w-[19%]',
          cell: (offer) => <OfferLimits offer={offer} className="inline-block min-w-40" />,
        },
        {
          label: t('p2p.paymentMethods'),
          className: 'w-[24%] max-w-60',
          cell: ({ paymentMethods }) => <MethodBadges names={paymentMethods} />,
        },
        { label: t('common.actions'), className: 'w-[8%]', cell: (offer) => <TradeButton {...{ offer, isBusy, onTrade }} /> },
      ]}
      card={(offer) => (
        <>
          <div className="flex items-start justify-between gap-3">
            <div className="flex min-w-0 flex-col gap-1">
              <span className="flex min-w-0 flex-wrap items-center gap-x-2 gap-y-1">
                <TraderName offer={offer} />
                <SideBadge type={takerSide(offer)} />
              </span>
              <TraderRating offer={offer}>
                {offer.paymentTimeLimit !== undefined && (
                  <>
                    <span aria-hidden>•</span>
                    <span>{texts.count(offer.paymentTimeLimit)}</span>
                  </>
                )}
              </TraderRating>
            </div>
            <TradeButton {...{ offer, isBusy, onTrade }} />
          </div>
          <dl className="flex gap-4 border-t pt-3">
            <OfferFigure label={t('p2p.price')} testId={`text-price-${offer.id}`}>
              {texts.price(offer.price, offer.fiatCurrency)}
            </OfferFigure>
            <OfferFigure label={t('common.amount')} testId={`text-amount-${offer.id}`}>
              {texts.amount(offer.amount, offer.currency)}
            </OfferFigure>
          </dl>
          <p className="text-sm text-muted-foreground">
            {t('p2p.limit')}: <OfferLimits offer={offer} className="text-foreground" />
          </p>
          <MethodBadges names={offer.paymentMethods} />
        </>
      )}
    />
  )
}

function TraderName({ offer }: { offer: P2POffer }) {
  return (
    <span dir="auto" className="truncate font-semibold max-[20rem]:whitespace-normal max-[20rem]:wrap-anywhere" data-testid={`text-trader-${offer.id}`}>
      {offer.username}
    </span>
  )
}

function TradeButton({ offer, isBusy, onTrade }: Pick<MarketOffersProps, 'isBusy' | 'onTrade'> & { offer: P2POffer }) {
  const { t } = useI18n()
  return (
    <Button
      disabled={isBusy || offer.paymentMethods.length === 0}
      onClick={() => onTrade(offer)}
      data-testid={`button-trade-${offer.id}`}
    >
      {takerSide(offer) === 'buy' ? t('p2p.buy') : t('p2p.sell')}
    </Button>
  )
}
