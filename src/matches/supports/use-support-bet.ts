import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { oddsQuery, supportsKey } from '@/challenges/challenge-reads'
import { type Challenge, formatChallengeAmount, isCoinStake } from '@/challenges/challenge-records'
import { apiPath } from '@/core/api/api-path'
import { lastRead } from '@/core/api/last-read'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useTerms } from '@/core/actions/use-terms'
import { readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { amountFault, type BackedSeat, sumTrouble, type SupportMode, supportRate } from '@/matches/supports/support-rules'
import { coinWalletQuery, moneyKeys } from '@/wallet/wallet-reads'

interface Bet {
  playerId: string
  amount: number
  mode: SupportMode
}

/** A spectator's bet. The table holds it, not its panel: what was typed is still there when the panel was hidden for a while. */
export function useSupportBet({ id, currencyType, ...challenge }: Challenge) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const { data: odds } = useQuery(oddsQuery(id))
  const isInCoins = isCoinStake({ currencyType })
  const coins = useQuery({ ...coinWalletQuery, enabled: user !== null && isInCoins })
  const balance = isInCoins ? lastRead(coins)?.total : readNumber(user?.balance)
  const [seat, setSeat] = useState<BackedSeat | null>(null)
  const [amountText, setAmountText] = useState('')
  const [chosenMode, setMode] = useState<SupportMode>('instant')
  const modeAt = (terms: typeof odds): SupportMode => (terms?.allowsInstant === false ? 'wait_for_match' : chosenMode)
  const rateAt = (terms: typeof odds, backed: BackedSeat) => supportRate(terms, backed, modeAt(terms))
  const mode = modeAt(odds)
  const clear = () => {
    setSeat(null)
    setAmountText('')
  }
  const moneyText = (amount: number) => formatChallengeAmount(amount, currencyType)

  const bet = useApiAction((body: Bet) => sendApiRequest('POST', apiPath`/api/challenges/${id}/support`, body), {
    terms: [
      useTerms(
        oddsQuery(id),
        // Staff may end bets at a fixed rate: the press is then stopped, and doesn't place the other kind of bet.
        // The odds move with every bet of others: better ones stop nobody.
        (terms, read) => seat && [modeAt(terms), Math.min(rateAt(terms, seat), rateAt(read, seat))],
        t('challenges.oddsChanged'),
      ),
    ],
    done: {
      title: localized('Support added!', 'تم إضافة الدعم!'),
      description: localized('Your support has been registered. Good luck!', 'تم تسجيل دعمك بنجاح. حظاً موفقاً!'),
    },
    refreshes: [supportsKey(id), oddsQuery(id).queryKey, ...moneyKeys],
    failed: localized('Failed to add support', 'فشل إضافة الدعم'),
    lost: t('challenge.supportUnanswered'),
    // The bet may have been placed: a form that stays filled in invites to place it twice.
    onUncertain: clear,
    then: clear,
  })

  const submit = () => {
    const playerId = seat && challenge[`player${seat}Id`]
    if (!playerId || amountText === '') return
    const amount = numberIn(amountText)
    const fault = amountFault(amount, odds)
    if (amount === undefined || fault === 'invalid') bet.refuse(localized('Enter a valid amount', 'أدخل مبلغاً صحيحاً'))
    else if (fault === 'out-of-range' && odds) {
      const [least, most] = [moneyText(odds.minSupportAmount), moneyText(odds.maxSupportAmount)]
      bet.refuse(localized(`Amount must be between ${least} and ${most}`, `المبلغ يجب أن يكون بين ${least} و ${most}`))
    } else bet.run({ playerId, amount, mode })
  }

  const trouble = sumTrouble(numberIn(amountText), odds, balance)

  return {
    odds,
    /** In the currency of the match; undefined while it isn't known. */
    balance,
    sumTrouble: trouble && t(trouble),
    seat,
    setSeat,
    amountText,
    setAmountText,
    mode,
    setMode,
    moneyText,
    rateOf: (backed: BackedSeat) => rateAt(odds, backed),
    clear,
    submit,
    isSending: bet.isSending,
  }
}

export type SupportBet = ReturnType<typeof useSupportBet>
