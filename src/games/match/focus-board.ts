/** The squares, points or cards of a table carry `data-board`, and can be focused as a whole with a `tabIndex` of -1. */
export function focusBoard(): void {
  const board = document.querySelector<HTMLElement>('[data-board]')
  const place = board?.querySelector<HTMLElement>('button:not(:disabled, [tabindex="-1"])')
  ;(place ?? board)?.focus()
}

/** As the `ref` of a button that goes when it is pressed: the board has the focus then, and not the top of the page. */
export const leavesFocusToBoard = (part: HTMLElement | null) => () => {
  if (part?.contains(document.activeElement)) queueMicrotask(focusBoard)
}
