const MOST_FAILURES = 15
const LONGEST_WAIT = 30_000

/** The wait after so many failed connections in a row; null gives up. */
export function reconnectDelay(failures: number): number | null {
  return failures < MOST_FAILURES ? Math.min(2000 * 1.5 ** failures, LONGEST_WAIT) : null
}
