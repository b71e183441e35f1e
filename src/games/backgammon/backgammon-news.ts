import type { I18n } from '@/core/translation/i18n-provider'
import { rearranged } from '@/games/backgammon/checkers'
import { ENTRY, EXIT, type Position, type Side } from '@/games/backgammon/sides'
import { pointLabel } from '@/games/backgammon/table-places'

/** What somebody who only listens has to know of the table. */
export interface TableFacts {
  position: Position
  dice: readonly number[]
  currentTurn: Side | null
  cube: number
  /** The side that waits for an answer to its double. */
  doubledBy: Side | null
}

interface CheckerMove {
  side: Side
  from: number
  to: number
}

/** The checkers that stand elsewhere than before; a hit one comes after the one that has hit it. */
function movesBetween(before: Position, after: Position, mover: Side | null): CheckerMove[] {
  const checkers = rearranged([], before)
  const moves = rearranged(checkers, after).flatMap(({ side, point: to }, index) => {
    const from = checkers[index]?.point
    return from === undefined || from === to ? [] : [{ side, from, to }]
  })
  return moves.toSorted((one, other) => Number(other.side === mover) - Number(one.side === mover))
}

/** What is new on the table, in words; the points have the numbers that the viewer's board shows. */
export function tableNews(
  before: TableFacts,
  after: TableFacts,
  viewer: Side,
  player: Side | null,
  { t }: Pick<I18n, 't'>,
): string[] {
  const { currentTurn, dice, cube, doubledBy } = after
  const nameOf = (side: Side, point: number) => {
    if (point === ENTRY[side]) return t('backgammon.onBar')
    return point === EXIT[side] ? t('backgammon.off') : pointLabel(viewer, point)
  }
  const news = movesBetween(before.position, after.position, before.currentTurn).map(({ side, from, to }) =>
    t('game.moved', { piece: t(`backgammon.${side}`), from: nameOf(side, from), to: nameOf(side, to) }),
  )
  const isNewTurn = before.currentTurn !== currentTurn
  if (cube !== before.cube) news.push(t('backgammon.doublingCubeValue', { value: cube }))
  if (isNewTurn && player !== null && currentTurn === player) news.push(t('backgammon.yourTurn'))
  if (currentTurn !== null && dice.length > 0 && (isNewTurn || before.dice.length === 0)) {
    news.push(`${t(`backgammon.${currentTurn}`)}: ${t('backgammon.diceResult', { dice: dice.join(', ') })}`)
  }
  // Only for the side that doubles: the other one reads the offer itself.
  if (doubledBy !== null && doubledBy === player && before.doubledBy === null) {
    news.push(`${t('backgammon.double')}: ${cube * 2}`, t('challenge.waitingResponse'))
  }
  return news
}
