export const PIN_LENGTH = 6
export const SHORTEST_PIN = 4

export const emptyBoxes: readonly string[] = Array.from({ length: PIN_LENGTH }, () => '')

/** What the boxes hold after a change of one of them, or null where the change is refused. */
export function changeBox(boxes: readonly string[], index: number, typed: string): string[] | null {
  return /^\d?$/.test(typed) ? boxes.with(index, typed) : null
}

/** The PIN, once there is enough of it without a gap. */
export function pinIn(boxes: readonly string[]): string | null {
  const pin = boxes.join('')
  const hasGap = boxes.slice(0, pin.length).includes('')
  return pin.length < SHORTEST_PIN || hasGap ? null : pin
}
