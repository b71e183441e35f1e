import { Hourglass } from 'lucide-react'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { type Suit, SUITS } from '@/games/cards/cards'
import { SuitMark } from '@/games/cards/suit-mark'
import { isOnMyTeam } from '@/games/cards/trick-table'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import { CountdownBadge } from '@/games/tarneeb/countdown-badge'
import { BIDS, lowestBid } from '@/games/tarneeb/tarneeb-rules'
import { SUIT_SYMBOLS, suitName } from '@/games/tarneeb/tarneeb-suits'
import { suggestBid, suggestTrumpSuit } from '@/games/tarneeb/tarneeb-suggestions'
import type { TarneebBid, TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { ScrollArea } from '@/kit/scroll-area'

interface AuctionPanelProps {
  table: TarneebTable
  nameOf: (playerId: string) => string
  secondsLeft: number
}

interface PanelProps {
  title: ReactNode
  children: ReactNode
}

/** No higher than its content: players look at the table behind it while they bid. */
function Panel({ title, children }: PanelProps) {
  const { dir } = useI18n()
  return (
    <div className="pointer-events-none absolute inset-0 z-10 flex items-end justify-center p-2">
      <section
        dir={dir}
        className="pointer-events-auto flex max-h-full w-full max-w-sm animate-enter flex-col gap-2.5 overflow-y-auto rounded-lg border bg-popover p-3 shadow-xl shadow-black/40 sm:max-w-xl sideways:max-w-3xl"
      >
        <header className="flex flex-wrap items-center gap-2 short:sr-only sideways:sr-only">{title}</header>
        {children}
      </section>
    </div>
  )
}

/** In a small window the table's top bar shows the time instead. */
const PanelClock = ({ seconds }: { seconds: number }) => (
  <CountdownBadge seconds={seconds} className="short:hidden sideways:hidden" />
)

function Suggestion({ children }: { children: ReactNode }) {
  const { localized } = useI18n()
  return (
    <Badge className="self-center">
      💡 {localized('Suggested: ', 'مقترح: ')}
      {children}
    </Badge>
  )
}

interface BiddingPanelProps extends AuctionPanelProps {
  onBid: (bid: number | null) => void
}

export function BiddingPanel({ table, nameOf, secondsLeft, onBid }: BiddingPanelProps) {
  const { t, localized } = useI18n()
  const { bids, highestBid, isMyTurn, turnPlayer, round } = table
  const suggestion = isMyTurn ? suggestBid(table) : null
  return (
    <Panel
      title={
        <>
          <h2 className="flex-1 text-base font-semibold">{localized('Bidding Phase', 'مرحلة المزايدة')}</h2>
          <Badge variant="secondary">
            {t('tarneeb.round')} {round}
          </Badge>
          <PanelClock seconds={secondsLeft} />
        </>
      }
    >
      {bids.length > 0 && <BidList table={table} nameOf={nameOf} />}
      <div className="flex flex-wrap items-center justify-center gap-x-4 gap-y-1">
        {highestBid && (
          <p className="flex flex-wrap items-baseline justify-center gap-x-1.5 text-sm">
            {localized('Highest bid:', 'أعلى طلب:')}
            <b className="tabular text-base">{highestBid.bid}</b>
            <span className="text-xs text-muted-foreground">{nameOf(highestBid.playerId)}</span>
          </p>
        )}
        <p className={cn('text-sm', isMyTurn ? 'font-semibold text-primary-text' : 'text-muted-foreground')}>
          {isMyTurn
            ? localized('🎯 Your turn to bid!', '🎯 دورك في المزايدة!')
            : localized(`Waiting for ${nameOf(turnPlayer)}...`, `بانتظار ${nameOf(turnPlayer)}...`)}
        </p>
        {suggestion !== null && <Suggestion>{suggestion}</Suggestion>}
      </div>
      {isMyTurn && <BidButtons table={table} suggestion={suggestion} onBid={onBid} />}
    </Panel>
  )
}

/** A few rows; a longer list starts at its end, so that the latest bid is in sight. */
function BidList({ table, nameOf }: Pick<AuctionPanelProps, 'table' | 'nameOf'>) {
  const { t } = useI18n()
  const text = ({ bid }: TarneebBid) => (bid !== null && bid > 0 ? bid : t('tarneeb.pass'))
  return (
    <ScrollArea className="flex max-h-23 shrink-0 flex-col-reverse short:max-h-15 sideways:max-h-7">
      <ol className="flex flex-wrap justify-center gap-1">
        {table.bids.map((entry, index) => (
          <li key={index} className="flex h-7 shrink-0 items-center gap-1 rounded-full bg-muted ps-1.5 pe-0.5 text-xs">
            <span
              aria-hidden
              className={cn(
                'size-2 rounded-full',
                isOnMyTeam(table, entry.playerId) ? 'bg-(--own-team)' : 'bg-(--other-team)',
              )}
            />
            <bdi className="max-w-16 truncate">{nameOf(entry.playerId)}</bdi>
            <b className="tabular rounded-full bg-background px-1.5 leading-5 font-semibold">{text(entry)}</b>
          </li>
        ))}
      </ol>
    </ScrollArea>
  )
}

interface BidButtonsProps extends Pick<BiddingPanelProps, 'table' | 'onBid'> {
  suggestion: number | null
}

function BidButtons({ table, suggestion, onBid }: BidButtonsProps) {
  const { t } = useI18n()
  return (
    <div ref={leavesFocusToBoard} className="grid grid-cols-4 gap-2 sm:grid-cols-8">
      {BIDS.map((bid) => (
        <Button
          key={bid}
          variant={bid === suggestion ? 'default' : 'secondary'}
          disabled={bid < lowestBid(table.highestBid)}
          onClick={() => onBid(bid)}
          data-testid={`button-bid-${bid}`}
          className="tabular h-auto min-h-13 px-0 text-base sm:min-h-11 short:min-h-11"
        >
          {bid}
        </Button>
      ))}
      <Button
        variant="outline"
        onClick={() => onBid(null)}
        data-testid="button-pass"
        className="h-auto min-h-13 px-0 sm:min-h-11 short:min-h-11"
      >
        {t('tarneeb.pass')} ✋
      </Button>
    </div>
  )
}

interface TrumpPanelProps extends Omit<AuctionPanelProps, 'nameOf'> {
  onChoose: (suit: Suit) => void
}

export function TrumpPanel({ table, secondsLeft, onChoose }: TrumpPanelProps) {
  const { t, localized } = useI18n()
  const bid = table.highestBid?.bid ?? '?'
  const suggestion = suggestTrumpSuit(table)
  return (
    <Panel
      title={
        <>
          <h2 className="flex-1 text-base font-semibold">{localized('Choose Trump Suit', 'اختر الحكم')}</h2>
          <PanelClock seconds={secondsLeft} />
        </>
      }
    >
      <p className="text-center text-sm text-muted-foreground">
        {localized(`You won the bid with ${bid} — choose trump`, `فزت بالمزايدة بـ ${bid} — اختر الحكم`)}
      </p>
      {suggestion && (
        <Suggestion>
          {suitName(suggestion, t)} {SUIT_SYMBOLS[suggestion]}
        </Suggestion>
      )}
      <div ref={leavesFocusToBoard} className="grid grid-cols-2 gap-2 sideways:grid-cols-4">
        {SUITS.map((suit) => (
          <Button
            key={suit}
            variant="secondary"
            onClick={() => onChoose(suit)}
            data-testid={`button-trump-${suit}`}
            className={cn('h-auto min-h-14 flex-wrap gap-x-1.5 gap-y-0 px-2', suit === suggestion && 'ring-2 ring-ring')}
          >
            <SuitMark suit={suit} className="size-6" />
            {suitName(suit, t)}
            <span className="tabular text-muted-foreground">({table.hand.filter((card) => card.suit === suit).length})</span>
          </Button>
        ))}
      </div>
    </Panel>
  )
}

/** Lets presses through to the table. */
export function TrumpWait({ table, nameOf, secondsLeft }: AuctionPanelProps) {
  const { localized, dir } = useI18n()
  const name = nameOf(table.turnPlayer)
  return (
    <div className="pointer-events-none absolute inset-x-0 top-24 bottom-0 z-10 flex items-center justify-center p-2">
      <p
        dir={dir}
        className="flex animate-enter items-center gap-2 rounded-lg border bg-popover px-4 py-3 text-sm shadow-xl shadow-black/40"
      >
        <Hourglass className="size-5 shrink-0 text-warning" aria-hidden />
        {localized(`${name} is choosing trump suit...`, `${name} يختار الحكم...`)}
        <PanelClock seconds={secondsLeft} />
      </p>
    </div>
  )
}
