/*
 * Turns untyped payloads of server frames into the match's records. Readers that return part of
 * the state leave out what a payload lacks, so spreading their result over the state keeps the
 * earlier values. Readers that return a whole record fill the gaps with defaults instead.
 */
import { personName, plainName } from '@/core/records/person-name'
import { isRecord, readNumber, readText, recordOf } from '@/core/records/read-values'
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

/**
 * A person without an id is kept with an empty one; only a value that is no record counts as no
 * person.
 */
function readPerson(value: unknown): MatchPerson | undefined {
  return isRecord(value) ? { id: readText(value.id) ?? '', username: personName(value) } : undefined
}

/** What the frame tells of the match and of the user's place in it; the rest stays as it was. */
export function readIdentity(payload: Payload): Partial<MatchState> {
  const gameType = readText(payload.gameType)
  const playerColor = readText(payload.playerColor)
  const opponent = readPerson(payload.opponent)
  // Spreading undefined or an empty text adds no key. Written as plain fields, missing values
  // would overwrite what is already known with undefined.
  return { ...(gameType && { gameType }), ...(playerColor && { playerColor }), ...(opponent && { opponent }) }
}

/** A view that can't be one leaves the last one in place. */
export function readView(payload: Payload): Partial<MatchState> {
  // The gameState field is read only when view is null or missing; a malformed view doesn't fall
  // back to it.
  const gameState = validateGameView(payload.view ?? payload.gameState)
  return gameState === null ? {} : { gameState }
}

export function readPosition(payload: Payload): Partial<MatchState> {
  const { turnNumber } = payload
  // Tested by type and not by truth, because turn 0 is a real value: the match screen shows its
  // intro only at that turn.
  return { ...readView(payload), ...(typeof turnNumber === 'number' && { turnNumber }) }
}

export function readChatMessage(value: Payload): MatchChatMessage {
  return {
    id: readText(value.id),
    userId: readText(value.userId) ?? '',
    username: plainName(value.username),
    message: readText(value.message),
    content: readText(value.content),
    timestamp: readNumber(value.timestamp) ?? 0,
  }
}

export function readChat({ chatMessages }: Payload): Partial<MatchState> {
  // An empty list does replace the chat, while a missing one leaves it alone. Entries that are no
  // records are dropped.
  return Array.isArray(chatMessages) ? { chatMessages: chatMessages.filter(isRecord).map(readChatMessage) } : {}
}

export function readResult(payload: Payload): GameResult {
  // The winner is chosen with || so that an empty winnerId falls through to winner, and two empty
  // ones to null, the sign that nobody won. A draw must be exactly true.
  return {
    winner: readText(payload.winnerId) || readText(payload.winner) || null,
    reason: readText(payload.reason) ?? '',
    isDraw: payload.isDraw === true,
    ...(isRecord(payload.scores) && { scores: payload.scores }),
    ...(typeof payload.lowestPips === 'number' && { lowestPips: payload.lowestPips }),
    ...(typeof payload.winningTeamPips === 'number' && { winningTeamPips: payload.winningTeamPips }),
  }
}

function readGiftItem(value: unknown): GiftItem {
  const item = recordOf(value)
  // A numeric price stays a number, as the record's type allows both forms.
  return {
    id: readText(item.id) ?? '',
    name: readText(item.name) ?? '',
    nameAr: readText(item.nameAr),
    icon: readText(item.icon) ?? '',
    price: typeof item.price === 'number' ? item.price : (readText(item.price) ?? ''),
  }
}

export function readGift(payload: Payload): GiftEvent {
  // A gift that doesn't tell its quantity counts as one.
  return {
    senderId: readText(payload.senderId) ?? '',
    senderUsername: plainName(payload.senderUsername),
    recipientId: readText(payload.recipientId) ?? '',
    giftItem: readGiftItem(payload.giftItem),
    quantity: readNumber(payload.quantity) ?? 1,
    message: readText(payload.message),
  }
}
