import type { ReactElement, ReactNode } from 'react'
import { createSignal } from '@/kit/create-signal'

export type ToastRecord = {
  title?: ReactNode
  description?: ReactNode
  variant?: 'default' | 'destructive'
  action?: ReactElement
  /** What somebody else has done: it stands below the answers to what was pressed here. */
  isNews?: boolean
  /** The action that it answers: each success takes the place of the last one's toast. */
  of?: unknown
}

export type ShownToast = ToastRecord & { id: number; leaving: boolean }

const MOST_SHOWN = 4
const LEAVING_MS = 200

let shown: ShownToast[] = []
let lastId = 0
const changed = createSignal()

/** Answers the id with which `dismissToast` takes it away early. */
export function toast(record: ToastRecord): number {
  lastId += 1
  const { of, variant } = record
  const isOutdated = (entry: ShownToast) =>
    saysTheSame(entry, record) || (variant !== 'destructive' && !isError(entry) && of !== undefined && entry.of === of)
  const staying = withRoom(shown.filter((entry) => !isOutdated(entry)))
  const answers = record.isNews ? staying.filter((entry) => !entry.isNews) : []
  show([...staying.filter((entry) => !answers.includes(entry)), { ...record, id: lastId, leaving: false }, ...answers])
  return lastId
}

const isError = ({ variant }: ToastRecord) => variant === 'destructive'

/** A press that fails again for the same reason is told again, without a second card. */
const saysTheSame = (one: ToastRecord, other: ToastRecord) =>
  [one, other].every((record) => isError(record) && !record.action) &&
  one.title === other.title &&
  one.description === other.description

/** Leaves a place for the next one. News goes before errors, which somebody has to act on. */
function withRoom(toasts: ShownToast[]): ShownToast[] {
  const staying = toasts.filter((entry) => !entry.leaving)
  const spare = staying.length - (MOST_SHOWN - 1)
  if (spare <= 0) return toasts
  const leaving = new Set([...staying.filter((entry) => !isError(entry)), ...staying.filter(isError)].slice(0, spare))
  return toasts.filter((entry) => !leaving.has(entry))
}

export function dismissToast(id: number, leavesFor = LEAVING_MS): void {
  show(shown.map((entry) => (entry.id === id ? { ...entry, leaving: true } : entry)))
  setTimeout(() => show(shown.filter((entry) => entry.id !== id)), leavesFor)
}

/** For another try at the same action, or for what mends any: the old error would stand beside the new answer. */
export function forgetErrors(of?: unknown): void {
  show(shown.filter((entry) => !isError(entry) || (of !== undefined && entry.of !== of)))
}

export function shownToasts(): ShownToast[] {
  return shown
}

export const onToastsChange = changed.listen

function show(next: ShownToast[]): void {
  shown = next
  changed.raise()
}
