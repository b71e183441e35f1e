/** Toasts lie above everything: using one must not close what is open below. */
export function isToastPress(event: Event): boolean {
  return event.target instanceof Element && event.target.closest('[data-toasts]') !== null
}
