import { type RefObject, useEffect, useEffectEvent } from 'react'
import { ignoresShortcut } from '@/core/shell/keyboard'

/** A button of the table takes Enter and Space itself; every other key pressed on it is meant for the table. */
function isForTable(event: KeyboardEvent, table: HTMLElement | null): boolean {
  const { key, ctrlKey, altKey, metaKey, shiftKey, isComposing, defaultPrevented, target } = event
  const isOnTable = target instanceof Node && table?.contains(target) === true && key !== 'Enter' && key !== ' '
  const press = { key, ctrlKey, altKey, metaKey, shiftKey, isComposing, defaultPrevented }
  return !ignoresShortcut({ ...press, target: isOnTable ? null : target })
}

/** Hands the page's key presses to the table, which answers whether it has used them. */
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
