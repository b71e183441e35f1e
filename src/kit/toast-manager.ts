import type { ReactElement, ReactNode } from 'react'
import { createSignal } from '@/kit/create-signal'

export type ToastRecord = {
  title: ReactNode
  description?: ReactNode
  variant?: 'default' | 'destructive'
  action?: ReactElement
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
  // What went wrong before has gone well now.
  const others = record.variant === 'destructive' ? shown : shown.filter(({ variant }) => variant !== 'destructive')
  show([...others, { ...record, id: lastId, leaving: false }].slice(-MOST_SHOWN))
  return lastId
}

export function dismissToast(id: number): void {
  show(shown.map((entry) => (entry.id === id ? { ...entry, leaving: true } : entry)))
  setTimeout(() => show(shown.filter((entry) => entry.id !== id)), LEAVING_MS)
}

export function shownToasts(): ShownToast[] {
  return shown
}

export const onToastsChange = changed.listen

function show(next: ShownToast[]): void {
  shown = next
  changed.raise()
}
