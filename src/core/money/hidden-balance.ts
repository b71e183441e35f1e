import { storedSetting } from '@/core/storage/stored-setting'

const hidden = storedSetting('hideBalance', false)

/** The one switch that hides the balance wherever it is shown. */
export function useHiddenBalance() {
  return { isHidden: hidden.useValue(), toggle: hidden.toggle }
}
