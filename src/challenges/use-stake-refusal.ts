import { useQueryClient } from '@tanstack/react-query'
import { playGiftPolicyQuery } from '@/challenges/challenge-reads'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { failureText, isRefusal, RequestFailure } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import type { ToastRecord } from '@/kit/toast-manager'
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
export const isStakeRefusal = (error: unknown): boolean =>
  isRefusal(error) || names(spokenWords(error), [...COIN_TROUBLES, DOLLAR_TROUBLE])

/** Answers the notice for a create or join that failed, and opens the way out where money was missing. */
export function useStakeRefusal(conversion: QuickConversion) {
  const { t } = useI18n()
  const cache = useQueryClient()

  return (error: unknown, stake: number): ToastRecord => {
    const title = t('common.error')
    if (!isStakeRefusal(error)) return { title, description: failureText(error, t('challenges.noAnswer')) }
    const words = spokenWords(error)
    const needsCoins = names(words, COIN_TROUBLES)
    const needsDollars = !needsCoins && names(words, [DOLLAR_TROUBLE])
    if (needsCoins) conversion.open(Math.max(0, stake - conversion.coinBalance) || stake, stake)
    else if (needsDollars) conversion.openInsufficient(Math.max(0, stake - conversion.balance))
    if (needsCoins || needsDollars) {
      // What was known of the purse or of the rules was out of date.
      for (const queryKey of [...moneyKeys, playGiftPolicyQuery.queryKey]) void cache.invalidateQueries({ queryKey })
    }
    return { title, description: words || t('challenges.unexpectedError') }
  }
}
