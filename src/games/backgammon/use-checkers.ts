import { useState } from 'react'
import { type Checker, rearranged } from '@/games/backgammon/checkers'
import type { Position } from '@/games/backgammon/sides'

/** The checkers of a position, with the ids that they had in the one before. */
export function useCheckers(position: Position): readonly Checker[] {
  const key = JSON.stringify(position)
  const [shown, setShown] = useState(() => ({ key, checkers: rearranged([], position) }))
  if (shown.key !== key) setShown({ key, checkers: rearranged(shown.checkers, position) })
  return shown.checkers
}
