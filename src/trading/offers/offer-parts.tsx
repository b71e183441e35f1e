import { Star } from 'lucide-react'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Money } from '@/kit/money'
import { tints } from '@/kit/tints'
import { WrittenText } from '@/kit/written-text'
import type { P2POffer, TradeSide } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

/** Who takes an offer to sell buys. */
export const takerSide = ({ type }: Pick<P2POffer, 'type'>): TradeSide => (type === 'sell' ? 'buy' : 'sell')

/** Whether the player who reads it buys or sells. */
export function SideBadge({ type }: { type: TradeSide }) {
  const { t } = useI18n()
  return <Badge variant={type === 'buy' ? 'default' : 'secondary'}>{type === 'buy' ? t('p2p.buy') : t('p2p.sell')}</Badge>
}

const SHOWN = 2

export function MethodBadges({ names, count = String }: { names: readonly string[]; count?: (more: number) => string }) {
  return (
    <span className="flex min-w-0 flex-wrap gap-1.5">
      {names.slice(0, SHOWN).map((name) => (
        <Badge key={name} variant="outline" className="h-auto min-h-6 max-w-full shrink rounded-xl py-0.5 whitespace-normal">
          <span dir="auto" className="line-clamp-2 wrap-anywhere">
            <WrittenText>{name.replace('_', ' ')}</WrittenText>
          </span>
        </Badge>
      ))}
      {names.length > SHOWN && (
        <Badge variant="outline">
          <bdi>+{count(names.length - SHOWN)}</bdi>
        </Badge>
      )}
    </span>
  )
}

/** "★ 4.97 • 1,284 trades" */
export function TraderRating({ offer, children }: { offer: P2POffer; children?: ReactNode }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  return (
    <span className="flex flex-wrap items-center gap-x-1.5 text-xs text-muted-foreground">
      <Star className={`size-3.5 fill-current ${tints.amber.text}`} aria-hidden />
      <bdi className="tabular text-foreground">{texts.number(offer.rating, 2, 2)}</bdi>
      <span aria-hidden>•</span>
      <span>
        {texts.count(offer.completedTrades)} {t('p2p.trades')}
      </span>
      {children}
    </span>
  )
}

/** The smallest and the largest trade, one after the other in the direction of the page. */
export function OfferLimits({
  offer,
  className,
}: {
  offer: Pick<P2POffer, 'minLimit' | 'maxLimit' | 'currency'>
  className?: string
}) {
  const texts = useTradingTexts()
  const [least, most] = texts.limits(offer.minLimit, offer.maxLimit, offer.currency).split(' - ')
  return (
    <span className={className}>
      <Money>{least}</Money> - <Money>{most}</Money>
    </span>
  )
}

/** A name in a list of choices: a long one loses its end, whatever it is written in. */
export function OptionName({ children }: { children: string }) {
  return (
    <span className="flex min-w-0">
      <bdi className="min-w-0 truncate">
        <WrittenText>{children}</WrittenText>
      </bdi>
    </span>
  )
}

/** One figure of an offer's card. */
export function OfferFigure({ label, testId, children }: { label: string; testId?: string; children: ReactNode }) {
  return (
    <div className="flex min-w-0 flex-1 flex-col gap-0.5">
      <dt className="text-xs text-muted-foreground">{label}</dt>
      <dd className="min-w-0 wrap-anywhere">
        <Money className="font-semibold whitespace-normal" data-testid={testId}>
          {children}
        </Money>
      </dd>
    </div>
  )
}
