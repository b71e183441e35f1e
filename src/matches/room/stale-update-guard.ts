import { isRecord } from '@/core/records/read-values'

/** How far the accepted updates of one connection have come. */
export interface UpdateMarks {
  sequence: number
  totalMoves: number
  history: number
}

export const noMarks: UpdateMarks = { sequence: 0, totalMoves: 0, history: 0 }

interface Verdict {
  isFresh: boolean
  marks: UpdateMarks
}

function historyLength(view: unknown): number | undefined {
  if (!isRecord(view)) return undefined
  const list = [view.moveHistory, view.history].find(Array.isArray)
  return list?.length
}

/** Updates can arrive in the wrong order: an older one must not undo moves on the table. */
export const staleUpdateGuard = {
  /** For frames that carry no more than a sequence number. */
  sequence(marks: UpdateMarks, seq: unknown): Verdict {
    if (typeof seq !== 'number') return { isFresh: true, marks }
    return seq < marks.sequence ? { isFresh: false, marks } : { isFresh: true, marks: { ...marks, sequence: seq } }
  },

  /** For whole positions. One that is refused for having fewer moves still raises the sequence. */
  position(marks: UpdateMarks, { seq, session, view }: Readonly<Record<string, unknown>>): Verdict {
    const numbered = staleUpdateGuard.sequence(marks, seq)
    if (!numbered.isFresh) return numbered
    const total = isRecord(session) && typeof session.totalMoves === 'number' ? session.totalMoves : undefined
    const length = historyLength(view)
    const { totalMoves, history } = marks
    const isShorter = length !== undefined && length < history
    const isOlder = total === undefined ? isShorter : total < totalMoves || (total === totalMoves && isShorter)
    if (isOlder) return { isFresh: false, marks: numbered.marks }
    const reached = { totalMoves: total ?? totalMoves, history: Math.max(history, length ?? 0) }
    return { isFresh: true, marks: { ...numbered.marks, ...reached } }
  },
}
