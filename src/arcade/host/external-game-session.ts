import { gameFrame, type GameFrame } from '@/arcade/host/game-frame'
import { apiPath } from '@/core/api/api-path'
import { readJson } from '@/core/api/read-json'
import { failureText, isRefusal, readErrorBody, RequestFailure } from '@/core/api/request-failure'
import { sendApiRequest } from '@/core/api/send-api-request'
import { isRecord, readText, textOf } from '@/core/records/read-values'

/** A visit to a hosted game, as the server opened it. */
export interface ExternalGameSession {
  sessionToken: string
  /** Handed to the game as it came. */
  player: Record<string, unknown>
  game: { id: string; nameEn: string; nameAr: string }
  frame: GameFrame
}

function readSession(answer: unknown): ExternalGameSession | null {
  if (!isRecord(answer) || !isRecord(answer.player) || !isRecord(answer.game)) return null
  const { player, game } = answer
  const [sessionToken, id] = [readText(answer.sessionToken), readText(game.id)]
  const frame = gameFrame(textOf(answer.gameUrl), textOf(game.sandboxPermissions), location.href)
  if (sessionToken === undefined || id === undefined || frame === null) return null
  return { sessionToken, player, game: { id, nameEn: textOf(game.nameEn), nameAr: textOf(game.nameAr) }, frame }
}

const NOT_STARTED = 'Failed to start game session'

function whyNotStarted(error: unknown): string {
  if (!(error instanceof RequestFailure)) return NOT_STARTED
  // A proxy's answer may be a whole page of HTML.
  const plainText = /^\s*(<|$)/.test(error.body) ? NOT_STARTED : error.body
  return `${error.status}: ${failureText(error, plainText)}`
}

/** The session, or the text that says why there is none. */
export async function startGameSession(slug: string): Promise<ExternalGameSession | string> {
  try {
    const answer = await sendApiRequest('POST', apiPath`/api/external-games/${slug}/start`, { betAmount: 0 })
    return readSession(await readJson(answer)) ?? NOT_STARTED
  } catch (error) {
    return whyNotStarted(error)
  }
}

type SessionCall = 'debit' | 'credit' | 'end'

/** What the game is told: the new balance, or why there is none. */
export type CallResult = { success: true; newBalance?: unknown } | CallFailure

interface CallFailure {
  success: false
  error: string
  /** For the player; empty where the server said nothing. */
  reason: string
  /** Without an answer the money may have moved. */
  isUncertain: boolean
  /** Nothing moves in this session any more. */
  isOver: boolean
}

/** The answer to a call that the page itself refuses. */
export const refusedHere = (error: string): CallFailure => ({
  success: false,
  error,
  reason: '',
  isUncertain: false,
  isOver: false,
})

export async function callSession(call: SessionCall, body: Record<string, unknown>): Promise<CallResult> {
  try {
    const response = await sendApiRequest('POST', `/api/external-games/session/${call}`, body)
    // The money has moved, even if the answer can't be read.
    const answer = await readJson(response).catch(() => null)
    return { success: true, newBalance: isRecord(answer) ? answer.newBalance : undefined }
  } catch (error) {
    const words = error instanceof Error ? error.message : String(error)
    const { error: reason, errorCode } = readErrorBody(error)
    return { success: false, error: words, reason, isUncertain: !isRefusal(error), isOver: errorCode === 'SESSION_CLOSED' }
  }
}
