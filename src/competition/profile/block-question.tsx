import { useState } from 'react'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { isolated } from '@/core/translation/isolated'

/** Asks before somebody is blocked: that ends a friendship, and unblocking doesn't bring it back. */
export function useBlockQuestion(name: string, block: () => void) {
  const { t } = useI18n()
  const [isAsking, setAsking] = useState(false)
  const question = (
    <ConfirmDialog
      open={isAsking}
      title={`${t('chat.blockUser')}: ${isolated(name)}`}
      description={t('settings.blockedUsersDesc')}
      variant="destructive"
      confirmLabel={t('friends.block')}
      confirmTestId="button-confirm-block"
      onCancel={() => setAsking(false)}
      onConfirm={() => {
        setAsking(false)
        block()
      }}
    />
  )
  return { ask: () => setAsking(true), question }
}
