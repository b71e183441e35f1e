import { useEffect, useEffectEvent, useState } from 'react'
import { useLocation } from 'wouter'
// What it does to `history` comes first: a move that waits for an answer must still pass it.
import { useBackCloses } from '@/kit/back-closes'

type Move = () => void

/** Each gets the move to another page, and makes it once the player has agreed. The newest one is asked. */
let questions: ((move: Move) => void)[] = []

const staysHere = (url?: string | URL | null) => !url || new URL(url, location.href).pathname === location.pathname

function askFirst(method: 'pushState' | 'replaceState'): void {
  const change = history[method].bind(history)
  history[method] = (state, unused, url) => {
    const move = () => change(state, unused, url)
    const ask = staysHere(url) ? undefined : questions.at(-1)
    if (ask === undefined) move()
    else ask(move)
  }
}

if (typeof history !== 'undefined') {
  askFirst('pushState')
  askFirst('replaceState')
}

/** For a page that ends by itself: nobody is asked about this move. */
export function leaveUnasked(move: Move): void {
  const kept = questions
  questions = []
  move()
  questions = kept
}

export function askBeforeUnload(event: BeforeUnloadEvent): void {
  event.preventDefault()
  // Older phones ask only then.
  event.returnValue = true
}

/**
 * While `asks`, every way out of the page waits for an answer: links, menus and the tab bar, "Back", which then leads to
 * `backTo`, and in the browser's own words a reload.
 */
export function useLeaveQuestion(asks: boolean, backTo: string) {
  const [, navigate] = useLocation()
  const [move, setMove] = useState<Move | null>(null)
  const ask = useEffectEvent((next: Move) => setMove(() => next))
  useBackCloses(asks, () => navigate(backTo))

  useEffect(() => {
    if (!asks) return undefined
    const question = (next: Move) => ask(next)
    questions = [...questions, question]
    window.addEventListener('beforeunload', askBeforeUnload)
    return () => {
      questions = questions.filter((other) => other !== question)
      window.removeEventListener('beforeunload', askBeforeUnload)
    }
  }, [asks])

  return {
    isAsking: move !== null,
    stay: () => setMove(null),
    leave: () => {
      setMove(null)
      move?.()
    },
  }
}
