import { useEffect, useRef, useState } from 'react'
import { BetAgreement, type BetQuestion, betSum } from '@/arcade/host/bet-agreement'
import { type CallResult, callSession, type ExternalGameSession, refusedHere } from '@/arcade/host/external-game-session'
import { formatUsd, wholeCents } from '@/core/money/money'
import { isRecord, numberOf, readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { safeStorage } from '@/core/storage/safe-storage'
import { useI18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast-manager'

/** What a game has taken and paid since it was opened, in dollars. */
export interface VisitSums {
  bets: number
  wins: number
}

const isSums = (value: unknown): value is VisitSums =>
  isRecord(value) && typeof value.bets === 'number' && typeof value.wins === 'number'

/** A reload goes on counting; leaving the game doesn't. */
function useVisitSums(gameId: string, userId: string) {
  const key = `jebo_sums_${gameId}_${userId}`
  const [sums, setSums] = useState(() => safeStorage.tab.readJson(key, isSums) ?? { bets: 0, wins: 0 })
  useEffect(() => void safeStorage.tab.writeJson(key, sums), [key, sums])
  useEffect(() => () => safeStorage.tab.remove(key), [key])
  const count = (of: keyof VisitSums, sum: number) => setSums((before) => ({ ...before, [of]: wholeCents(before[of] + sum) }))
  return { sums, count }
}

/** How long a refused bet is told of, in milliseconds: no money has moved, and the notice lies over the game. */
const REFUSAL_STAYS = 8000

interface FailedBet {
  /** Of a refused bet: which one it was. */
  title?: string
  text: string
}

interface MoneyFields {
  amount: unknown
  reason: unknown
}

/** What a game takes and pays, and what the player has to know of it. */
export function useGameMoney({ sessionToken, player, game }: ExternalGameSession, title: string) {
  const { t } = useI18n()
  const { user, refreshUser } = useAuth()
  const { sums, count } = useVisitSums(game.id, String(user?.id))
  /** The balance that the session told last. The player's next record replaces it: money moves outside the game too. */
  const [told, setTold] = useState(readNumber(player.balance))
  const [record, setRecord] = useState(user)
  if (user !== record) {
    setRecord(user)
    setTold(undefined)
  }
  const balance = told ?? readNumber(user?.balance)

  const [question, setQuestion] = useState<BetQuestion>()
  const [agreement] = useState(() => new BetAgreement(setQuestion))
  const [failedBet, setFailedBet] = useState<FailedBet | null>(null)
  const [unpaid, setUnpaid] = useState(0)

  useEffect(() => {
    if (failedBet?.title === undefined) return undefined
    const timer = setTimeout(() => setFailedBet(null), REFUSAL_STAYS)
    return () => clearTimeout(timer)
  }, [failedBet])

  const isHere = useRef(true)
  useEffect(() => {
    isHere.current = true
    return () => {
      isHere.current = false
    }
  }, [])
  /** Some games pay and close at once: the player is on the next page when the answer comes. */
  const tellAfterwards = (text: string) => {
    if (!isHere.current) toast({ variant: 'destructive', title, description: text })
  }

  const refusedBet = (sum: number, text: string) =>
    setFailedBet({ title: t('arcade.placeBet', { money: formatUsd(sum) }), text })

  const call = async (name: 'debit' | 'credit', fields: MoneyFields): Promise<CallResult> => {
    const result = await callSession(name, { sessionToken, ...fields })
    if (result.success) setTold((before) => readNumber(result.newBalance) ?? before)
    else {
      if (result.isUncertain) setTold(undefined)
      void refreshUser()
    }
    return result
  }

  const bet = async (fields: MoneyFields): Promise<CallResult> => {
    const sum = betSum(fields.amount)
    if (sum === undefined) return refusedHere('The amount is not valid.')
    const result = await agreement.place(sum, () => call('debit', fields))
    if (result === null) return refusedHere('The player declined the bet.')
    if (result.success) {
      setFailedBet(null)
      count('bets', sum)
    } else if (result.isUncertain) {
      setFailedBet({ text: t('arcade.betUnknown') })
      tellAfterwards(t('arcade.betUnknown'))
    } else refusedBet(sum, result.reason || t('common.didNotWork'))
    return result
  }

  const unconfirmed = (sum: number) => t('arcade.winsUnconfirmed', { money: formatUsd(sum) })

  const win = async (fields: MoneyFields): Promise<CallResult> => {
    const sum = Math.max(numberOf(fields.amount), 0)
    const result = await call('credit', fields)
    if (result.success) count('wins', sum)
    else {
      setUnpaid((before) => before + sum)
      tellAfterwards(unconfirmed(sum))
    }
    return result
  }

  const news = [
    ...(failedBet ? [failedBet] : []),
    ...(unpaid > 0 ? [{ text: unconfirmed(unpaid) }] : []),
  ]
  const forgetNews = () => {
    setFailedBet(null)
    setUnpaid(0)
  }
  const answerBet = (isAllowed: boolean) => question && agreement.answer(question, isAllowed)
  return { balance, setBalance: setTold, sums, bet, win, question, answerBet, news, forgetNews }
}
