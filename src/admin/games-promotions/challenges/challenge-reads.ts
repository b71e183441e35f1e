import { keepPreviousData, queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'

export const CHALLENGES = '/api/admin/challenges'

export const challengeStatsQuery = queryOptions({
  queryKey: ['/api/admin/challenge-stats'],
  select: (answer: unknown) => {
    const stats = recordOf(answer)
    return {
      total: numberOf(stats.total),
      waiting: numberOf(stats.waiting),
      active: numberOf(stats.active),
      totalCommission: numberOf(stats.totalCommission),
      totalVolume: numberOf(stats.totalVolume),
      todayChallenges: numberOf(stats.todayChallenges),
      todayCommission: numberOf(stats.todayCommission),
    }
  },
})

function readChallenge(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    gameType: textOf(value.gameType),
    player1Name: textOf(value.player1Name),
    player2Name: textOf(value.player2Name),
    betAmount: numberOf(value.betAmount).toFixed(2),
    isInCoins: value.currencyType === 'project',
    status: textOf(value.status),
    isPrivate: value.visibility === 'private',
    createdAt: textOf(value.createdAt),
  }
}

export type AdminChallenge = Read<typeof readChallenge>

export interface ChallengeFilters {
  status: string
  gameType: string
  page: number
}

/** What was shown stays until the answer for other filters comes. */
export const adminChallengesQuery = ({ status, gameType, page }: ChallengeFilters) =>
  queryOptions({
    queryKey: [CHALLENGES, { status, gameType, page, limit: 20 }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => {
      const { challenges, total, totalPages } = recordOf(answer)
      return { challenges: readList(challenges, readChallenge), total: numberOf(total), totalPages: numberOf(totalPages) }
    },
  })
