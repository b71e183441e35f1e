import { challengeKeys, playGiftPolicyQuery } from '@/challenges/challenge-reads'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { failureText, isRefusal, RequestFailure } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import { moneyKeys } from '@/wallet/wallet-reads'

const missingCoins = /insufficient project currency balance|project currency wallet not found/i
const missingDollars = /insufficient balance/i
const wrongMoney = /real-money gameplay is disabled/i

/** What the server said, also in plain text; empty for a proxy's page or an answer without words. */
function spokenWords(error: unknown): string {
  const said = failureText(error, '')
  if (said !== '' || !(error instanceof RequestFailure)) return said
  const text = error.body.trim()
  return /^[<{[]/.test(text) ? '' : text
}

/** A server that names the money which is missing or wrong has staked nothing, also where it calls that a fault of its own. */
export async function orRefusal<Answer>(staking: Promise<Answer>): Promise<Answer> {
  try {
    return await staking
  } catch (error) {
    const words = spokenWords(error)
    if (isRefusal(error) || ![missingCoins, missingDollars, wrongMoney].some((trouble) => trouble.test(words))) throw error
    throw new RequestFailure(402, JSON.stringify({ error: words }))
  }
}

/** How a create or join ends that failed: where the refusal names missing money, with the way out. */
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
    // What was known of the purse or of the rules may have been out of date.
    refreshes: [...challengeKeys, ...moneyKeys, playGiftPolicyQuery.queryKey],
  }
}
