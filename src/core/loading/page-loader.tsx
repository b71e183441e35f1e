import { useEffect, useState } from 'react'
import { AppLogo } from '@/core/parts/app-logo'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

const LONG = 15_000

/** A request that is never answered doesn't fail either: after a while the player is offered to load the page again. */
function LongWait() {
  const { t } = useI18n()
  const [isLong, setLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), LONG)
    return () => clearTimeout(timer)
  }, [])
  if (!isLong) return null
  return (
    <div className="flex max-w-xs flex-col items-center gap-3 text-center" role="alert">
      <p className="text-sm text-pretty text-muted-foreground">{t('auth.noConnection')}</p>
      <Button variant="outline" onClick={() => location.reload()}>
        {t('auth.tryAgain')}
      </Button>
    </div>
  )
}

/** While a page's module loads. */
export function PageLoader() {
  const { t } = useI18n()
  return (
    <div className="flex h-[80vh] max-h-full flex-col items-center justify-center gap-3" role="status">
      <AppLogo size={48} className="animate-pulse" />
      <p className="text-sm text-muted-foreground">{t('common.loading')}</p>
      <LongWait />
    </div>
  )
}

/** While a returning player's session is restored. */
export function SessionLoader() {
  return (
    <div className="flex min-h-dvh flex-col items-center justify-center gap-6">
      <AppLogo size={64} className="animate-pulse" />
      <LongWait />
    </div>
  )
}
