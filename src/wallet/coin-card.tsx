/*
 * Shows the player's holdings of the platform's coin, the rate and commission for getting more,
 * and the latest conversions. CoinCard reads the coin wallet and the trading balances, and hands
 * each amount to CoinFigure, which decides between stars, figure, skeleton and dash. The
 * conversions have a query of their own, so they can appear or stay away independently of the
 * balance. The convert button only calls onConvert; the conversion itself happens elsewhere.
 * CoinRate is shared with the conversion dialog, so both write the rate alike.
 */
import { useQuery } from '@tanstack/react-query'
import { ArrowRight, ArrowRightLeft, Check, Clock, Coins, History, type LucideIcon, X } from 'lucide-react'
import type { ReactNode } from 'react'
import { lastRead } from '@/core/api/last-read'
import { useHiddenBalance } from '@/core/money/hidden-balance'
import { currencyRate } from '@/core/money/money'
import { ProjectCurrencyAmount, ProjectCurrencySymbol } from '@/core/money/project-currency'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { IconTile } from '@/kit/icon-tile'
import { Money } from '@/kit/money'
import { ListRow } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import type { CoinSettings, Conversion } from '@/wallet/conversion'
import { useWalletMoney } from '@/wallet/use-wallet-money'
import { walletMoment } from '@/wallet/wallet-dates'
import { coinWalletQuery, conversionsQuery, tradingBalancesQuery } from '@/wallet/wallet-reads'

/**
 * Counted from the start of the list in the order in which the query gives it; nothing here sorts
 * it.
 */
const SHOWN_CONVERSIONS = 5

/** The coin's name among the balances for trading. */
const COIN_CODE = 'QDC'

/**
 * The second argument is not coin.useInP2P itself: the caller passes isTraded, which also asks
 * whether the coin is among the trading balances.
 */
function usage({ useInGames }: CoinSettings, useInP2P: boolean): TranslationKey {
  if (useInGames) return useInP2P ? 'wallet.jeboUsageGamesAndP2P' : 'wallet.jeboUsageGames'
  return useInP2P ? 'wallet.jeboUsageP2P' : 'wallet.jeboUsagePlatform'
}

/** What the player holds of the platform's coin, and the way to more of it. */
export function CoinCard({ coin, onConvert }: { coin: CoinSettings; onConvert: () => void }) {
  const { t } = useI18n()
  const { money, ownBalance } = useWalletMoney()
  const coins = useQuery(coinWalletQuery)
  const wallet = lastRead(coins)
  // As long as nothing has been read the list is empty, so the card doesn't mention P2P too early.
  const balances = useQuery(tradingBalancesQuery).data ?? []
  // Both are needed: with the setting on but no QDC entry among the balances, the description
  // leaves P2P out.
  const isTraded = coin.useInP2P && balances.some(({ currency }) => currency === COIN_CODE)
  // Total, purchased and earned come from one read, so they share its pending state; only the
  // stars that hide them differ in length.
  const figure = (amount: number | undefined, hidden: string) => (
    <CoinFigure amount={amount} hidden={hidden} isPending={coins.isPending} />
  )
  // Without a known rate the currency counts as one to the dollar. The fee is a fraction, so 0.025
  // shows as "2.5%". The coin's name is put into the button's text by a function, because in a
  // plain replacement string a "$" in the name could be read as a pattern.
  return (
    <Card>
      <CardHeader className="flex-row items-center gap-3">
        <IconTile className="rounded-full bg-coin/12 text-coin">
          <Coins className="size-5" />
        </IconTile>
        <div className="flex min-w-0 flex-col">
          <CardTitle>
            <bdi>{coin.name}</bdi>
          </CardTitle>
          <CardDescription>{t(usage(coin, isTraded))}</CardDescription>
        </div>
      </CardHeader>
      <CardContent className="flex flex-col gap-5 md:flex-row md:items-end md:justify-between">
        <div className="flex min-w-0 flex-col gap-3">
          <div className="text-2xl font-semibold" data-testid="text-qdc-balance">
            {figure(wallet?.total, '******')}
          </div>
          <dl className="flex flex-wrap gap-x-8 gap-y-2 text-sm">
            <div className="flex flex-col gap-0.5">
              <dt className="text-muted-foreground">{t('wallet.purchased')}</dt>
              <dd className="font-medium">{figure(wallet?.purchased, '***')}</dd>
            </div>
            <div className="flex flex-col gap-0.5">
              <dt className="text-muted-foreground">{t('wallet.earned')}</dt>
              <dd className="font-medium text-success">{figure(wallet?.earned, '***')}</dd>
            </div>
          </dl>
        </div>
        <div className="flex flex-col gap-3 text-sm md:w-72">
          <dl className="flex flex-col gap-1">
            <Fact label={t('wallet.exchangeRate')}>
              <CoinRate currency={ownBalance.currency} rate={currencyRate(ownBalance.currency, money) ?? 1} coin={coin} />
            </Fact>
            <Fact label={t('wallet.commission')}>
              <bdi>{(coin.fee * 100).toFixed(1)}%</bdi>
            </Fact>
          </dl>
          <Button variant="secondary" onClick={onConvert} data-testid="button-convert-to-qdc">
            <ArrowRightLeft aria-hidden />
            {/* The catalogues call the coin by its first name. */}
            {t('wallet.convertNow').replace(/(koin\s+)?jebo(\s*(coins?|コイン|कॉइन|币))?/gi, () => coin.name)}
          </Button>
        </div>
      </CardContent>
      <RecentConversions />
    </Card>
  )
}

/**
 * Belongs inside a description list, as it gives one term with its detail.
 */
function Fact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="flex flex-wrap justify-between gap-x-4">
      <dt className="text-muted-foreground">{label}</dt>
      <dd className="font-medium">{children}</dd>
    </div>
  )
}

function CoinFigure({ amount, hidden, isPending }: { amount: number | undefined; hidden: string; isPending: boolean }) {
  const { isHidden } = useHiddenBalance()
  // Comes first, so a hidden balance shows its stars even while the amount is loading or missing.
  if (isHidden) return hidden
  // Compared with undefined, not tested for truth: a balance of 0 is a figure and must show as
  // one.
  if (amount !== undefined) return <ProjectCurrencyAmount amount={amount} />
  // The dash means that the read is over and brought no amount. The skeleton is one line high, so
  // the card doesn't jump when the figure arrives.
  return isPending ? <Skeleton className="h-[1lh] w-24" /> : '–'
}

function RecentConversions() {
  const { t } = useI18n()
  const conversions = useQuery(conversionsQuery).data ?? []
  // Covers loading and a failed first read too: the heading never stands above an empty list.
  if (conversions.length === 0) return null
  return (
    <div className="flex flex-col border-t pt-4">
      <h3 className="flex items-center gap-2 px-4 text-sm font-semibold sm:px-5">
        <History className="size-4 text-muted-foreground" aria-hidden /> {t('wallet.recentConversions')}
      </h3>
      {conversions.slice(0, SHOWN_CONVERSIONS).map((conversion) => (
        <ConversionRow key={conversion.id} {...conversion} />
      ))}
    </div>
  )
}

/**
 * A Map, since the status is looked up as plain text: an object would also answer to inherited
 * names such as "constructor".
 */
const badges = new Map<string, { variant: 'success' | 'secondary'; icon: LucideIcon }>([
  ['completed', { variant: 'success', icon: Check }],
  ['pending', { variant: 'secondary', icon: Clock }],
])
/**
 * For every status that the map doesn't know, so a new one looks like a failure until it gets an
 * entry above.
 */
const otherBadge = { variant: 'destructive', icon: X } as const

function ConversionRow({ id, dollars, coins, status, createdAt }: Conversion) {
  // English shows the status as it came; other languages look up its key under "wallet." and pass
  // the raw status along as the fallback.
  const { textOr, language } = useI18n()
  const { fromDollars } = useWalletMoney()
  const { variant, icon: Icon } = badges.get(status) ?? otherBadge
  return (
    <ListRow
      className="sm:px-5"
      media={<ArrowRightLeft className="size-5 shrink-0 text-muted-foreground" aria-hidden />}
      title={
        <span dir="ltr" className="flex flex-wrap items-center gap-x-1.5 rtl:justify-end">
          <Money>{fromDollars(dollars)}</Money>
          <ArrowRight className="size-3.5 text-muted-foreground" aria-label="→" />
          <ProjectCurrencyAmount amount={coins} />
        </span>
      }
      description={walletMoment(createdAt, language)}
      end={
        <Badge variant={variant}>
          <Icon aria-hidden /> {language === 'en' ? status : textOr(`wallet.${status}`, status)}
        </Badge>
      }
      data-testid={`row-conversion-${id}`}
    />
  )
}

/** "1 EGP = 2.0000" and the coin. */
export function CoinRate({ currency, rate, coin }: { currency: string; rate: number; coin: CoinSettings }) {
  // The rate is units of the currency for one dollar and must be above 0. With 100 coins to the
  // dollar and 50 EGP to the dollar, 100 / 50 writes "1 EGP = 2.0000". The fee isn't taken off
  // here.
  return (
    <Money>
      1 {currency} = {(coin.coinsPerDollar / rate).toFixed(4)} <ProjectCurrencySymbol />
    </Money>
  )
}
