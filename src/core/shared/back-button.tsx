import { ArrowLeft } from 'lucide-react'
import { useLocation } from 'wouter'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

const ARROW_POINTS_RIGHT = ['ar', 'fa', 'ur', 'he']

interface BackButtonProps {
  fallbackPath?: string
  className?: string
}

export function BackButton({ fallbackPath = '/', className }: BackButtonProps) {
  const { t, language } = useI18n()
  const [, navigate] = useLocation()
  const goBack = () => (history.length > 1 ? history.back() : navigate(fallbackPath))
  return (
    <Button variant="ghost" size="sm" onClick={goBack} className={className} data-testid="button-back">
      <ArrowLeft className={cn(ARROW_POINTS_RIGHT.includes(language) && 'rotate-180')} aria-hidden />
      {t('common.back')}
    </Button>
  )
}
