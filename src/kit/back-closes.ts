import { useEffect, useEffectEvent } from 'react'
// The router listens to `history` as it finds it, so it comes first.
import 'wouter/use-browser-location'

type Move = () => void

/** What lies above the page, the newest last. Each has an entry of its own in the browser's history. */
const layers: { close: () => void }[] = []
/** Moves to other pages that wait while the browser goes back over the entries of closed layers. */
let waiting: Move[] = []
const afterClosing: Move[] = []
let stepEnds: ReturnType<typeof setTimeout> | undefined

const LONGEST_STEP = 500

/** How many entries for layers lie between the page's own and the current one. */
const depth = (): number => Number(history.state?.layers ?? 0)

function stepBack(entries: number): void {
  stepEnds = setTimeout(() => {
    // The browser had nothing to go back to, and won't say so.
    History.prototype.replaceState.call(history, { ...history.state, layers: layers.length }, '')
    endStep()
  }, LONGEST_STEP)
  history.go(-entries)
}

function endStep(): void {
  clearTimeout(stepEnds)
  stepEnds = undefined
  const moves = waiting
  waiting = []
  for (const move of moves) move()
  settle()
}

/** After a reload browsers keep the page's old place until it is scrolled, and closing a layer would lead there. */
function keepPlace(): void {
  const place = scrollY
  scrollTo(0, place + 1)
  scrollTo(0, place)
}

/** Brings the history in line with what is open. */
function settle(): void {
  if (stepEnds !== undefined) return
  if (depth() > layers.length) return stepBack(depth() - layers.length)
  if (depth() < layers.length) keepPlace()
  while (depth() < layers.length) History.prototype.pushState.call(history, { ...history.state, layers: depth() + 1 }, '')
  if (layers.length === 0) for (const move of afterClosing.splice(0)) setTimeout(move)
}

/** Goes to another address once at most `kept` entries for layers are left on top of the page's own. */
function moveOn(kept: number, move: Move): void {
  if (stepEnds !== undefined) waiting.push(() => moveOn(kept, move))
  else if (depth() > kept) {
    waiting.push(move)
    stepBack(depth() - kept)
  } else move()
  setTimeout(settle)
}

function takePress(event: PopStateEvent): void {
  if (!event.isTrusted) return
  if (stepEnds !== undefined) {
    event.stopImmediatePropagation()
    return endStep()
  }
  for (const layer of layers.slice(depth()).reverse()) layer.close()
  // A dialog that refuses to close, as while it sends, gets its entry back.
  setTimeout(settle)
}

/** A link in an open dialog takes over the dialog's entry: "Back" from there leads to the page, not to a dialog that is gone. */
function followMoves(): void {
  const push = history.pushState.bind(history)
  const replace = history.replaceState.bind(history)
  const isHere = (url?: string | URL | null) => !url || new URL(url, location.href).href === location.href

  history.pushState = (state, unused, url) =>
    moveOn(1, () => (depth() === 0 ? push(state, unused, url) : replace(state, unused, url)))
  history.replaceState = (state, unused, url) => {
    if (isHere(url)) replace(depth() === 0 ? state : { ...state, layers: depth() }, unused, url)
    else moveOn(0, () => replace(state, unused, url))
  }
}

if (typeof history !== 'undefined') {
  followMoves()
  addEventListener('popstate', takePress, { capture: true })
  // A reload leaves the entries of what was open.
  setTimeout(settle)
}

/**
 * Runs once nothing is open above the page, for a scroll: as the browser goes back over a dialog's entry, it restores the
 * page's old scroll position.
 */
export function onceClosed(move: Move): void {
  afterClosing.push(move)
  setTimeout(settle)
}

/** "Back" closes what is open above the page, the newest first, and leaves the page only then. */
export function useBackCloses(isOpen: boolean, close: () => void): void {
  const onBack = useEffectEvent(close)
  useEffect(() => {
    if (!isOpen) return
    const layer = { close: () => onBack() }
    layers.push(layer)
    setTimeout(settle)
    return () => {
      layers.splice(layers.indexOf(layer), 1)
      setTimeout(settle)
    }
  }, [isOpen])
}
