/*
 * Turns changing table facts into news for listeners. The state holds the facts last told; when a
 * render brings different ones, the two are compared and the result replaces the old news.
 */
import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { tableNews, type TableFacts } from '@/games/backgammon/backgammon-news'
import type { Side } from '@/games/backgammon/sides'
import { type Refusal, TableStatus } from '@/games/match/table-status'

interface BackgammonStatusProps {
  facts: TableFacts
  viewer: Side
  /** Null for a spectator. */
  player: Side | null
  refusal: Refusal | null
  /** Of the listener's own turn. */
  secondsLeft: number | null
}

/** What is rolled, moved and offered, for those who listen. */
export function BackgammonStatus({ facts, viewer, player, refusal, secondsLeft }: BackgammonStatusProps) {
  const i18n = useI18n()
  // Compared by content, so an equal but new facts object tells nothing again.
  const key = JSON.stringify(facts)
  const [told, setTold] = useState(() => {
    // Blank dice and turn make the opening turn and roll count as new; the position is the same,
    // so no moves are told.
    const news = tableNews({ ...facts, dice: [], currentTurn: null }, facts, viewer, player, i18n)
    return { key, facts, news, event: 0 }
  })
  // Setting state while rendering ends here because the new key is stored with it.
  if (told.key !== key) {
    setTold({ key, facts, news: tableNews(told.facts, facts, viewer, player, i18n), event: told.event + 1 })
  }
  return <TableStatus event={told.event} news={told.news} refusal={refusal} secondsLeft={secondsLeft} />
}
