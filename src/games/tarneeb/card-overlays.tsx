import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { PlayingCard, Suit } from '@/games/cards/cards'
import { SuitMark } from '@/games/cards/suit-mark'
import { TrickCards } from '@/games/cards/trick-cards'
import { playedRanks, remainingCards } from '@/games/tarneeb/table-memory'
import { TapOverlay } from '@/games/tarneeb/tap-overlay'
import { cardName } from '@/games/tarneeb/tarneeb-suits'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'

interface LastTrickOverlayProps {
  table: TarneebTable
  nameOf: (playerId: string) => string
  onClose: () => void
}

type LastTrickProps = Pick<LastTrickOverlayProps, 'table' | 'nameOf'> & { isSmall?: boolean }

export function LastTrick({ table: { lastTrick, lastTrickWinner }, ...props }: LastTrickProps) {
  const { t } = useI18n()
  return <TrickCards trick={lastTrick} winnerId={lastTrickWinner} cardName={(card) => cardName(card, t)} {...props} />
}

export function LastTrickOverlay({ table, nameOf, onClose }: LastTrickOverlayProps) {
  const { t } = useI18n()
  return (
    <TapOverlay title={t('baloot.lastTrick')} onClose={onClose}>
      <LastTrick table={table} nameOf={nameOf} />
    </TapOverlay>
  )
}

interface SeenCardsProps {
  table: TarneebTable
  played: readonly PlayingCard[]
  onClose: () => void
}

const HIGH_RANKS = new Set(['A', 'K', 'Q'])

export function PlayedCardsOverlay({ table, played, onClose }: SeenCardsProps) {
  const { localized } = useI18n()
  return (
    <TapOverlay
      title={localized('Played Cards', 'الأوراق الملعوبة')}
      badge={<Badge variant="secondary">{played.length}</Badge>}
      staysOnPress
      onClose={onClose}
    >
      <SuitColumns trumpSuit={table.trumpSuit}>
        {(suit) => {
          const ranks = playedRanks(suit, played)
          return ranks.length === 0
            ? '—'
            : ranks.map((rank) => (
                <span key={rank} className={cn(HIGH_RANKS.has(rank) && 'font-semibold underline underline-offset-2')}>
                  {rank}
                </span>
              ))
        }}
      </SuitColumns>
    </TapOverlay>
  )
}

export function HighCardsOverlay({ table, played, onClose }: SeenCardsProps) {
  const { localized } = useI18n()
  return (
    <TapOverlay title={localized('High Cards Remaining', 'الأوراق العالية المتبقية')} staysOnPress onClose={onClose}>
      <SuitColumns trumpSuit={table.trumpSuit}>
        {(suit) => <HighCardsTracker suit={suit} played={played} table={table} />}
      </SuitColumns>
    </TapOverlay>
  )
}

function HighCardsTracker({ suit, played, table }: { suit: Suit; played: readonly PlayingCard[]; table: TarneebTable }) {
  const { localized } = useI18n()
  const { honours, count } = remainingCards(suit, played, table)
  return (
    <>
      {honours.length === 0 && <span className="text-success">✓</span>}
      {honours.map((rank) => (
        <b key={rank} className="font-semibold">
          {rank}
        </b>
      ))}
      <span className="mt-auto text-xs text-muted-foreground">{localized(`${count} left`, `الباقي: ${count}`)}</span>
    </>
  )
}

const COLUMNS: readonly Suit[] = ['spades', 'hearts', 'diamonds', 'clubs']

function SuitColumns({ trumpSuit, children }: { trumpSuit: Suit | null; children: (suit: Suit) => ReactNode }) {
  return (
    <div dir="ltr" className="grid grid-cols-4 gap-2">
      {COLUMNS.map((suit) => (
        <div
          key={suit}
          className={cn(
            'tabular flex flex-col items-center gap-0.5 rounded-md bg-muted py-2 text-sm',
            suit === trumpSuit && 'ring-2 ring-warning',
          )}
        >
          <span className="mb-1 flex h-6 items-center gap-1">
            <SuitMark suit={suit} className="size-5" />
            {suit === trumpSuit && <span aria-hidden>👑</span>}
          </span>
          {children(suit)}
        </div>
      ))}
    </div>
  )
}
