import { useEffect, useEffectEvent, useState } from 'react'
import { useLocation } from 'wouter'
import { createChallenge, joinChallenge } from '@/challenges/challenge-changes'
import { challengeKeys } from '@/challenges/challenge-reads'
import type { Challenge } from '@/challenges/challenge-records'
import { findTable, type QuickMatchWish } from '@/competition/lobby/quick-match'
import { useDepositOffer } from '@/competition/use-deposit-offer'
import { useApiAction } from '@/core/api/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { moneyKeys } from '@/wallet/wallet-reads'

/** How long the search is shown before the new table opens. */
const SEARCH_SHOWN_FOR = 1000

/** The ways from the lobby to a table: a seat at an open one, or one of the player's own. */
export function useLobbyEntry(available: readonly Challenge[]) {
  const { t } = useI18n()
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const [createdId, setCreatedId] = useState<string | null>(null)
  const openTable = (id: string) => navigate(`/challenge/${id}/play`)
  const action = {
    refreshes: [...challengeKeys, ...moneyKeys],
    wayOut: useDepositOffer(),
    failed: t('challenges.unexpectedError'),
    lost: t('challenges.noAnswer'),
  }

  const join = useApiAction(({ id }: Challenge) => joinChallenge(id), {
    ...action,
    done: { title: t('lobby.joinedChallenge'), description: t('lobby.gameStarting') },
    then: (joined, { id }) => openTable(joined?.id ?? id),
  })
  const create = useApiAction(createChallenge, {
    ...action,
    done: { title: t('lobby.challengeCreated'), description: t('lobby.waitingForOpponent') },
    then: (created) => setCreatedId(created?.id ?? null),
  })

  const openCreated = useEffectEvent(openTable)
  useEffect(() => {
    if (createdId === null) return
    const timer = setTimeout(() => openCreated(createdId), SEARCH_SHOWN_FOR)
    return () => clearTimeout(timer)
  }, [createdId])

  return {
    join: join.run,
    isJoining: join.isBusy,
    /** One stake at a time. */
    isEntering: join.isBusy || create.isBusy || createdId !== null,
    isSearching: createdId !== null,
    startQuickMatch: (wish: QuickMatchWish) => {
      const table = findTable(available, user?.id, wish)
      if (table) join.run(table)
      else create.run({ gameType: wish.game, betAmount: wish.stake, visibility: 'public', opponentType: 'random' })
    },
  }
}
