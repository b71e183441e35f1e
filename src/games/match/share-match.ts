import { copyText, shareText } from '@/core/links/copy-text'

/** Opens the device's share sheet; without one the address goes to the clipboard. Answers whether it was copied. */
export async function shareMatch(title: string, text: string): Promise<boolean> {
  const url = window.location.href
  if (typeof navigator.share !== 'function') return copyText(url)
  await shareText({ title, text, url }).catch(() => undefined)
  return false
}
