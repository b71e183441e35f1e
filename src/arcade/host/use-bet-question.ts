import { useRef, useState } from 'react'

interface AskedBet {
  sum: number
  answer: (isAllowed: boolean) => void
}

/** No bet is higher than what the player has agreed to since the game was opened. */
export function useBetQuestion() {
  const agreed = useRef(0)
  const [asked, setAsked] = useState<AskedBet[]>([])

  const allowsBet = (sum: number): Promise<boolean> =>
    sum <= agreed.current ? Promise.resolve(true) : new Promise((answer) => setAsked((before) => [...before, { sum, answer }]))

  /** Counts for the bets that came meanwhile too, unless they are higher than what was agreed to. */
  const answerBet = (isAllowed: boolean) => {
    if (isAllowed) agreed.current = Math.max(agreed.current, asked[0]?.sum ?? 0)
    const isOpen = ({ sum }: AskedBet) => isAllowed && sum > agreed.current
    for (const bet of asked) if (!isOpen(bet)) bet.answer(isAllowed)
    setAsked(asked.filter(isOpen))
  }

  /** What was agreed to may be spent: the next bet asks anew. */
  const forgetBets = () => {
    agreed.current = 0
  }

  return { askedSum: asked[0]?.sum, allowsBet, answerBet, forgetBets }
}
