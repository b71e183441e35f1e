type KeyPress = Pick<KeyboardEvent, 'key' | 'code' | 'ctrlKey' | 'metaKey' | 'altKey'>

/** The pressed key as a Latin letter, digit or name; on keyboards of other scripts its place counts. */
export function pressedKey({ key, code, ctrlKey, metaKey, altKey }: KeyPress): string {
  if (ctrlKey || metaKey || altKey) return ''
  const isLatin = /^[a-z0-9 ]$/i.test(key)
  return (isLatin ? key : code.replace(/^(Key|Digit|Numpad)/, '')).toLowerCase()
}
