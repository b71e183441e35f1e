import { Eye, EyeOff } from 'lucide-react'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import { readUser } from '@/core/session/user'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { socialReads } from '@/messaging/friends/social-reads'

/** Whether others see the player online. */
export function StealthToggle() {
  const { t } = useI18n()
  const { user, updateUser } = useAuth()
  const isHidden = user?.stealthMode === true
  const toggle = useApiAction(
    async () => {
      const saved = readUser(await askApi('PATCH', '/api/user/status', { stealthMode: !isHidden }))
      if (saved) updateUser(saved)
    },
    { done: t('settings.visibilityUpdated'), failed: { title: t('settings.updateFailed') }, refreshes: socialReads },
  )
  const Icon = isHidden ? EyeOff : Eye
  return (
    <Button
      variant={isHidden ? 'secondary' : 'outline'}
      size="icon"
      loading={toggle.isBusy}
      aria-pressed={isHidden}
      aria-label={t('settings.stealthMode')}
      title={t('settings.stealthModeDescription')}
      onClick={() => toggle.run()}
      data-testid="button-toggle-search-visibility"
    >
      <Icon aria-hidden />
    </Button>
  )
}
