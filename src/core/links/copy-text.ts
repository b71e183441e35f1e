import { plainName } from '@/core/records/person-name'

/** Answers whether the clipboard took the text. Invisible marks stay here: in a copied password they would count. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(plainName(text))
    return true
  } catch {
    return false
  }
}

/** `navigator.share` by the same rule. It rejects where there is no share sheet, and when somebody closes it. */
export const shareText = async ({ title, text, url }: { title: string; text: string; url?: string }): Promise<void> =>
  navigator.share({ title: plainName(title), text: plainName(text), url })
