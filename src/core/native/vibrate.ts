/** Browsers refuse, and complain about, a vibration before the user has touched the page. */
export function vibrate(pattern: number | number[]): void {
  if ('vibrate' in navigator && navigator.userActivation?.hasBeenActive) navigator.vibrate(pattern)
}
