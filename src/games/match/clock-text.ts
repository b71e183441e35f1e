/** Minutes and seconds: 9.46 reads "0:09". */
export function formatClockShort(seconds: number): string {
  // Clamped at zero, so a clock that has run past its end still reads "0:00".
  const whole = Math.max(0, Math.floor(seconds))
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`
}
