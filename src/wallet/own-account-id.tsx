import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { CopyButton } from '@/wallet/copy-button'

/** Where to pay often says to name it with the payment, and most players never see theirs. */
export function OwnAccountId() {
  const { t } = useI18n()
  const { user } = useAuth()
  if (!user?.accountId) return null
  return (
    <p className="mt-1 flex items-center gap-1">
      {t('auth.accountId')}:{' '}
      <bdi className="font-mono font-medium" data-testid="text-own-account-id">
        {user.accountId}
      </bdi>
      <CopyButton text={user.accountId} testId="button-copy-own-account-id" />
    </p>
  )
}
