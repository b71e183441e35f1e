import type { UseQueryResult } from '@tanstack/react-query'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'

interface NotReadAgainProps {
  read: Pick<UseQueryResult, 'isRefetchError' | 'refetch'>
}

/** Stands above what somebody acts on, or in its place, while its newest read has failed: an older one may be over. */
export function NotReadAgain({ read }: NotReadAgainProps) {
  const { t } = useI18n()
  if (!read.isRefetchError) return null
  return (
    <Notice
      role="alert"
      tone="warning"
      actions={
        <Button size="sm" variant="outline" onClick={() => void read.refetch()}>
          {t('auth.tryAgain')}
        </Button>
      }
    >
      {t('common.notReadAgain')}
    </Notice>
  )
}
