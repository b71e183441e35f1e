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
    // Where the pressed row has left, keys go to nobody.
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
 * A list keeps its order while somebody is at it, for a minute at most: what is new comes last, and what has left stays to
 * be seen. Its row takes `left(item)`, with a word or a sign of what became of it. `isOutdated` are the rows of another search, as
 * long as the new ones are on their way.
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
