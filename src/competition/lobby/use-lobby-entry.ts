import { useEffect, useEffectEvent, useState } from 'react'
import { useLocation } from 'wouter'
import { createChallenge, joinChallenge } from '@/challenges/challenge-changes'
import { challengeKeys, playGiftPolicyQuery } from '@/challenges/challenge-reads'
import type { QuickMatchWish } from '@/competition/lobby/quick-match'
import { useDepositOffer } from '@/competition/use-deposit-offer'
import { useApiAction } from '@/core/actions/use-api-action'
import type { Terms } from '@/core/actions/use-terms'
import { useI18n } from '@/core/translation/i18n-provider'
import { moneyKeys } from '@/wallet/wallet-reads'

/** How long the search is shown before the new table opens. */
const SEARCH_SHOWN_FOR = 1000

interface Entry {
  /** The waiting table; without it the player opens one. */
  table?: string | undefined
  wish?: QuickMatchWish
  /** What the quick match dialog has shown. A row of the list shows only its stake, which never changes. */
  terms?: readonly Terms[]
}

async function enterTable({ table, wish }: Entry): Promise<string | undefined> {
  if (table !== undefined) return (await joinChallenge(table))?.id ?? table
  if (wish === undefined) return undefined
  const { game, stake } = wish
  return (await createChallenge({ gameType: game, betAmount: stake, visibility: 'public', opponentType: 'random' }))?.id
}

/** Joins an open table or creates one, one at a time, and opens it. */
export function useLobbyEntry(closeQuickMatch: () => void) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const depositOffer = useDepositOffer()
  const [createdId, setCreatedId] = useState<string | null>(null)
  const openTable = (id: string) => navigate(`/challenge/${id}/play`)
  const entry = useApiAction(enterTable, {
    terms: ({ terms = [] }) => terms,
    refreshes: [...challengeKeys, ...moneyKeys, playGiftPolicyQuery.queryKey],
    done: (_id, { table }) =>
      table === undefined
        ? { title: t('lobby.challengeCreated'), description: t('lobby.waitingForOpponent') }
        : { title: t('lobby.joinedChallenge'), description: t('lobby.gameStarting') },
    failed: (error) => ({ action: depositOffer(error) }),
    lost: t('challenges.noAnswer'),
    onUncertain: closeQuickMatch,
    then: (id, { table }) => {
      closeQuickMatch()
      if (table !== undefined) openTable(id ?? table)
      else setCreatedId(id ?? null)
    },
  })

  const openCreated = useEffectEvent(openTable)
  useEffect(() => {
    if (createdId === null) return
    const timer = setTimeout(() => openCreated(createdId), SEARCH_SHOWN_FOR)
    return () => clearTimeout(timer)
  }, [createdId])

  return {
    enter: entry.run,
    /** The table that is being joined. */
    joinedId: entry.pendingInput?.table,
    isEntering: entry.isBusy || createdId !== null,
    /** Until the answer: while the lists are read again, the dialog can be closed and its stake changed. */
    isSending: entry.isSending || createdId !== null,
    isSearching: createdId !== null,
  }
}
