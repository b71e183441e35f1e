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
  mySubmission: Submission | null
  hasOpponentSubmission: boolean
  /** Both answers were equally good, and the opponent's came first. */
  isOpponentFaster: boolean
}

interface Submission {
  accuracy: number
  responseMs: number
}

const textOr = (otherwise: string, value: unknown) => (typeof value === 'string' ? value : otherwise)

/** Reads null as 0 and a numeric text as its number. */
function numberOr(otherwise: number, value: unknown): number {
  const number = value === undefined ? NaN : Number(value)
  return Number.isFinite(number) ? number : otherwise
}

function readScores(value: unknown) {
  const scores = Object.entries(recordOf(value)).map(([playerId, score]) => ({ playerId, score: numberOr(NaN, score) }))
  return scores.filter(({ score }) => Number.isFinite(score)).toSorted((one, other) => other.score - one.score)
}

const readSubmission = (value: unknown): Submission | null =>
  isRecord(value) ? { accuracy: numberOr(0, value.accuracy), responseMs: numberOr(0, value.responseMs) } : null

export function readDuelView(view: GameView | null): LanguageDuelView {
  const { prompt, mode, ...rest } = view ?? {}
  const [mine, theirs] = [readSubmission(rest.mySubmission), readSubmission(rest.opponentSubmission)]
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
    mySubmission: mine,
    hasOpponentSubmission: theirs !== null,
    isOpponentFaster:
      mine !== null && theirs !== null && mine.accuracy > 0 && mine.accuracy === theirs.accuracy && theirs.responseMs < mine.responseMs,
  }
}
