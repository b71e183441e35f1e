/** A difference that shrinks by more means that somebody has set this device's clock. */
const CLOCK_CHANGED = 3000

let offset: number | null = null

/** A `Date` header is cut to whole seconds, so the largest difference seen is the nearest one. */
export function noteServerDate(response: Response): void {
  const sent = Date.parse(response.headers.get('Date') ?? '')
  if (Number.isNaN(sent)) return
  const seen = sent - Date.now()
  if (offset === null || seen > offset || offset - seen > CLOCK_CHANGED) offset = seen
}

/** The server's time in milliseconds, for countdowns that start at a server time. */
export function serverNow(): number {
  return Date.now() + (offset ?? 0)
}
