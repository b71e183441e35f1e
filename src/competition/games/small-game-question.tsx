/*
 * Asks before a player with a running or awaited match leaves for a small game's page. A press
 * refetches the player's challenges and the matchmaking status, and the answer either opens the
 * page at once or fills the state that opens the dialog. The caller has to render the returned
 * question as well as call openSmallGame, or a press during a match would show nothing.
 */
import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { myChallengesQuery } from '@/challenges/challenge-reads'
import { isChallengeParticipant } from '@/challenges/challenge-records'
import { matchmakingStatusQuery } from '@/competition/matchmaking/matchmaking-records'
import { laterDialog } from '@/core/loading/later-dialog'
import { useAuth } from '@/core/session/auth-provider'
import { wait } from '@/core/shared/wait'
import { useI18n } from '@/core/translation/i18n-provider'

/**
 * Upper bound for the whole check, so a slow server cannot hold up the press for longer.
 */
const LONGEST_CHECK = 2000

const ConfirmDialog = laterDialog(async () => ({ default: (await import('@/core/shared/confirm-dialog')).ConfirmDialog }))

/** Whether a match of the player's runs or may begin at any moment, as it stands at the press. */
function useAwaitedMatch() {
  const { user } = useAuth()
  const challenges = useQuery(myChallengesQuery)
  const free = useQuery(matchmakingStatusQuery)

  return async (): Promise<'running' | 'waiting' | null> => {
    // Both races share this one timer, so together they wait no longer than a single check. Its
    // null makes the lines below fall back to the data from the last render. With cancelRefetch
    // off, a request already under way is joined instead of being started again.
    const isTooLate = wait(LONGEST_CHECK).then(() => null)
    const [mine, matchmaking] = await Promise.all([
      Promise.race([challenges.refetch({ cancelRefetch: false }), isTooLate]),
      Promise.race([free.refetch({ cancelRefetch: false }), isTooLate]),
    ])
    // Without any data the list is empty. If the matchmaking status is missing too, the answer is
    // null and the page opens without a question.
    const own = (mine ?? challenges).data?.filter((challenge) => isChallengeParticipant(challenge, user?.id)) ?? []
    const { activeMatches = [], queuedAt = null } = (matchmaking ?? free).data ?? {}
    // Running is tested first, so a player who is in a match and also queued gets the stronger
    // warning.
    if (activeMatches.length > 0 || own.some(({ status }) => status === 'active')) return 'running'
    return queuedAt !== null || own.some(({ status }) => status === 'waiting') ? 'waiting' : null
  }
}

/** The small games have pages of their own, on which nobody hears that a match begins. */
export function useSmallGameQuestion() {
  const { localized } = useI18n()
  const findAwaitedMatch = useAwaitedMatch()
  // Null means the dialog is closed. The page is kept with the answer because the confirmation
  // comes long after the press that named it.
  const [asked, setAsked] = useState<{ page: string; match: 'running' | 'waiting' } | null>(null)

  const openSmallGame = async (page: string) => {
    const match = await findAwaitedMatch()
    // This is a full page load, not a route change, so the state of this app is gone afterwards.
    if (match === null) location.assign(page)
    else setAsked({ page, match })
  }
  const question = (
    <ConfirmDialog
      open={asked !== null}
      title={
        asked?.match === 'running'
          ? localized('Your match is running. Leave for this game?', 'مباراتك جارية. هل تغادر إلى هذه اللعبة؟')
          : localized('You are waiting for a match. Open this game?', 'أنت بانتظار مباراة. هل تفتح هذه اللعبة؟')
      }
      description={
        asked?.match === 'running'
          ? localized(
              'Your clock goes on while you play. Whoever stays away loses the match, and the stake if there is one.',
              'يستمر وقتك أثناء اللعب. من يغيب يخسر المباراة، ورهانه إن وُجد.',
            )
          : localized(
              'Nothing tells you there that your match begins. Whoever stays away loses it, and the stake if there is one.',
              'لن يصلك هناك أي تنبيه ببدء مباراتك. من يغيب يخسرها، ويخسر رهانه إن وُجد.',
            )
      }
      confirmLabel={localized('Open the game', 'افتح اللعبة')}
      cancelLabel={localized('Stay here', 'ابقَ هنا')}
      variant="destructive"
      onConfirm={() => {
        if (asked !== null) location.assign(asked.page)
      }}
      onCancel={() => setAsked(null)}
      onOpenChange={() => setAsked(null)}
    />
  )
  return { openSmallGame, question }
}
