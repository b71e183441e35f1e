const timers = new Set<ReturnType<typeof setTimeout>>()

export function wait(ms: number): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => {
      timers.delete(timer)
      resolve()
    }, ms)
    timers.add(timer)
  })
}

/** Whatever waits never goes on, so that an earlier game can't reach into a new one. */
export function endTimers(): void {
  timers.forEach(clearTimeout)
  timers.clear()
}
