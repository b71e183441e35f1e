import { useEffect, useEffectEvent, useRef } from 'react'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { NOTHING_SOUNDED, soundsOf } from '@/games/baloot/match-sounds'
import { cardGameSounds } from '@/games/match/game-sounds'
import { useGameStartSound } from '@/games/match/use-game-start-sound'

interface MatchFacts {
  /** Null before the first valid view. */
  table: BalootTable | null
  /** Null until the match has ended. */
  hasWon: boolean | null
}

export function useMatchSounds({ table, hasWon }: MatchFacts): void {
  const last = useRef(NOTHING_SOUNDED)
  useGameStartSound(table !== null && hasWon === null, cardGameSounds)

  const follow = useEffectEvent(() => {
    if (table === null) return
    const next = soundsOf(last.current, table)
    last.current = next.last
    for (const sound of next.sounds) cardGameSounds[sound]()
  })
  useEffect(() => follow(), [table?.round, table?.tricksWon.team0, table?.tricksWon.team1, table?.projects.length])
  useEffect(() => {
    if (hasWon !== null) cardGameSounds[hasWon ? 'victory' : 'defeat']()
  }, [hasWon])
}
