const HANDLES_KEYS =
  'input, textarea, select, button, a[href], summary, [contenteditable=""], [contenteditable="true"], [role="button"], [role="slider"], [role="menu"], [role="menuitem"], [role="listbox"], [role="option"], [role="combobox"], [role="tab"], [role="radio"], [role="dialog"], [role="alertdialog"]'

interface KeyPress {
  key: string
  ctrlKey: boolean
  altKey: boolean
  metaKey: boolean
  shiftKey: boolean
  isComposing: boolean
  defaultPrevented: boolean
  target: EventTarget | null
}

/** True for a key press that belongs to a field, a control or the browser and not to the page's shortcuts. */
export function ignoresShortcut(event: KeyPress): boolean {
  if (event.defaultPrevented || event.isComposing || event.ctrlKey || event.altKey || event.metaKey) return true
  return event.target instanceof Element && event.target.closest(HANDLES_KEYS) !== null
}

/** Enter sends; with Shift it starts a new line, while composing it ends the composition. */
export function isSendKey(event: Pick<KeyPress, 'key' | 'shiftKey' | 'isComposing'> | React.KeyboardEvent): boolean {
  const composing = 'nativeEvent' in event ? event.nativeEvent.isComposing : event.isComposing
  return event.key === 'Enter' && !event.shiftKey && !composing
}
