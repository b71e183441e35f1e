import { useLocation } from 'wouter'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'

/** An account made with one press has no e-mail address or phone number: who forgets its password loses the money in it. */
export function NoRecoveryNotice() {
  const { t } = useI18n()
  const { user } = useAuth()
  const [, navigate] = useLocation()
  if (!user || user.email || user.phone) return null
  const settings = (
    <Button variant="outline" size="sm" onClick={() => navigate('/settings')}>
      {t('nav.settings')}
    </Button>
  )
  return (
    <Notice tone="warning" actions={settings} data-testid="notice-no-recovery">
      {t('wallet.noRecovery')}
    </Notice>
  )
}
