import { type RefObject, useEffect, useEffectEvent } from 'react'

/** Typing in the chat beside a table must not play a card; a focused button takes Enter and Space itself. */
function isForTable(event: KeyboardEvent, table: HTMLElement | null): boolean {
  const { key, target } = event
  if (!(target instanceof Element) || !table?.contains(target)) return false
  if ((key === 'Enter' || key === ' ') && target.closest('button')) return false
  return !(event.repeat || event.ctrlKey || event.altKey || event.metaKey || event.isComposing || event.defaultPrevented)
}

/** Hands the table its key presses; it answers whether it has used them. */
export function useTableKeys(table: RefObject<HTMLElement | null>, onKey: (key: string) => boolean): void {
  const handle = useEffectEvent((event: KeyboardEvent) => {
    if (isForTable(event, table.current) && onKey(event.key)) event.preventDefault()
  })
  useEffect(() => {
    const listen = (event: KeyboardEvent) => handle(event)
    window.addEventListener('keydown', listen)
    return () => window.removeEventListener('keydown', listen)
  }, [])
}
