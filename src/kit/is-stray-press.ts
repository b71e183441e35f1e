/** What has just opened takes no press yet. */
const isResting = (card: Element) => getComputedStyle(card).pointerEvents === 'none'

/** A press beside a dialog that doesn't close it: one on a toast, which lies above everything, or while the dialog rests. */
export function isStrayPress({ reason, event }: { reason: string; event: Event }): boolean {
  if (event.target instanceof Element && event.target.closest('[data-toasts]')) return true
  return reason === 'outside-press' && [...document.querySelectorAll('[role=dialog] > .rests')].some(isResting)
}
