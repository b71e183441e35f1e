import { isRecord, recordOf } from '@/core/records/read-values'
import type { GameView } from '@/games/match/match-records'

export interface LanguageDuelView {
  roundNumber: number
  pointsToWin: number
  mode: 'typed' | 'spoken' | 'mixed'
  isMyTurn: boolean
  currentTurn: string
  prompt: { id: string; word: string }
  nativeLanguageCode: string
  targetLanguageCode: string
  /** The highest first. */
  scores: readonly { playerId: string; score: number }[]
  mySubmission: { accuracy: number; responseMs: number } | null
  hasOpponentSubmission: boolean
}

const textOr = (otherwise: string, value: unknown) => (typeof value === 'string' ? value : otherwise)

/** What converts to a number counts: null as 0, a numeric text as its number. */
function numberOr(otherwise: number, value: unknown): number {
  const number = value === undefined ? NaN : Number(value)
  return Number.isFinite(number) ? number : otherwise
}

function readScores(value: unknown) {
  const scores = Object.entries(recordOf(value)).map(([playerId, score]) => ({ playerId, score: numberOr(NaN, score) }))
  return scores.filter(({ score }) => Number.isFinite(score)).toSorted((one, other) => other.score - one.score)
}

export function readDuelView(view: GameView | null): LanguageDuelView {
  const { prompt, mySubmission, mode, ...rest } = view ?? {}
  const { id, word } = recordOf(prompt)
  return {
    roundNumber: numberOr(1, rest.roundNumber),
    pointsToWin: numberOr(10, rest.pointsToWin),
    mode: mode === 'typed' || mode === 'spoken' ? mode : 'mixed',
    isMyTurn: rest.isMyTurn === true,
    currentTurn: textOr('', rest.currentTurn),
    prompt: { id: textOr('', id), word: textOr('', word) },
    nativeLanguageCode: textOr('ar', rest.nativeLanguageCode),
    targetLanguageCode: textOr('en', rest.targetLanguageCode),
    scores: readScores(rest.scores),
    mySubmission: isRecord(mySubmission)
      ? { accuracy: numberOr(0, mySubmission.accuracy), responseMs: numberOr(0, mySubmission.responseMs) }
      : null,
    hasOpponentSubmission: isRecord(rest.opponentSubmission),
  }
}
