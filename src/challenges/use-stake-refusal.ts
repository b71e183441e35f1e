import { challengeKeys, playGiftPolicyQuery } from '@/challenges/challenge-reads'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { failureText, isRefusal, RequestFailure } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import { moneyKeys } from '@/wallet/wallet-reads'

const COIN_TROUBLES = [
  'insufficient project currency balance',
  'project currency wallet not found',
  'real-money gameplay is disabled',
]
const DOLLAR_TROUBLE = 'insufficient balance'

/** What the server said, also in plain text; empty for a proxy's page or an answer without words. */
function spokenWords(error: unknown): string {
  const said = failureText(error, '')
  if (said !== '' || !(error instanceof RequestFailure)) return said
  const text = error.body.trim()
  return /^[<{[]/.test(text) ? '' : text
}

const names = (words: string, troubles: readonly string[]) => troubles.some((trouble) => words.toLowerCase().includes(trouble))

/** Whether nothing was staked: the server refused, or named the money that is missing, whatever its status. */
const isRefused = (error: unknown): boolean => isRefusal(error) || names(spokenWords(error), [...COIN_TROUBLES, DOLLAR_TROUBLE])

/** How a create or join ends that failed: where money is missing, with the way out. */
export function useStakeRefusal<Input>(conversion: QuickConversion, stakeOf: (input: Input) => number) {
  const { t } = useI18n()
  return {
    isRefused,
    failed: (error: unknown) => ({ title: t('common.error'), description: spokenWords(error) || t('challenges.unexpectedError') }),
    lost: t('challenges.noAnswer'),
    onFailure: (error: unknown, input: Input) => {
      const stake = stakeOf(input)
      const words = spokenWords(error)
      if (names(words, COIN_TROUBLES)) conversion.open(stake)
      else if (names(words, [DOLLAR_TROUBLE])) conversion.openInsufficient(Math.max(0, stake - conversion.balance))
    },
    // What was known of the purse or of the rules may have been out of date.
    refreshes: [...challengeKeys, ...moneyKeys, playGiftPolicyQuery.queryKey],
  }
}
