import { useEffect, useEffectEvent, useRef } from 'react'
import type { BackgammonView } from '@/games/backgammon/backgammon-view'
import { NOTHING_HEARD, tableSounds } from '@/games/backgammon/table-sounds'
import { backgammonSounds } from '@/games/match/game-sounds'
import type { GameResult } from '@/games/match/match-records'
import { useGameStartSound } from '@/games/match/use-game-start-sound'

/** The sounds of a whole game: its start, everything on the table and the result. */
export function useBackgammonSounds(
  view: BackgammonView | null,
  isRunning: boolean,
  result: GameResult | null,
  userId: string,
): void {
  const heard = useRef(NOTHING_HEARD)
  useGameStartSound(isRunning, backgammonSounds)

  const soundView = useEffectEvent(() => {
    if (view === null) return
    const next = tableSounds(heard.current, view, isRunning)
    heard.current = next.heard
    for (const sound of next.sounds) backgammonSounds[sound]()
  })
  useEffect(() => soundView(), [view?.board, view?.dice, view?.cubeOffered])

  const winner = result?.winner
  useEffect(() => {
    if (winner === undefined || winner === null) return
    if (winner === userId) backgammonSounds.victory()
    else backgammonSounds.defeat()
  }, [winner, userId])
}
