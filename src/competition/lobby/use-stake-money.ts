import { useQuery } from '@tanstack/react-query'
import { playGiftPolicyQuery } from '@/challenges/challenge-reads'
import { numberOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { coinWalletQuery } from '@/wallet/wallet-reads'

/** The money that a stake without a named currency is taken from, and how much of it the player has. */
export function useStakeMoney() {
  const { user } = useAuth()
  const policy = useQuery(playGiftPolicyQuery)
  const inCoins = policy.data?.projectOnly === true
  const coins = useQuery({ ...coinWalletQuery, enabled: inCoins && user !== null })
  const balance = inCoins ? coins.data?.total : numberOf(user?.balance)
  return { policy, inCoins, balance: policy.data === undefined ? undefined : balance }
}

export type StakeMoney = ReturnType<typeof useStakeMoney>
