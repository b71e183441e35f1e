/** Longer than the second half of a double press, or than it takes to stop a press that is on its way. */
const REST = 450
const PRESSABLE = 'button, a, [role=button], [role=switch], [role=tab], [role=menuitem]'

interface Press {
  x: number
  y: number
  button: Element
  name: string
}

const pressableOf = (target: EventTarget | null) => (target instanceof Element ? target.closest(PRESSABLE) : null)
const nameOf = (button: Element) => button.getAttribute('aria-label') ?? button.textContent

/** Further than the fingers of a double press lie apart. */
const ELSEWHERE = 24
const isElsewhere = (one: Press, other: Press) => Math.hypot(one.x - other.x, one.y - other.y) > ELSEWHERE

let last: Press | null = null

function judge(event: MouseEvent): void {
  const isResting = [...document.querySelectorAll('[data-resting]')].some((button) => {
    const { left, right, top, bottom } = button.getBoundingClientRect()
    const { clientX: x, clientY: y } = event
    return button.contains(event.target as Node) || (event.detail > 0 && x >= left && x <= right && y >= top && y <= bottom)
  })
  // What lies behind the button isn't meant either.
  if (isResting) {
    event.preventDefault()
    event.stopImmediatePropagation()
    return
  }
  const button = pressableOf(event.target)
  if (button === null) return
  const { left, top, width, height } = button.getBoundingClientRect()
  // Keys press without a place.
  const place = event.detail > 0 ? { x: event.clientX, y: event.clientY } : { x: left + width / 2, y: top + height / 2 }
  const press = { ...place, button, name: nameOf(button) }
  // Whoever has gone on to another place means the next press there and here.
  if (last !== null && isElsewhere(last, press)) {
    for (const resting of document.querySelectorAll('[data-resting]')) resting.removeAttribute('data-resting')
  }
  last = press
}
globalThis.window?.addEventListener('click', judge, { capture: true })

/**
 * Watches the place of the last press while its answer is on the way, and for a moment longer: a button that comes to
 * stand there, or means something else now, takes no press at first. Whoever presses twice meant the one before.
 */
export function restWhatTakesItsPlace(): () => void {
  const press = last
  if (press === null) return () => undefined
  // Once for each press: a label that counts on must not keep its button from presses.
  const rested = new Set<Element>()
  const look = () => {
    if (last !== null && isElsewhere(last, press)) return
    const button = pressableOf(document.elementFromPoint(press.x, press.y))
    // In a list, the next row's button has the same name.
    const isPressed = button === press.button && nameOf(button) === press.name
    if (button === null || isPressed || rested.has(button)) return
    rested.add(button)
    button.setAttribute('data-resting', '')
    setTimeout(() => button.removeAttribute('data-resting'), REST)
  }
  const observer = new MutationObserver(look)
  observer.observe(document.body, {
    childList: true,
    characterData: true,
    subtree: true,
    attributes: true,
    attributeFilter: ['disabled', 'aria-label'],
  })
  return () => setTimeout(() => observer.disconnect(), REST)
}
