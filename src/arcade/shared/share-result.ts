/** Offers the text to the system's share sheet, and to the clipboard where there is none. */
export async function shareResult(title: string, text: string): Promise<void> {
  if (typeof navigator.share === 'function') {
    // Closing the sheet without sharing is no fault.
    await navigator.share({ title, text }).catch(() => undefined)
    return
  }
  alert((await copyText(text)) ? 'تم النسخ!' : text)
}

async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return false
  }
}
