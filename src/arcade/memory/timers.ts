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

/** Whatever waits stops there for good: nothing of an earlier game reaches into a new one. */
export function endTimers(): void {
  timers.forEach(clearTimeout)
  timers.clear()
}
