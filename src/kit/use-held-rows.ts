import { type Key, type RefCallback, useEffect, useEffectEvent, useState } from 'react'
import { isSecondPress, type Spot, spotOf } from '@/kit/second-press'

/**
 * How long somebody is at a list: for a minute after the last sign of it; for five, and for as long as they look a payment up in
 * another tab; or from its first showing and for as long as they look at it.
 */
export type Stay = 'minute' | 'lookup' | 'fromStart'

const longestStay = { minute: 60_000, lookup: 300_000 }
/** Until a list shows what was pressed beside it: another filter, or what has come meanwhile. */
const CHANGES_WITHIN = 3000
/** What has left is seen for so long before something new may take its place. */
const LEFT_FOR = 15_000

/** The same places, with what is new in the free ones and behind them. */
function inTheirPlaces<Item>(before: readonly Item[], items: readonly Item[], keyOf: (item: Item) => Key, free: readonly Key[]): Item[] {
  const newest = new Map(items.map((item) => [keyOf(item), item]))
  const known = new Set(before.map(keyOf))
  const added = items.filter((item) => !known.has(keyOf(item)))
  const kept = before.map((item) => newest.get(keyOf(item)) ?? (free.includes(keyOf(item)) ? added.shift() : undefined) ?? item)
  return [...kept, ...added]
}

/**
 * Somebody is at a list once they point, touch or type there, until they press or type beside it. A question about a row
 * belongs to the list, and so does a message above it: the next row mustn't move up behind their buttons.
 */
function watchList(list: HTMLElement, how: Stay, tell: (isHere: boolean) => void): () => void {
  const fromStart = how === 'fromStart'
  let timer: ReturnType<typeof setTimeout> | undefined
  let isHere = false
  let beside: Spot | undefined
  const stay = (event?: Event) => {
    // Browsers also tell of a resting pointer when something appears under it.
    if (event?.type === 'pointermove' && event instanceof MouseEvent && event.movementX === 0 && event.movementY === 0) return
    isHere = true
    tell(true)
    clearTimeout(timer)
    if (how !== 'fromStart') timer = setTimeout(leave, longestStay[how])
  }
  const leave = () => {
    isHere = false
    tell(false)
    clearTimeout(timer)
    if (fromStart) timer = setTimeout(stay, CHANGES_WITHIN)
  }
  const lookElsewhere = () => {
    if (how !== 'lookup') leave()
    else if (document.hidden) clearTimeout(timer)
    else if (isHere) stay()
  }
  const follow = (event: Event) => {
    const target = event.target instanceof Element ? event.target : document.body
    const press = event instanceof MouseEvent ? event : undefined
    if (list.contains(target)) {
      if (event.type !== 'click' || !press || !isSecondPress(press, beside)) return
      press.preventDefault()
      press.stopPropagation()
    } else if (event.type === 'pointerdown') {
      // Not yet `tell`: a button below the list mustn't slip away from a press.
      if (press) beside = spotOf(press, 600)
    } else if (target.closest('[role=alertdialog], [data-toasts]') === null) {
      // When the pressed row is removed, the focus falls to the body, and keys say nothing of where somebody is.
      if (press || target !== document.body) leave()
    }
  }
  if (fromStart) stay()
  const signs = ['pointermove', 'pointerdown', 'keydown']
  const presses = ['pointerdown', 'click', 'keydown', 'input']
  for (const sign of signs) list.addEventListener(sign, stay)
  for (const kind of presses) document.addEventListener(kind, follow, { capture: true })
  document.addEventListener('visibilitychange', lookElsewhere)
  return () => {
    document.removeEventListener('visibilitychange', lookElsewhere)
    tell(false)
    clearTimeout(timer)
    for (const sign of signs) list.removeEventListener(sign, stay)
    for (const kind of presses) document.removeEventListener(kind, follow, { capture: true })
  }
}

/**
 * A list keeps its order while somebody is at it: new rows come last, and removed ones stay in place.
 * Each row takes the attributes `left(item, word)`, which mark a removed one with a word on what became of it. `isOutdated`
 * says that `items` are those of the last search, until the new ones are there. `stay` is 'lookup' for queues of payments, and
 * 'fromStart' for lists in which one press pays: there, what is new takes the places of what has left.
 */
export function useHeldRows<Item>(items: readonly Item[], keyOf: (item: Item) => Key, isOutdated = false, stay: Stay = 'minute') {
  const fromStart = stay === 'fromStart'
  const [isHeld, hold] = useState(false)
  const [before, setBefore] = useState<readonly Item[]>([])
  const here = new Set(items.map(keyOf))
  const [[longGone, gone], setGone] = useState<[Key[], Key[]]>([[], []])
  const lookAround = useEffectEvent(() => setGone([gone, before.map(keyOf).filter((key) => !here.has(key))]))
  useEffect(() => {
    const timer = fromStart ? setInterval(() => lookAround(), LEFT_FOR) : undefined
    return () => clearInterval(timer)
  }, [fromStart])
  const rows = isHeld && !isOutdated && items.length > 0 ? inTheirPlaces(before, items, keyOf, longGone) : items
  const shown = isOutdated ? [] : rows
  if (shown.length !== before.length || shown.some((item, place) => keyOf(item) !== keyOf(before[place]!))) setBefore(shown)
  const drawn = fromStart ? rows.map(keyOf).join() : ''
  const [drawnFirst, setDrawnFirst] = useState(drawn)
  if (drawnFirst === '' && drawn !== '') setDrawnFirst(drawn)

  const list: RefCallback<HTMLElement> = (element) => (element === null ? undefined : watchList(element, stay, hold))
  const left = (item: Item, word = '✓') =>
    here.has(keyOf(item)) ? { 'data-moved': drawn !== drawnFirst || undefined } : { inert: true, 'data-left': word }
  return { rows, list, left }
}
