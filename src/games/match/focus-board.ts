import { moveFocus } from '@/kit/move-focus'

/** What a table is played by (its squares, points or cards) is a group that carries `data-board`. */
export const focusBoard = (): void => moveFocus(document.querySelector<HTMLElement>('[data-board]'))

/** As the `ref` of a button that goes when it is pressed: the board has the focus then, and not the top of the page. */
export const leavesFocusToBoard = (part: HTMLElement | null) => () => {
  if (part?.contains(document.activeElement)) queueMicrotask(focusBoard)
}

/** As the `ref` of what lies over the table for a while. */
export const holdsFocus = (part: HTMLElement | null) => {
  moveFocus(part)
  return leavesFocusToBoard(part)
}
