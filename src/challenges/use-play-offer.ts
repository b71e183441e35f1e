import { useLocation } from 'wouter'
import { useI18n } from '@/core/translation/i18n-provider'

/** The button of an empty list of matches: it leads to the lobby. */
export function usePlayOffer() {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  return { label: t('lobby.quickMatch'), onClick: () => navigate('/lobby') }
}
