/** An element that the page itself holds; without it nothing would work, so its absence is an error. */
export function element<T extends HTMLElement = HTMLElement>(id: string): T {
  const found = document.getElementById(id)
  if (!found) throw new Error(`The page has no element "${id}"`)
  return found as T
}

export const onClick = (id: string, act: () => void) => element(id).addEventListener('click', act)

export const write = (id: string, value: number | string) => (element(id).textContent = String(value))
