import { challengeKeys, playGiftPolicyQuery } from '@/challenges/challenge-reads'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { failureText, isRefusal, RequestFailure } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import { moneyKeys } from '@/wallet/wallet-reads'

const missingCoins = /insufficient project currency balance|project currency wallet not found/i
const missingDollars = /insufficient balance/i
const wrongMoney = /real-money gameplay is disabled/i

/** The server's own words, from JSON or plain text; empty for an HTML page or an answer without words. */
function spokenWords(error: unknown): string {
  const said = failureText(error, '')
  if (said !== '' || !(error instanceof RequestFailure)) return said
  const text = error.body.trim()
  return /^[<{[]/.test(text) ? '' : text
}

/** Some servers answer "Insufficient balance" with a 500: nothing was staked, so it counts as a refusal (402). */
export async function orRefusal<Answer>(staking: Promise<Answer>): Promise<Answer> {
  try {
    return await staking
  } catch (error) {
    const words = spokenWords(error)
    if (isRefusal(error) || ![missingCoins, missingDollars, wrongMoney].some((trouble) => trouble.test(words))) throw error
    throw new RequestFailure(402, JSON.stringify({ error: words }))
  }
}

/** What follows when making or joining a challenge fails: for want of money, a dialog that helps to get it. */
export function useStakeRefusal<Input>(conversion: QuickConversion, stakeOf: (input: Input) => number) {
  const { t } = useI18n()
  return {
    failed: (error: unknown) => spokenWords(error) || t('challenges.unexpectedError'),
    lost: t('challenges.noAnswer'),
    onFailure: (error: unknown, input: Input) => {
      const words = spokenWords(error)
      if (missingCoins.test(words)) void conversion.open({ coins: stakeOf(input) })
      else if (missingDollars.test(words)) void conversion.open({ dollars: stakeOf(input) })
    },
    // The refusal may mean that the balance or the platform's rules have changed since they were read.
    refreshes: [...challengeKeys, ...moneyKeys, playGiftPolicyQuery.queryKey],
  }
}
