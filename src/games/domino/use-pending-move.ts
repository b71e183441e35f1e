import { useState } from 'react'

export type MoveKind = 'play' | 'draw' | 'pass'

interface MoveFacts {
  /** Changes whenever the game has moved on. */
  situation: string
  moveError: string | null
  isResyncing: boolean
}

/** The move that the viewer has sent, until the game moves on, the server refuses it or a re-sync has ended. */
export function usePendingMove({ situation, moveError, isResyncing }: MoveFacts) {
  const [pending, setPending] = useState<MoveKind | null>(null)
  const [seen, setSeen] = useState<MoveFacts>({ situation, moveError, isResyncing })
  const hasMovedOn = situation !== seen.situation
  const hasNewError = moveError !== seen.moveError
  const hasNewSync = isResyncing !== seen.isResyncing
  if (hasMovedOn || hasNewError || hasNewSync) {
    setSeen({ situation, moveError, isResyncing })
    if (hasMovedOn || (hasNewError && moveError) || (hasNewSync && !isResyncing)) setPending(null)
  }
  return [pending, setPending] as const
}
