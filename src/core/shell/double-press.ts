/** The second half of a double press that opened another page isn't for what stands there now: it would open or select it. */
export function ignoreSpentPresses(): void {
  let pressed: { target: EventTarget | null; path: string } | null = null
  const judge = (event: MouseEvent) => {
    if (event.detail <= 1) {
      if (event.type === 'mousedown') pressed = { target: event.target, path: location.pathname }
      return
    }
    // The navigation stays from page to page: there every press counts.
    if (pressed === null || pressed.path === location.pathname || pressed.target === event.target) return
    event.preventDefault()
    event.stopPropagation()
  }
  for (const type of ['mousedown', 'click', 'dblclick'] as const) window.addEventListener(type, judge, { capture: true })
}
