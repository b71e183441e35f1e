import { type Key, type RefCallback, useState } from 'react'

const LONGEST_STAY = 60_000

/** The same places, with what is new behind them. */
function inTheirPlaces<Item>(before: readonly Item[], items: readonly Item[], keyOf: (item: Item) => Key): Item[] {
  const newest = new Map(items.map((item) => [keyOf(item), item]))
  const known = new Set(before.map(keyOf))
  return [...before.map((item) => newest.get(keyOf(item)) ?? item), ...items.filter((item) => !known.has(keyOf(item)))]
}

/** Tells whether the last thing that was pointed at, touched or typed in lies in the list. */
function watchList(list: HTMLElement, tell: (isHere: boolean) => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const follow = (event: Event) => {
    // Browsers also tell of a resting pointer when something appears under it.
    const isResting = event.type === 'pointermove' && event instanceof MouseEvent && event.movementX === 0 && event.movementY === 0
    // When the pressed row is removed, the focus falls to the body, and keys say nothing of where somebody is.
    const isNobodys = event.type === 'keydown' && event.target === document.body
    if (isResting || isNobodys) return
    const isHere = list.contains(event.target as Node)
    tell(isHere)
    clearTimeout(timer)
    if (isHere) timer = setTimeout(() => tell(false), LONGEST_STAY)
  }
  const signs = ['pointermove', 'pointerdown', 'keydown']
  for (const sign of signs) document.addEventListener(sign, follow)
  return () => {
    clearTimeout(timer)
    for (const sign of signs) document.removeEventListener(sign, follow)
  }
}

/**
 * A list keeps its order while somebody is at it, for a minute at most: new rows come last, and removed ones stay in place.
 * Each row takes the attributes `left(item, word)`, which mark a removed one with a word on what became of it. `isOutdated`
 * says that `items` are those of the last search, until the new ones are there.
 */
export function useHeldRows<Item>(items: readonly Item[], keyOf: (item: Item) => Key, isOutdated = false) {
  const [isHeld, hold] = useState(false)
  const [before, setBefore] = useState<readonly Item[]>([])
  const rows = isHeld && !isOutdated && items.length > 0 ? inTheirPlaces(before, items, keyOf) : items
  const shown = isOutdated ? [] : rows
  if (shown.length !== before.length || shown.some((item, place) => keyOf(item) !== keyOf(before[place]!))) setBefore(shown)

  const list: RefCallback<HTMLElement> = (element) => (element === null ? undefined : watchList(element, hold))
  const here = new Set(items.map(keyOf))
  const left = (item: Item, word = '✓') => (here.has(keyOf(item)) ? {} : { inert: true, 'data-left': word })
  return { rows, list, left }
}
