/*
 * Draws the rolled dice, each as nine cells of which some carry a pip. Used dice stay in the row
 * and are told as used, so the whole roll remains readable.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import styles from '@/games/backgammon/backgammon.module.css'
import type { Side } from '@/games/backgammon/sides'

/** The cells of a 3 × 3 grid that carry a pip, by the value of the die. */
const PIPS: Readonly<Record<number, readonly number[]>> = {
  1: [4],
  2: [0, 8],
  3: [0, 4, 8],
  4: [0, 2, 6, 8],
  5: [0, 2, 4, 6, 8],
  6: [0, 2, 3, 5, 6, 8],
}
/**
 * Every cell is rendered, with or without a pip, to keep the grid positions: a 2 fills cells 0 and
 * 8 and leaves seven empty.
 */
const CELLS = [0, 1, 2, 3, 4, 5, 6, 7, 8]

interface DiceProps {
  dice: readonly number[]
  diceUsed: readonly boolean[]
  /** Whose dice these are. */
  side: Side
}

export function Dice({ dice, diceUsed, side }: DiceProps) {
  const { t } = useI18n()
  // Without dice the element remains but has neither role nor name, so no empty group is
  // announced.
  const hasDice = dice.length > 0
  return (
    <div
      role={hasDice ? 'group' : undefined}
      aria-label={hasDice ? t('backgammon.diceResult', { dice: dice.join(', ') }) : undefined}
      className="flex gap-1"
    >
      {dice.map((value, index) => (
        <Die key={`${index}:${value}`} value={value} index={index} isUsed={diceUsed[index] ?? false} side={side} />
      ))}
    </div>
  )
}

interface DieProps {
  value: number
  index: number
  isUsed: boolean
  side: Side
}

function Die({ value, index, isUsed, side }: DieProps) {
  const { t } = useI18n()
  // A value outside 1 to 6 gives a blank die instead of an error.
  const pips = PIPS[value] ?? []
  // Spoken numbering starts at 1, the test id at 0.
  const label = `${t('backgammon.die')} ${index + 1}: ${value}`
  return (
    <span
      role="img"
      aria-label={isUsed ? `${label} (${t('backgammon.used')})` : label}
      data-side={side}
      data-used={isUsed}
      className={styles.die}
      data-testid={`backgammon-die-${index}`}
    >
      {CELLS.map((cell) => (
        <i key={cell} className={pips.includes(cell) ? styles.pip : undefined} />
      ))}
    </span>
  )
}
