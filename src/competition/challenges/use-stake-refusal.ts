import { useQueryClient } from '@tanstack/react-query'
import { noAnswerText } from '@/competition/challenges/challenge-changes'
import { playGiftPolicyQuery } from '@/competition/challenges/challenge-reads'
import type { QuickConversion } from '@/competition/challenges/conversion/use-quick-conversion'
import { normalizeServerError } from '@/competition/challenges/normalize-server-error'
import { failureText, isRefusal } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import type { ToastRecord } from '@/kit/toast-manager'
import { moneyKeys } from '@/wallet/wallet-reads'

const COIN_TROUBLES = ['insufficient project currency balance', 'project currency wallet not found', 'real-money gameplay is disabled']

/** Answers the notice for a create or join that failed, and opens the way out where money was missing. */
export function useStakeRefusal(conversion: QuickConversion) {
  const { t, localized } = useI18n()
  const cache = useQueryClient()

  return (error: unknown, stake: number): ToastRecord => {
    const title = t('common.error')
    if (!isRefusal(error)) return { title, description: failureText(error, localized(...noAnswerText)) }
    const otherwise = t('challenges.unexpectedError')
    const words = normalizeServerError(error instanceof Error ? error.message : '', otherwise).toLowerCase()
    const needsCoins = COIN_TROUBLES.some((trouble) => words.includes(trouble))
    if (needsCoins) conversion.open(Math.max(0, stake - conversion.coinBalance) || stake, stake)
    else if (words.includes('insufficient balance')) conversion.openInsufficient(Math.max(0, stake - conversion.balance))
    if (needsCoins || words.includes('insufficient balance')) {
      // What was known of the purse or of the rules was out of date.
      for (const queryKey of [...moneyKeys, playGiftPolicyQuery.queryKey]) void cache.invalidateQueries({ queryKey })
    }
    return { title, description: failureText(error, otherwise) }
  }
}
