import type { Frame } from '@/core/realtime/create-realtime-socket'
import { plainName } from '@/core/records/person-name'
import { isRecord, readNumber, readText } from '@/core/records/read-values'
import type { GameChatMessage } from '@/games/match/game-chat-records'

/** One challenge's match as the server holds it. */
export interface ChallengeGameSession {
  id: string
  challengeId: string
  gameType: string
  /** The id of the player to move. */
  currentTurn: string
  /** Seconds at the server's last update; absent where the match has no clocks. */
  player1TimeRemaining?: number
  player2TimeRemaining?: number
  /** Nobody's time runs until all players have opened the board. */
  clocksStand?: boolean
  /** The position as text; read only where the view lacks it. */
  gameState: string
  /** "playing" or "finished". */
  status: string
  winnerId: string | null
  winReason: string | null
  totalMoves: number
  spectatorCount: number
  /** Shown as it stands; empty where the server tells none. */
  totalGiftsValue: string
  lastMoveAt?: string
  updatedAt?: string
  createdAt?: string
}

export const emptySession: ChallengeGameSession = {
  id: '',
  challengeId: '',
  gameType: '',
  currentTurn: '',
  gameState: '',
  status: '',
  winnerId: null,
  winReason: null,
  totalMoves: 0,
  spectatorCount: 0,
  totalGiftsValue: '',
}

const isSet = ([, value]: [string, unknown]) => value !== undefined

/** The members that a frame's session carries; null without one. */
export function readSession(value: unknown): Partial<ChallengeGameSession> | null {
  if (!isRecord(value)) return null
  const { gameState, winnerId, winReason } = value
  const session: Partial<ChallengeGameSession> = {
    id: readText(value.id),
    challengeId: readText(value.challengeId),
    gameType: readText(value.gameType),
    currentTurn: value.currentTurn === null ? '' : readText(value.currentTurn),
    player1TimeRemaining: readNumber(value.player1TimeRemaining),
    player2TimeRemaining: readNumber(value.player2TimeRemaining),
    clocksStand: typeof value.clocksStand === 'boolean' ? value.clocksStand : undefined,
    gameState: isRecord(gameState) ? JSON.stringify(gameState) : readText(gameState),
    status: readText(value.status),
    winnerId: winnerId === undefined ? undefined : readText(winnerId) || null,
    winReason: winReason === undefined ? undefined : readText(winReason) || null,
    totalMoves: readNumber(value.totalMoves),
    spectatorCount: readNumber(value.spectatorCount),
    totalGiftsValue: readText(value.totalGiftsValue),
    lastMoveAt: readText(value.lastMoveAt),
    updatedAt: readText(value.updatedAt),
    createdAt: readText(value.createdAt),
  }
  return Object.fromEntries(Object.entries(session).filter(isSet))
}

const firstText = (...values: unknown[]) => values.map(readText).find((text) => text) ?? ''

/** Null for a line without a text. */
export function readChatLine(value: unknown, fallbackId: string): GameChatMessage | null {
  if (!isRecord(value) || typeof value.message !== 'string') return null
  return {
    id: firstText(value.id) || fallbackId,
    senderId: firstText(value.userId, value.senderId),
    senderName: plainName(firstText(value.username, value.senderName)),
    senderAvatar: readText(value.senderAvatar) || undefined,
    createdAt: firstText(value.timestamp, value.createdAt),
    message: value.message,
    isQuickMessage: value.isQuickMessage === true,
  }
}

/** A gift in the match; empty texts where the server tells none. */
export interface ChallengeGiftEvent {
  id: string
  senderId: string
  senderName: string
  recipientId: string
  giftName: string
  /** In the platform's coin. */
  amount: number
  /** The gift's key in the catalogue. */
  giftId?: string
}

export function readGiftEvent(value: unknown): ChallengeGiftEvent | null {
  if (!isRecord(value)) return null
  return {
    id: firstText(value.id),
    senderId: firstText(value.senderId),
    senderName: plainName(firstText(value.senderName)),
    recipientId: firstText(value.recipientId),
    giftName: firstText(value.giftName),
    amount: readNumber(value.amount) ?? 0,
    giftId: readText(value.giftId) || undefined,
  }
}

/** How a domino match ended, beyond what the session tells. */
export interface MatchEnd {
  winnerId: string | null
  reason: string | null
  isDraw: boolean
  scores: Readonly<Record<string, unknown>> | null
  lowestPips?: number
  winningTeamPips?: number
}

export function readMatchEnd(frame: Frame): MatchEnd {
  return {
    winnerId: readText(frame.winnerId) || null,
    reason: readText(frame.reason) || null,
    isDraw: frame.isDraw === true,
    scores: isRecord(frame.scores) ? frame.scores : null,
    lowestPips: readNumber(frame.lowestPips),
    winningTeamPips: readNumber(frame.winningTeamPips),
  }
}
