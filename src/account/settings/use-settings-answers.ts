import { useAuth } from '@/core/session/auth-provider'
import { readUser } from '@/core/session/user'
import { useI18n } from '@/core/translation/i18n-provider'
import type { ToastRecord } from '@/kit/toast-manager'

/** How every card of the settings tells what became of a change. */
export function useSettingsToasts() {
  const { t } = useI18n()
  return {
    success: (description: string): ToastRecord => ({ title: t('common.success'), description }),
    failure: (description: string): ToastRecord => ({ variant: 'destructive', title: t('common.error'), description }),
  }
}

/** Takes over the user's record from an answer; one that came without it is followed by a new read. */
export function useSavedUser() {
  const { updateUser, refreshUser } = useAuth()
  return async (answer: unknown): Promise<void> => {
    const saved = readUser(answer)
    if (saved) updateUser(saved)
    else await refreshUser()
  }
}
