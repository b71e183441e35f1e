import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { CopyButton } from '@/wallet/copy-button'

/** Payment instructions often ask players to write their account ID with the payment. */
export function OwnAccountId() {
  const { t } = useI18n()
  const { user } = useAuth()
  if (!user?.accountId) return null
  return (
    <p className="mt-1 flex flex-wrap items-center gap-x-1">
      {t('auth.accountId')}:{' '}
      <bdi className="font-mono font-medium" data-testid="text-own-account-id">
        {user.accountId}
      </bdi>
      <CopyButton text={user.accountId} testId="button-copy-own-account-id" />
    </p>
  )
}
