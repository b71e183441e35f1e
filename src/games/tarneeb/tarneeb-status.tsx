/*
 * Puts what happens at the table into words by comparing the facts of one render with those
 * before. `facts` holds what can change, `useTableNews` hands over the old and new sets, and the
 * callback returns lines in the order they should be heard, with false where there is nothing to
 * tell. The result goes to `TableStatus` along with the viewer's remaining seconds.
 */
import { type I18n, useI18n } from '@/core/translation/i18n-provider'
import { bySide } from '@/games/cards/seats'
import { trickNews } from '@/games/cards/trick-news'
import { tricksPlayed } from '@/games/cards/trick-table'
import { TableStatus } from '@/games/match/table-status'
import { useTableNews } from '@/games/match/use-table-news'
import type { EndedRound } from '@/games/tarneeb/table-memory'
import { namesTrump } from '@/games/tarneeb/tarneeb-rules'
import { cardName, suitName } from '@/games/tarneeb/tarneeb-suits'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { turnKey } from '@/games/tarneeb/use-turn-countdown'

interface TarneebStatusProps {
  table: TarneebTable
  /** The last round that has ended at this table. */
  ended: EndedRound | undefined
  /**
   * A running count; only a rise is told.
   */
  redeals: number
  nameOf: (playerId: string) => string
  secondsLeft: number
}

/**
 * Points are turned round to the viewer's side, so the own team comes first whichever team it is.
 */
function roundText({ round, points }: EndedRound, { myTeam }: TarneebTable, { t }: I18n): string {
  const { own, other } = bySide(points, myTeam)
  return `${t('tarneeb.round')} ${round}: ${t('tarneeb.yourTeam')} ${own}, ${t('tarneeb.opponentTeam')} ${other}`
}

/** What is bid, played and taken, for those who listen. */
export function TarneebStatus({ table, ended, redeals, nameOf, secondsLeft }: TarneebStatusProps) {
  const i18n = useI18n()
  const { t, localized } = i18n
  const { bids, trumpSuit, trick, lastTrick, lastTrickWinner, isMyTurn } = table
  // Only changes in these facts can become news. `turn` is null while others play, so each return
  // of the turn differs from what was before.
  const facts = {
    bids: bids.length,
    trumpSuit,
    trick: { trick, lastTrick, lastTrickWinner, taken: tricksPlayed(table) },
    round: ended?.round,
    redeals,
    turn: isMyTurn ? turnKey(table) : null,
  }
  const told = useTableNews(facts, (before, now) => {
    // The bids already told. From 2 to 3 bids only the third is read out; a shorter list means a
    // new auction and is read from its start.
    const heard = before !== null && before.bids <= now.bids ? before.bids : 0
    const isNewTurn = now.turn !== null && now.turn !== before?.turn
    // With nothing before, standing bids, trump and turn are told, but not a round that had
    // already ended.
    return [
      ...bids.slice(heard).map(({ playerId, bid }) => `${nameOf(playerId)}: ${bid !== null && bid > 0 ? bid : t('tarneeb.pass')}`),
      now.redeals > (before?.redeals ?? 0) && redealText(i18n),
      now.trumpSuit !== null && now.trumpSuit !== before?.trumpSuit && `${localized(t('tarneeb.trump'), 'الحكم')}: ${suitName(now.trumpSuit, t)}`,
      ...trickNews(before?.trick ?? null, now.trick, { nameOf, cardName: (card) => cardName(card, t), trickWon: t('baloot.trickWon') }),
      ended && before !== null && now.round !== before.round && roundText(ended, table, i18n),
      isNewTurn && t('tarneeb.yourTurn'),
      isNewTurn && namesTrump(table) && t('tarneeb.setTrump'),
    ]
  })
  return <TableStatus {...told} secondsLeft={isMyTurn ? secondsLeft : null} />
}

/**
 * Asks only for `localized`, so a caller needs no whole translation object.
 */
export const redealText = ({ localized }: Pick<I18n, 'localized'>) =>
  localized('All passed — Redealing!', 'الكل مرّر — إعادة التوزيع!')
