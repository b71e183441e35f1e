import { useQuery } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import {
  type AwaitedFriend,
  type MatchmakingStatus,
  matchmakingStatusQuery,
  readMultiplayerMatch,
} from '@/competition/matchmaking/matchmaking-records'
import { type MatchmakingEvent, noSearch, stepMatchmaking } from '@/competition/matchmaking/matchmaking-search'
import { apiPath } from '@/core/api/api-path'
import { markChanged } from '@/core/api/changed-reads'
import { askApi, sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { invitationNews, useAcceptInvitation } from '@/core/notifications/accept-invitation'
import { useRealtimeSocket } from '@/core/realtime/use-realtime-socket'
import { isRecord, textOf } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import { dismissToast, toast } from '@/kit/toast-manager'

const POLLED_EVERY = 3000
const LONGEST_WAIT = 15_000
const TOLD_BY_SERVER = ['match_found', 'matchmaking_queued', 'matchmaking_cancelled', 'game_invite', 'invite_response']

interface InvitationWish {
  gameId: string
  friendAccountId: string
  friend: AwaitedFriend
  /** Empties the field for the account id once the invitation is sent. */
  setTyped: (text: string) => void
}

/** The player's search, invitations and matches, from requests and from the messages of "/ws". */
export function useMatchmaking() {
  const { t, localized } = useI18n()
  const [search, setSearch] = useState(noSearch)
  const step = (event: MatchmakingEvent) => {
    // Taken at once, not when React runs the update: a status asked for in between would count as outdated.
    const now = Date.now()
    setSearch((before) => stepMatchmaking(before, event, now))
  }

  const { data: status, error: statusError } = useQuery({
    ...matchmakingStatusQuery,
    refetchInterval: (search.searchingSince !== null || search.awaited !== null) && POLLED_EVERY,
  })
  const [followed, setFollowed] = useState<MatchmakingStatus>()
  if (status !== undefined && status !== followed) {
    setFollowed(status)
    setSearch(stepMatchmaking(search, { type: 'status', status }, status.askedAt))
  }

  // The way back to a running match, on every other page, reads them too.
  const readAgain = () => markChanged('freeMatches')
  const change = (event: MatchmakingEvent) => {
    step(event)
    readAgain()
  }

  const invitationToast = useRef<number | null>(null)
  /** An answered invitation needs no toast any more; the others stand on the page. */
  const dropInvitationToast = () => {
    if (invitationToast.current !== null) dismissToast(invitationToast.current)
  }
  const answered = () => {
    dropInvitationToast()
    readAgain()
  }

  const receive = (frame: Frame) => {
    const { type, data } = frame
    if (type === 'matchmaking_error') {
      toast({ variant: 'destructive', title: t('common.error'), description: textOf(frame.error) })
    }
    if (!TOLD_BY_SERVER.includes(type)) return
    change({ type: 'frame', frame })
    if (type === 'game_invite') {
      invitationToast.current = toast({ ...invitationNews(data, { t, localized }), isNews: true })
    }
    if (type === 'match_found') dropInvitationToast()
    if (type === 'invite_response' && !(isRecord(data) && data.accepted === true)) {
      toast({
        variant: 'destructive',
        title: t('multiplayer.inviteDeclined'),
        description: t('multiplayer.friendDeclinedInvite'),
      })
    }
  }
  useRealtimeSocket({
    signIn: 'player',
    enabled: true,
    retry: (failures) => Math.min(1000 * 2 ** failures, LONGEST_WAIT),
    onFrame: receive,
    // Nobody told the page what happened while there was no connection.
    onOpen: readAgain,
  })

  // After a refusal the lists are read again: an invitation may have been withdrawn.
  const inWords = { failed: '', onFailure: readAgain }
  const inSilence = { failed: null, onFailure: readAgain }
  const random = useApiAction((gameId: string) => askApi('POST', apiPath`/api/games/${gameId}/matchmaking/random`), {
    ...inWords,
    then: (answer) => {
      const match = isRecord(answer) && answer.matched === true ? readMultiplayerMatch(answer.match) : undefined
      change(match ? { type: 'matched', match } : { type: 'queued' })
    },
  })
  const invite = useApiAction(
    ({ gameId, friendAccountId }: InvitationWish) =>
      sendApiRequest('POST', apiPath`/api/games/${gameId}/matchmaking/friend`, { friendAccountId }),
    {
      ...inWords,
      done: { title: t('multiplayer.inviteSent'), description: t('multiplayer.waitingForResponse') },
      then: (_answer, { friend, setTyped }) => {
        setTyped('')
        change({ type: 'invited', friend })
      },
    },
  )
  const cancel = useApiAction(() => sendApiRequest('DELETE', '/api/games/matchmaking/cancel'), {
    ...inSilence,
    then: () => change({ type: 'cancelled' }),
  })
  const accept = useAcceptInvitation({ ...inSilence, then: answered })
  const decline = useApiAction((id: string) => sendApiRequest('POST', apiPath`/api/games/matches/${id}/decline`), {
    ...inSilence,
    then: answered,
  })
  return {
    search,
    status,
    statusError,
    readAgain,
    random,
    invite,
    cancel,
    accept,
    decline,
    closeFound: () => step({ type: 'closed' }),
  }
}

export type Matchmaking = ReturnType<typeof useMatchmaking>
