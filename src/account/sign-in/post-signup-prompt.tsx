import { openNotificationSettings, requestNotificationPermissions } from '@/core/native/startup-permissions'
import type { I18n } from '@/core/translation/i18n-provider'
import { ToastAction } from '@/kit/toast'
import { toast } from '@/kit/toast-manager'

type Translate = I18n['t']

/** Offers a new account to allow notifications. It outlives the page that called it. */
export function showPostSignupPrompt(t: Translate): void {
  const allow = t('permissions.postSignup.allow')
  toast({
    of: showPostSignupPrompt,
    title: t('permissions.postSignup.title'),
    description: t('permissions.postSignup.description'),
    action: (
      <ToastAction variant="default" altText={allow} onClick={() => void allowNotifications(t)}>
        {allow}
      </ToastAction>
    ),
  })
}

async function allowNotifications(t: Translate): Promise<void> {
  try {
    const { notifications, nativePush } = await requestNotificationPermissions()
    if (notifications === 'granted' || nativePush === 'granted') {
      toast({ title: t('common.success'), description: t('permissions.postSignup.success') })
    } else {
      showBlocked(t)
    }
  } catch {
    toast({ variant: 'destructive', title: t('common.error'), description: t('permissions.gate.retryHint') })
  }
}

function showBlocked(t: Translate): void {
  const openSettings = t('permissions.gate.openSettings')
  toast({
    title: t('permissions.postSignup.blocked'),
    description: t('permissions.postSignup.openSettings'),
    action: (
      <ToastAction altText={openSettings} onClick={() => void openNotificationSettings()}>
        {openSettings}
      </ToastAction>
    ),
  })
}
