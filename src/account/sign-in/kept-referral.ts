import { safeStorage } from '@/core/storage/safe-storage'

const KEY = 'jebo_referral_code'

const codeInAddress = () => new URLSearchParams(location.search).get('ref')

/** Keeps the code of the friend whose link led here, while the visitor looks at other pages. */
export function keepReferral(): void {
  const code = codeInAddress()
  if (code) safeStorage.tab.set(KEY, code)
}

export const referralCode = (): string => codeInAddress() || safeStorage.tab.get(KEY) || ''
