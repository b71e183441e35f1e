import type { ChallengeGameSession } from '@/matches/room/room-records'

export type ChallengeOutcome = 'finished' | 'draw' | 'won' | 'lost'

/** At a table for four, partners sit across and win together. */
export function hasWonMatch(winnerId: string | null, userId: string, seatIds: readonly string[]): boolean {
  if (winnerId === null) return false
  if (winnerId === userId) return true
  const winner = seatIds.indexOf(winnerId)
  const own = seatIds.indexOf(userId)
  return seatIds.length === 4 && winner >= 0 && own >= 0 && winner % 2 === own % 2
}

const DRAW_REASONS = ['draw', 'draw_agreement']

export const isDrawReason = (reason: string | null) => reason !== null && DRAW_REASONS.includes(reason)

interface ResultFacts {
  session: Pick<ChallengeGameSession, 'winnerId' | 'winReason'>
  isSpectator: boolean
  /** What the end frame said; after a reload the session alone tells. */
  saidDraw: boolean
  userId: string
  /** In seat order. */
  seatIds: readonly string[]
}

/** How a finished match reads to this user. */
export function challengeOutcome({ session, isSpectator, saidDraw, userId, seatIds }: ResultFacts): ChallengeOutcome {
  if (isSpectator) return 'finished'
  if (saidDraw || isDrawReason(session.winReason) || session.winnerId === null) return 'draw'
  return hasWonMatch(session.winnerId, userId, seatIds) ? 'won' : 'lost'
}

type Localized = (english: string, arabic: string) => string

const reasonTexts: Readonly<Record<string, [string, string]>> = {
  checkmate: ['Checkmate!', 'كش مات!'],
  timeout: ['Time out', 'انتهى الوقت'],
  resignation: ['Resignation', 'استسلام'],
  domino_blocked: ['Game blocked', 'اللعبة محظورة'],
  blocked: ['Game blocked', 'اللعبة محظورة'],
  stalemate: ['Stalemate', 'طريق مسدود'],
  gammon: ['Gammon!', 'غامون!'],
  backgammon: ['Backgammon!', 'باكغامون!'],
  double_declined: ['Double declined', 'رفض المضاعفة'],
  target_reached: ['Target score reached', 'وصل للهدف'],
  normal: ['Normal win', 'فوز عادي'],
  draw_agreement: ['Draw by agreement', 'تعادل بالاتفاق'],
  draw: ['Draw', 'تعادل'],
}

/** Why the match ended, in words; nothing for a reason without any. */
export function reasonText(reason: string | null, localized: Localized): string | undefined {
  const texts = reason !== null && Object.hasOwn(reasonTexts, reason) ? reasonTexts[reason] : undefined
  return texts && localized(...texts)
}
