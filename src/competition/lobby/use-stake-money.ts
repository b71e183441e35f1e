import { useQuery } from '@tanstack/react-query'
import { playGiftPolicyQuery } from '@/challenges/challenge-reads'
import { lastRead } from '@/core/api/last-read'
import { readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { coinWalletQuery } from '@/wallet/wallet-reads'

/** Whether stakes are taken in coins or in dollars, and how much of that the player has; undefined while it isn't known. */
export function useStakeMoney() {
  const { user } = useAuth()
  const policy = useQuery(playGiftPolicyQuery)
  const inCoins = policy.data?.projectOnly === true
  const coins = useQuery({ ...coinWalletQuery, enabled: inCoins && user !== null })
  const balance = inCoins ? lastRead(coins)?.total : readNumber(user?.balance)
  return { policy, inCoins, balance: policy.data === undefined ? undefined : balance }
}

export type StakeMoney = ReturnType<typeof useStakeMoney>
