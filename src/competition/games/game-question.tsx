import { useQuery } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { myChallengesQuery } from '@/challenges/challenge-reads'
import { isChallengeParticipant } from '@/challenges/challenge-records'
import { matchmakingStatusQuery } from '@/competition/matchmaking/matchmaking-records'
import { laterDialog } from '@/core/loading/later-dialog'
import { useAuth } from '@/core/session/auth-provider'
import { wait } from '@/core/helpers/wait'
import { useI18n } from '@/core/translation/i18n-provider'

const LONGEST_CHECK = 2000

const ConfirmDialog = laterDialog(async () => ({ default: (await import('@/core/parts/confirm-dialog')).ConfirmDialog }))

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

/** Asks before a game opens that would take the player away from a running or expected match. */
export function useGameQuestion() {
  const { t } = useI18n()
  const findAwaitedMatch = useAwaitedMatch()
  const [asked, setAsked] = useState<AskedGame | null>(null)
  const [opening, setOpening] = useState<string | null>(null)
  const lastPress = useRef<object>(null)

  const open = async (key: string, enter: () => void, isHosted: boolean) => {
    const press = {}
    const { href } = location
    lastPress.current = press
    setOpening(key)
    const match = await findAwaitedMatch()
    if (lastPress.current !== press) return
    setOpening(null)
    // The player has opened another page meanwhile, and stays there.
    if (location.href !== href) return
    if (match === 'running' || (match === 'waiting' && !isHosted)) setAsked({ match, open: enter })
    else enter()
  }
  /** The small games have pages of their own, on which nobody hears that a match begins. */
  const openSmallGame = (key: string, page: string) => void open(key, () => location.assign(page), false)
  const openHostedGame = (key: string, enter: () => void) => void open(key, enter, true)
  const question = (
    <ConfirmDialog
      open={asked !== null}
      title={t(asked?.match === 'running' ? 'games.leaveRunningMatch' : 'games.leaveWaitingMatch')}
      description={t(asked?.match === 'running' ? 'games.clockGoesOn' : 'games.beginsUntold')}
      confirmLabel={t('games.openGame')}
      cancelLabel={t('games.stayHere')}
      variant="destructive"
      onConfirm={() => asked?.open()}
      onCancel={() => setAsked(null)}
      onOpenChange={() => setAsked(null)}
    />
  )
  return { openSmallGame, openHostedGame, opening, question }
}
