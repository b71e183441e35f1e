import { useEffect, useEffectEvent } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MatchClient } from '@/games/match/match-records'
import { MOVE_LOST } from '@/games/match/server-frames'
import { toast } from '@/kit/toast-manager'

/** Tells once of every action that the match refused. */
export function useRefusalToast({ moveError, moveErrorKey, clearMoveError }: MatchClient): void {
  const { t, textOr } = useI18n()
  const tell = useEffectEvent(() => {
    const description =
      moveErrorKey === MOVE_LOST
        ? t('challenge.moveLost')
        : textOr(moveErrorKey ?? '', moveError || moveErrorKey || '')
    toast({ variant: 'destructive', title: t('common.error'), description })
    clearMoveError()
  })

  useEffect(() => {
    if (moveError || moveErrorKey) tell()
  }, [moveError, moveErrorKey])
}

/** For a spectator who tries to play. */
export function useSpectatorToast(): () => void {
  const { localized } = useI18n()
  return () =>
    toast({
      variant: 'destructive',
      title: localized('Spectator mode', 'وضع المشاهدة'),
      description: localized('This action is available to players only.', 'هذا الإجراء متاح للاعبين فقط.'),
    })
}

/** For somebody whose offer of a draw was declined. */
export function useDeclinedDrawToast(drawsDeclined: number): void {
  const { t } = useI18n()
  const tell = useEffectEvent(() => toast({ title: t('challenge.drawDeclined'), description: t('challenge.drawDeclinedDesc'), isNews: true }))
  useEffect(() => {
    if (drawsDeclined > 0) tell()
  }, [drawsDeclined])
}
