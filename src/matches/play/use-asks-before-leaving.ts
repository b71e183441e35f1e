import { useLocation } from 'wouter'
import { useLeaveQuestion } from '@/core/links/leave-question'
import { useBackCloses } from '@/kit/back-closes'

/** Every way out of a running match asks first. From a table that `leadsBack`, "Back" always leads to the challenges. */
export function useAsksBeforeLeaving(asks: boolean, leadsBack: boolean) {
  const [, navigate] = useLocation()
  useBackCloses(leadsBack && !asks, () => navigate('/challenges'))
  const { isAsking, ...answers } = useLeaveQuestion(asks, '/challenges')
  return { ...answers, isAsking: isAsking && asks }
}
