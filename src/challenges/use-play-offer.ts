import { useLocation } from 'wouter'
import { useI18n } from '@/core/translation/i18n-provider'

/** Leads from a list that only matches fill to the next one. */
export function usePlayOffer() {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  return { label: t('lobby.quickMatch'), onClick: () => navigate('/lobby') }
}
