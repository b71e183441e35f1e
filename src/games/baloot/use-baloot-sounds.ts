import { useEffect, useEffectEvent, useRef } from 'react'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { NOTHING_HEARD, tableSounds } from '@/games/baloot/table-sounds'
import { cardGameSounds } from '@/games/match/game-sounds'
import { useGameStartSound } from '@/games/match/use-game-start-sound'

interface MatchFacts {
  /** Null before the first valid view. */
  table: BalootTable | null
  /** Null until the match has ended. */
  hasWon: boolean | null
}

export function useBalootSounds({ table, hasWon }: MatchFacts): void {
  const heard = useRef(NOTHING_HEARD)
  useGameStartSound(table !== null && hasWon === null, cardGameSounds)

  const follow = useEffectEvent(() => {
    if (table === null) return
    const next = tableSounds(heard.current, table)
    heard.current = next.heard
    for (const sound of next.sounds) cardGameSounds[sound]()
  })
  useEffect(() => follow(), [table?.round, table?.tricksWon.team0, table?.tricksWon.team1, table?.projects.length])
  useEffect(() => {
    if (hasWon !== null) cardGameSounds[hasWon ? 'victory' : 'defeat']()
  }, [hasWon])
}

/** Every card that comes to the table sounds once. */
export function useCardSound(trickLength: number): void {
  const lastLength = useRef(0)
  useEffect(() => {
    if (trickLength > lastLength.current) cardGameSounds.playCard()
    lastLength.current = trickLength
  }, [trickLength])
}
