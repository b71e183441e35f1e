/**
 * Moves the keyboard when the page changes by itself: to a heading, a group or a field rather than a button, which the next
 * press of a key would press, and never out of a field, in which somebody may be writing.
 */
export function moveFocus(place: HTMLElement | null | undefined): void {
  if (!place || document.activeElement?.matches('input, textarea, select, [contenteditable]')) return
  if (place.tabIndex < 0) place.tabIndex = -1
  place.focus({ preventScroll: true })
}
