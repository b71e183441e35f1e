import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { advertisementsQuery, freeRewardsQuery, nextAdvertisement } from '@/competition/rewards/free-rewards'
import { useCoinWords } from '@/competition/rewards/free/use-coin-words'
import { type RewardClaimResult, useRewardClaim } from '@/competition/rewards/use-reward-claim'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useI18n } from '@/core/translation/i18n-provider'

/** The claims of the page, which go on while another tab is open. */
export function useFreeClaims() {
  const { localized } = useI18n()
  const coins = useCoinWords()
  const { data: status } = useQuery(freeRewardsQuery)
  const { data: advertisements = [] } = useQuery(advertisementsQuery)
  const [reference, setReference] = useState('')

  const toast = (title: string, received: string) => ({ amount, reference }: RewardClaimResult) => ({
    title,
    description: `${received} ${coins(amount)}${reference && localized(` - Ref: ${reference}`, ` - المرجع: ${reference}`)}`,
  })
  const showReference = (result: RewardClaimResult) => {
    if (result.reference) setReference(result.reference)
  }
  const bonus = useRewardClaim({
    send: () => sendApiRequest('POST', '/api/free/claim-daily'),
    refreshes: [freeRewardsQuery.queryKey],
    done: toast(localized('Claimed!', 'تم المطالبة بنجاح!'), localized('You received', 'حصلت على')),
    then: showReference,
  })
  const advertisement = useRewardClaim({
    send: () =>
      sendApiRequest('POST', '/api/free/watch-ad', {
        adId: nextAdvertisement(advertisements, status?.adsWatched ?? 0),
        source: 'free_rewards_page',
      }),
    refreshes: [freeRewardsQuery.queryKey, advertisementsQuery.queryKey],
    done: toast(localized('Ad Watched!', 'تمت المشاهدة!'), localized('You earned', 'حصلت على')),
    then: showReference,
  })
  return { bonus, advertisement, reference }
}
