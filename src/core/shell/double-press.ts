const LONGEST_PAUSE = 400
const FINGER = 24

interface Press {
  target: EventTarget | null
  path: string
  layer: Element | null
  at: number
  x: number
  y: number
}

const pressOf = ({ target, timeStamp, clientX, clientY }: MouseEvent): Press => ({
  target,
  path: location.pathname,
  // A dialog, the dimmed page around it, a menu.
  layer: target instanceof Element ? target.closest('[role=dialog], [role=alertdialog], [data-base-ui-portal]') : null,
  at: timeStamp,
  x: clientX,
  y: clientY,
})

/** What stays from page to page, such as the navigation, counts every press. */
const hasOtherGround = (first: Press | null, second: Press) =>
  first !== null && first.target !== second.target && (first.path !== second.path || first.layer !== second.layer)

/**
 * The second half of a double press that opened or closed something isn't for what stands there now: it would confirm,
 * press or select it. Browsers count the clicks of a mouse, but not the taps of a finger.
 */
export function ignoreSpentPresses(): void {
  let clicked: Press | null = null
  let tapped: Press | null = null
  let isTapSpent = false

  const noteTap = (event: PointerEvent) => {
    const tap = event.pointerType === 'touch' ? pressOf(event) : null
    const isSecond =
      tap !== null && tapped !== null && tap.at - tapped.at < LONGEST_PAUSE && Math.hypot(tap.x - tapped.x, tap.y - tapped.y) < FINGER
    isTapSpent = isSecond && hasOtherGround(tapped, tap)
    tapped = tap
  }
  const judge = (event: MouseEvent) => {
    // Keys and scripts press without a pointer.
    if (event.detail === 0) return
    const press = pressOf(event)
    if (event.detail === 1 && event.type === 'mousedown') clicked = press
    if (!isTapSpent && (event.detail === 1 || !hasOtherGround(clicked, press))) return
    event.preventDefault()
    event.stopPropagation()
  }
  window.addEventListener('pointerdown', noteTap, { capture: true })
  for (const type of ['mousedown', 'click', 'dblclick'] as const) window.addEventListener(type, judge, { capture: true })
}
