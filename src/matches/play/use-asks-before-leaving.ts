import { useState } from 'react'
import { useLocation } from 'wouter'
import { useBackCloses } from '@/kit/back-closes'

/** "Back" leads from the match to the challenges; a running one asks first. */
export function useAsksBeforeLeaving(isOn: boolean, asks: boolean) {
  const [, navigate] = useLocation()
  const [isAsking, setAsking] = useState(false)
  const leave = () => navigate('/challenges')
  useBackCloses(isOn, () => (asks ? setAsking(true) : leave()))
  return { isAsking, leave, stay: () => setAsking(false) }
}
