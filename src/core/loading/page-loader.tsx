import { AppLogo } from '@/core/shell/app-logo'
import { useI18n } from '@/core/translation/i18n-provider'

/** While a page's module loads. */
export function PageLoader() {
  const { t } = useI18n()
  return (
    <div className="flex h-[80vh] max-h-full flex-col items-center justify-center gap-3" role="status">
      <AppLogo size={48} className="animate-pulse" />
      <p className="text-sm text-muted-foreground">{t('common.loading')}</p>
    </div>
  )
}

/** While a returning player's session is restored. */
export function SessionLoader() {
  return (
    <div className="flex min-h-dvh items-center justify-center">
      <AppLogo size={64} className="animate-pulse" />
    </div>
  )
}
