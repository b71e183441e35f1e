import { Refusal } from './refusal'

/** As every answer carries times. */
export const isoTime = (time: number): string => new Date(time).toISOString()

/** Timers take no longer time: one that did would run at once. */
const LONGEST_TIMER = 2 ** 31 - 1

interface Task {
  at: number
  run: () => void
  timer?: ReturnType<typeof setTimeout>
}

/** The platform's own time, which a test can move on, and what is to happen in it. */
export class Clock {
  private ahead = 0
  private isStopped = false
  private readonly tasks = new Set<Task>()

  now(): number {
    return Date.now() + this.ahead
  }

  /** Whatever falls due on the way happens at once. */
  advance(milliseconds: number): void {
    this.ahead += milliseconds
    for (const task of [...this.tasks].sort((one, other) => one.at - other.at)) this.wait(task)
  }

  /** Runs once after that time, unless the returned function is called before. Nothing runs after the platform's end. */
  after(milliseconds: number, run: () => void): () => void {
    const task: Task = { at: this.now() + milliseconds, run }
    this.tasks.add(task)
    this.wait(task)
    return () => this.drop(task)
  }

  every(milliseconds: number, run: () => void): () => void {
    let cancel = () => {}
    const next = () => {
      cancel = this.after(milliseconds, () => {
        next()
        run()
      })
    }
    next()
    return () => cancel()
  }

  stop(): void {
    this.isStopped = true
    for (const task of this.tasks) this.drop(task)
  }

  private wait(task: Task): void {
    clearTimeout(task.timer)
    if (this.isStopped) return this.drop(task)
    const left = task.at - this.now()
    if (left > 0) task.timer = setTimeout(() => this.wait(task), Math.min(left, LONGEST_TIMER)).unref()
    else this.carryOut(task)
  }

  private carryOut(task: Task): void {
    if (!this.tasks.has(task)) return
    this.drop(task)
    try {
      task.run()
    } catch (error) {
      // What the rules refuse to a seeded person simply doesn't happen.
      if (!(error instanceof Refusal)) console.error(error)
    }
  }

  private drop(task: Task): void {
    clearTimeout(task.timer)
    this.tasks.delete(task)
  }
}
