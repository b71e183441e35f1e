import { ArrowLeft } from 'lucide-react'
import { useLocation } from 'wouter'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

/** Whether nothing lies behind this page. What was closed above it, such as a dialog, still counts in the history's length. */
function isFirstPage(): boolean {
  if (history.length <= 1 || !('navigation' in window)) return history.length <= 1
  return !navigation.canGoBack && navigation.entries().length === history.length
}

interface BackButtonProps {
  fallbackPath?: string
  /** Always leads there, whatever lies behind the page. */
  path?: string
  className?: string
}

export function BackButton({ fallbackPath = '/', path, className }: BackButtonProps) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const goBack = () => (path !== undefined || isFirstPage() ? navigate(path ?? fallbackPath) : history.back())
  return (
    <Button variant="ghost" size="sm" onClick={goBack} className={className} data-testid="button-back">
      <ArrowLeft className="rtl:-scale-x-100" aria-hidden />
      <span className="max-sm:sr-only">{t('common.back')}</span>
    </Button>
  )
}
