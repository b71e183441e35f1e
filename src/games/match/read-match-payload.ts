import { isRecord } from '@/core/storage/is-record'
import type {
  GameResult,
  GiftEvent,
  GiftItem,
  MatchChatMessage,
  MatchPerson,
  MatchState,
} from '@/games/match/match-records'
import { validateGameView } from '@/games/match/validate-game-view'

export type Payload = Readonly<Record<string, unknown>>

/** Ids and names may come as numbers. */
function text(value: unknown): string | undefined {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : undefined
}

const number = (value: unknown): number | undefined => (typeof value === 'number' ? value : undefined)

function readPerson(value: unknown): MatchPerson | undefined {
  return isRecord(value) ? { id: text(value.id) ?? '', username: text(value.username) ?? '' } : undefined
}

/** What the frame tells of the match and of the user's place in it; the rest stays as it was. */
export function readIdentity(payload: Payload): Partial<MatchState> {
  const gameType = text(payload.gameType)
  const playerColor = text(payload.playerColor)
  const opponent = readPerson(payload.opponent)
  return { ...(gameType && { gameType }), ...(playerColor && { playerColor }), ...(opponent && { opponent }) }
}

/** A view that can't be one leaves the last one in place. */
export function readView(payload: Payload): Partial<MatchState> {
  const gameState = validateGameView(payload.view ?? payload.gameState)
  return gameState === null ? {} : { gameState }
}

export function readPosition(payload: Payload): Partial<MatchState> {
  const { turnNumber } = payload
  return { ...readView(payload), ...(typeof turnNumber === 'number' && { turnNumber }) }
}

export function readChatMessage(value: Payload): MatchChatMessage {
  return {
    ...value,
    userId: text(value.userId) ?? '',
    username: text(value.username) ?? '',
    timestamp: number(value.timestamp) ?? 0,
  }
}

export function readChat({ chatMessages }: Payload): Partial<MatchState> {
  return Array.isArray(chatMessages) ? { chatMessages: chatMessages.filter(isRecord).map(readChatMessage) } : {}
}

export function readResult(payload: Payload): GameResult {
  return {
    winner: text(payload.winnerId) || text(payload.winner) || null,
    reason: text(payload.reason) ?? '',
    isDraw: payload.isDraw === true,
    ...(isRecord(payload.scores) && { scores: payload.scores }),
    ...(typeof payload.lowestPips === 'number' && { lowestPips: payload.lowestPips }),
    ...(typeof payload.winningTeamPips === 'number' && { winningTeamPips: payload.winningTeamPips }),
  }
}

function readGiftItem(value: unknown): GiftItem {
  const item = isRecord(value) ? value : {}
  return {
    id: text(item.id) ?? '',
    name: text(item.name) ?? '',
    nameAr: text(item.nameAr),
    icon: text(item.icon) ?? '',
    price: typeof item.price === 'number' ? item.price : (text(item.price) ?? ''),
  }
}

export function readGift(payload: Payload): GiftEvent {
  return {
    senderId: text(payload.senderId) ?? '',
    senderUsername: text(payload.senderUsername) ?? '',
    recipientId: text(payload.recipientId) ?? '',
    giftItem: readGiftItem(payload.giftItem),
    quantity: number(payload.quantity) ?? 1,
    message: text(payload.message),
  }
}
