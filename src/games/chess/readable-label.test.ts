/*
 * Checks that the adjusted coordinate colours of the board themes reach the required contrast on
 * both kinds of square.
 */
import { expect, test } from 'vitest'
import { BOARD_THEMES } from '@/games/chess/board-themes'
import { contrastOf, readableLabel, readColor } from '@/games/chess/readable-label'

test('every theme has coordinates that can be read on their squares', () => {
  for (const { id, labelLight, lightSquare, labelDark, darkSquare } of BOARD_THEMES) {
    for (const [label, square] of [[labelLight, lightSquare], [labelDark, darkSquare]] as const) {
      // The label is read back from its hex text, so the rounding of the channels is tested too.
      // The message names the theme and label that failed.
      expect(contrastOf(readColor(readableLabel(label, square)), readColor(square)), `${id} ${label}`).toBeGreaterThanOrEqual(4.5)
    }
  }
  // A colour that is clear enough stays as the theme has it.
  expect(readColor(readableLabel('#c8ccd0', '#2c3e50'))).toEqual([0xc8, 0xcc, 0xd0])
})
