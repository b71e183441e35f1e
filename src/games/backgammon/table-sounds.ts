import type { BackgammonView } from '@/games/backgammon/backgammon-view'
import type { PerSide } from '@/games/backgammon/sides'

type TableSound = 'diceRoll' | 'bearOff' | 'hit' | 'move' | 'doubleOffer'

/** What the last view was like, for which the sounds have been heard. */
interface Heard {
  dice: number
  borneOff: PerSide
  isOffered: boolean
  /** Null until a view of the running game has been seen. */
  table: { board: string; bar: PerSide } | null
}

export const NOTHING_HEARD: Heard = { dice: 0, borneOff: { white: 0, black: 0 }, isOffered: false, table: null }

const hasRisen = (before: PerSide, { white, black }: PerSide) => white > before.white || black > before.black

interface Hearing {
  heard: Heard
  sounds: TableSound[]
}

export function tableSounds(heard: Heard, view: BackgammonView, isRunning: boolean): Hearing {
  const { dice, borneOff, bar, cubeOffered } = view
  const board = view.board.join()
  const sounds: TableSound[] = []
  if (dice.length > 0 && dice.length !== heard.dice) sounds.push('diceRoll')
  if (hasRisen(heard.borneOff, borneOff)) sounds.push('bearOff')
  if (isRunning && heard.table !== null) {
    if (hasRisen(heard.table.bar, bar)) sounds.push('hit')
    else if (board !== heard.table.board) sounds.push('move')
  }
  if (cubeOffered && !heard.isOffered) sounds.push('doubleOffer')
  const table = isRunning ? { board, bar } : heard.table
  return { heard: { dice: dice.length, borneOff, isOffered: cubeOffered, table }, sounds }
}
