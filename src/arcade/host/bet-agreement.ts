import { wholeCents } from '@/core/money/money'
import { readNumber } from '@/core/records/read-values'

/** What one yes is good for, in bets of the agreed sum. */
const BETS_AGREED = 10

/** After a no, in milliseconds: a game that asked again at once would never let its player reach the way out. */
const SILENCE = 1500

/** Rounding errors of binary fractions, in dollars. */
const NOISE = 1e-6

/** What a game may bet: a sum above zero in whole cents, since the question can show no other. */
export function betSum(amount: unknown): number | undefined {
  const sum = readNumber(amount)
  if (sum === undefined || sum < 0.01 - NOISE) return undefined
  const shown = wholeCents(sum)
  return Math.abs(shown - sum) < NOISE ? shown : undefined
}

type Answer = 'asked' | 'covered' | 'declined'

export interface BetQuestion {
  id: number
  sum: number
  /** Came while the game had to be silent. */
  isHasty: boolean
  answer: (answer: Answer) => void
}

/**
 * Asks the player before a game bets. A yes also covers later bets that are no higher, together up to nine times the
 * agreed sum. While the agreed bet is on its way, others wait.
 */
export class BetAgreement {
  private agreed = { sum: 0, left: 0 }
  private waiting: BetQuestion[] = []
  private isTrying = false
  private isSilent = false
  private silence = SILENCE
  private lastId = 0

  constructor(private readonly show: (question: BetQuestion | undefined) => void) {}

  /** Answers what came of the bet, or null for one that the player has declined. */
  async place<Result extends { success: boolean }>(sum: number, send: () => Promise<Result>): Promise<Result | null> {
    const answer = this.covers(sum) ? 'covered' : await this.ask(sum)
    if (answer === 'declined') return null
    const result = await send()
    if (!result.success) this.agreed = { sum: 0, left: 0 }
    else if (answer === 'asked') this.agreed = { sum, left: wholeCents(sum * (BETS_AGREED - 1)) }
    if (answer === 'asked') {
      this.isTrying = false
      this.goOn()
    }
    return result
  }

  /** A no counts for the bets that came meanwhile too. */
  answer(question: BetQuestion, isAllowed: boolean): void {
    // The second of two quick presses would be for a question that nobody has seen.
    if (question !== this.waiting[0] || this.isTrying || this.isSilent) return
    const answered = isAllowed ? [question] : this.waiting
    this.waiting = this.waiting.slice(answered.length)
    if (isAllowed) this.isTrying = true
    else this.beSilent(question)
    this.goOn()
    for (const { answer } of answered) answer(isAllowed ? 'asked' : 'declined')
  }

  private covers(sum: number): boolean {
    if (sum > Math.min(this.agreed.sum, this.agreed.left)) return false
    this.agreed.left = wholeCents(this.agreed.left - sum)
    return true
  }

  private ask(sum: number): Promise<Answer> {
    return new Promise((answer) => {
      this.lastId += 1
      this.waiting.push({ id: this.lastId, sum, isHasty: this.isSilent, answer })
      this.goOn()
    })
  }

  /** A player who presses "Bet" again after a no is asked a moment later; a game that asks by itself waits longer each time. */
  private beSilent({ isHasty }: BetQuestion): void {
    this.silence = isHasty ? this.silence * 2 : SILENCE
    this.isSilent = true
    setTimeout(() => {
      this.isSilent = false
      this.goOn()
    }, this.silence)
  }

  private goOn(): void {
    if (this.isTrying || this.isSilent) return this.show(undefined)
    const covered = this.waiting.filter(({ sum }) => this.covers(sum))
    this.waiting = this.waiting.filter((bet) => !covered.includes(bet))
    this.show(this.waiting[0])
    for (const { answer } of covered) answer('covered')
  }
}
