import { useEffect, useEffectEvent } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MatchClient } from '@/games/match/match-records'
import { useToast } from '@/kit/toast'

/** Tells once of every action that the match refused. */
export function useRefusalToast({ moveError, moveErrorKey, clearMoveError }: MatchClient): void {
  const { t, textOr } = useI18n()
  const { toast } = useToast()
  const tell = useEffectEvent(() => {
    const otherwise = moveError || moveErrorKey || ''
    toast({ variant: 'destructive', title: t('common.error'), description: textOr(moveErrorKey ?? '', otherwise) })
    clearMoveError()
  })

  useEffect(() => {
    if (moveError || moveErrorKey) tell()
  }, [moveError, moveErrorKey])
}

/** For a spectator who tries to play. */
export function useSpectatorToast(): () => void {
  const { localized } = useI18n()
  const { toast } = useToast()
  return () =>
    toast({
      variant: 'destructive',
      title: localized('Spectator mode', 'وضع المشاهدة'),
      description: localized('This action is available to players only.', 'هذا الإجراء متاح للاعبين فقط.'),
    })
}
