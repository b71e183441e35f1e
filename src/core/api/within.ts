/** The server stayed silent for too long. */
export class NoAnswer extends Error {}

/** Cancels what takes longer than that many milliseconds, so that a late answer changes nothing. */
export async function within<T>(limit: number, ask: (signal: AbortSignal) => Promise<T>): Promise<T> {
  const request = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new NoAnswer())
      request.abort()
    }, limit)
  })
  try {
    return await Promise.race([ask(request.signal), silence])
  } finally {
    clearTimeout(timer)
  }
}
