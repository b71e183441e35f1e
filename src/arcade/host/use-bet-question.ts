import { useRef, useState } from 'react'

interface AskedBet {
  sum: number
  answer: (isAllowed: boolean) => void
}

/** What one yes is good for, in bets of the agreed sum. */
const BETS_AGREED = 10

/** After a refusal, in milliseconds: a game that asked again at once would keep its player from every way out. */
const SILENCE = 5000

/** No bet is higher than what the player has agreed to since the game was opened, and all of them have an end. */
export function useBetQuestion() {
  const agreed = useRef({ sum: 0, left: 0 })
  const refusedAt = useRef(-Infinity)
  const [asked, setAsked] = useState<AskedBet[]>([])

  const isAgreed = (sum: number): boolean => {
    const { current } = agreed
    if (sum > Math.min(current.sum, current.left)) return false
    current.left -= Math.max(sum, 0)
    return true
  }

  const allowsBet = async (sum: number): Promise<boolean> => {
    if (isAgreed(sum)) return true
    if (performance.now() - refusedAt.current < SILENCE) return false
    return new Promise((answer) => setAsked((before) => [...before, { sum, answer }]))
  }

  /** Counts for the bets that came meanwhile too, as far as it reaches. */
  const answerBet = (isAllowed: boolean) => {
    const sum = Math.max(agreed.current.sum, asked[0]?.sum ?? 0)
    if (isAllowed) agreed.current = { sum, left: sum * BETS_AGREED }
    else refusedAt.current = performance.now()
    const open = isAllowed ? asked.filter((bet) => !isAgreed(bet.sum)) : []
    for (const bet of asked) if (!open.includes(bet)) bet.answer(isAllowed)
    setAsked(open)
  }

  /** What was agreed to may be spent: the next bet asks anew. */
  const forgetBets = () => {
    agreed.current = { sum: 0, left: 0 }
  }

  const question = asked[0] && { sum: asked[0].sum, key: `${asked.length} ${asked[0].sum}` }
  return { question, allowsBet, answerBet, forgetBets }
}
