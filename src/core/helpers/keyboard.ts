const HANDLES_KEYS =
  'input, textarea, select, audio, video, [contenteditable]:not([contenteditable="false"]), [role="slider"], [role="menu"], [role="menuitem"], [role="listbox"], [role="option"], [role="combobox"], [role="tab"], [role="radio"], [role="dialog"], [role="alertdialog"]'
const HANDLES_PRESSES = 'button, a[href], summary, [role="button"]'

interface KeyPress {
  key: string
  ctrlKey: boolean
  altKey: boolean
  metaKey: boolean
  repeat: boolean
  shiftKey: boolean
  isComposing: boolean
  defaultPrevented: boolean
  target: EventTarget | null
}

/** True for a key press that belongs to a field, a control or the browser and not to the page's shortcuts. */
export function ignoresShortcut(event: KeyPress): boolean {
  if (event.defaultPrevented || event.repeat || event.isComposing || event.ctrlKey || event.altKey || event.metaKey) return true
  if (!(event.target instanceof Element)) return false
  const isPress = event.key === 'Enter' || event.key === ' '
  return event.target.closest(isPress ? `${HANDLES_KEYS}, ${HANDLES_PRESSES}` : HANDLES_KEYS) !== null
}

/** A held Enter presses once, or it would press whatever has come into the button's place. It still writes new lines. */
export function ignoreHeldEnter(): void {
  const judge = (event: KeyboardEvent) => {
    const writes = event.target instanceof Element && event.target.closest('textarea, [contenteditable]') !== null
    if (event.repeat && event.key === 'Enter' && !writes) event.preventDefault()
  }
  window.addEventListener('keydown', judge, { capture: true })
}

/** The code of a key press that an input method has taken; some browsers give the ending Enter no other mark. */
const TAKEN_BY_INPUT_METHOD = 229

/** Enter sends; with Shift it starts a new line, while composing it ends the composition. */
export function isSendKey({ key, shiftKey, nativeEvent }: React.KeyboardEvent): boolean {
  const isComposing = nativeEvent.isComposing || nativeEvent.keyCode === TAKEN_BY_INPUT_METHOD
  return key === 'Enter' && !shiftKey && !isComposing
}
