import { setTimeout as wait } from 'node:timers/promises'
import type { NextFunction, Request, Response } from 'express'
import { matchesPath } from './requests'

export interface Fault {
  method?: string
  status?: number
  /** A text is sent as it stands, anything else as JSON. */
  body?: unknown
  /** In milliseconds. Without a status or a body the usual answer follows. */
  delay?: number
  /** Cuts the connection instead of answering. */
  drop?: true
  /** How many requests meet it; all of them when absent. */
  times?: number
}

/** Answers that go wrong on demand. */
export class Faults {
  private readonly active = new Set<{ path: string; fault: Fault; left: number }>()

  readonly add = (path: string, fault: Fault): (() => void) => {
    const entry = { path, fault, left: fault.times ?? Infinity }
    this.active.add(entry)
    return () => this.active.delete(entry)
  }

  readonly apply = async (request: Request, response: Response, next: NextFunction): Promise<void> => {
    const fault = this.take(request)
    if (fault === undefined) return next()
    if (fault.delay !== undefined) await wait(fault.delay, undefined, { ref: false })
    if (fault.drop) return void request.socket.destroy()
    if (fault.status === undefined && fault.body === undefined) return next()
    response.status(fault.status ?? 200)
    if (typeof fault.body === 'string') response.send(fault.body)
    else response.json(fault.body ?? { error: 'The platform failed on demand.' })
  }

  /** The newest fault first: a test overrides what it set up earlier. */
  private take({ method, path }: Request): Fault | undefined {
    const entry = [...this.active]
      .reverse()
      .find(({ fault, ...meant }) => matchesPath(meant.path, path) && (fault.method ?? method) === method)
    if (entry === undefined) return undefined
    entry.left -= 1
    if (entry.left <= 0) this.active.delete(entry)
    return entry.fault
  }
}
