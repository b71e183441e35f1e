import { CircleAlert, RotateCw, WifiOff } from 'lucide-react'
import { failureText } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { FailedPanel } from '@/kit/states'

interface QueryErrorStateProps {
  error: unknown
  onRetry?: () => void
  compact?: boolean
  /** Where the server said nothing. */
  otherwise?: string
  className?: string
}

/** A read that failed, with a way to try it again. */
export function QueryErrorState({ error, onRetry, compact = false, otherwise = '', className }: QueryErrorStateProps) {
  const { t, dir } = useI18n()
  const Icon = navigator.onLine ? CircleAlert : WifiOff
  // The browser's own failure: the request never reached the server, or its answer the page.
  const isUnanswered = !navigator.onLine || error instanceof TypeError
  const message = isUnanswered ? t('auth.noConnection') : failureText(error, otherwise)
  if (!compact) {
    const retryLabel = (
      <>
        <RotateCw aria-hidden /> {t('auth.tryAgain')}
      </>
    )
    return (
      <FailedPanel
        icon={Icon}
        title={t('common.error')}
        message={message}
        retryLabel={retryLabel}
        onRetry={onRetry}
        className={className}
        dir={dir}
      />
    )
  }
  return (
    <div role="alert" dir={dir} className={cn('flex items-center gap-2 text-sm text-destructive-text', className)}>
      <Icon className="size-4 shrink-0" aria-hidden />
      <span className="min-w-0 flex-1 truncate">{message || t('common.error')}</span>
      {onRetry && (
        <Button variant="ghost" size="icon-sm" onClick={onRetry} aria-label={t('auth.tryAgain')}>
          <RotateCw />
        </Button>
      )}
    </div>
  )
}
