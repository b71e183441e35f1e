import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { myChallengesQuery } from '@/challenges/challenge-reads'
import { isChallengeParticipant } from '@/challenges/challenge-records'
import { matchmakingStatusQuery } from '@/competition/matchmaking/matchmaking-records'
import { laterDialog } from '@/core/loading/later-dialog'
import { useAuth } from '@/core/session/auth-provider'
import { wait } from '@/core/shared/wait'
import { useI18n } from '@/core/translation/i18n-provider'

const LONGEST_CHECK = 2000

const ConfirmDialog = laterDialog(async () => ({ default: (await import('@/core/shared/confirm-dialog')).ConfirmDialog }))

/** Whether a match of the player's runs or may begin at any moment, as it stands at the press. */
function useAwaitedMatch() {
  const { user } = useAuth()
  const challenges = useQuery(myChallengesQuery)
  const free = useQuery(matchmakingStatusQuery)

  return async (): Promise<'running' | 'waiting' | null> => {
    const isTooLate = wait(LONGEST_CHECK).then(() => null)
    const [mine, matchmaking] = await Promise.all([
      Promise.race([challenges.refetch({ cancelRefetch: false }), isTooLate]),
      Promise.race([free.refetch({ cancelRefetch: false }), isTooLate]),
    ])
    const own = (mine ?? challenges).data?.filter((challenge) => isChallengeParticipant(challenge, user?.id)) ?? []
    const { activeMatches = [], queuedAt = null } = (matchmaking ?? free).data ?? {}
    if (activeMatches.length > 0 || own.some(({ status }) => status === 'active')) return 'running'
    return queuedAt !== null || own.some(({ status }) => status === 'waiting') ? 'waiting' : null
  }
}

interface AskedGame {
  match: 'running' | 'waiting'
  open: () => void
}

/** Before a game that takes the player away from a match. */
export function useGameQuestion() {
  const { t } = useI18n()
  const findAwaitedMatch = useAwaitedMatch()
  const [asked, setAsked] = useState<AskedGame | null>(null)

  /** The small games have pages of their own, on which nobody hears that a match begins. */
  const openSmallGame = async (page: string) => {
    const open = () => location.assign(page)
    const match = await findAwaitedMatch()
    if (match === null) open()
    else setAsked({ match, open })
  }
  const openHostedGame = async (open: () => void) => {
    const match = await findAwaitedMatch()
    if (match === 'running') setAsked({ match, open })
    else open()
  }
  const question = (
    <ConfirmDialog
      open={asked !== null}
      title={
        asked?.match === 'running'
          ? t('games.leaveRunningMatch')
          : t('games.leaveWaitingMatch')
      }
      description={
        asked?.match === 'running'
          ? t('games.clockGoesOn')
          : t('games.beginsUntold')
      }
      confirmLabel={t('games.openGame')}
      cancelLabel={t('games.stayHere')}
      variant="destructive"
      onConfirm={() => asked?.open()}
      onCancel={() => setAsked(null)}
      onOpenChange={() => setAsked(null)}
    />
  )
  return { openSmallGame, openHostedGame, question }
}
