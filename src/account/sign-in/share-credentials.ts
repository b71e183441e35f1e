import { shareText } from '@/core/links/copy-text'
import { site } from '@/core/site'

export interface Credentials {
  accountId: string
  password: string
}

/** Addresses that hand a text to another app. */
export function shareTargets({ accountId, password }: Credentials, mailSubject: string) {
  const text = encodeURIComponent(`JEBO Account\nAccount ID: ${accountId}\nPassword: ${password}`)
  return {
    whatsapp: `https://wa.me/?text=${text}`,
    telegram: `https://t.me/share/url?url=${encodeURIComponent(site.origin)}&text=${text}`,
    email: `mailto:?subject=${encodeURIComponent(mailSubject)}&body=${text}`,
    sms: `sms:?body=${text}`,
  }
}

/** False where there is no share sheet, and when it failed or was cancelled. */
export async function openShareSheet(title: string, text: string): Promise<boolean> {
  try {
    await shareText({ title, text })
    return true
  } catch {
    return false
  }
}
