import { safeStorage } from '@/core/storage/safe-storage'

const KEY = 'jebo_referral_code'

/** The code of the friend whose link led here, also after a look at other pages. */
export function referralCode(): string {
  const asked = new URLSearchParams(location.search).get('ref')
  if (asked) safeStorage.tab.set(KEY, asked)
  return asked || safeStorage.tab.get(KEY) || ''
}
