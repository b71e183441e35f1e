import { isRecord, recordOf } from '../../src/core/records/read-values'
import type { Match, MatchEvent } from '../games/match'
import type { Outcome } from '../games/rules'

export type Payload = Readonly<Record<string, unknown>>

export interface MatchFrame {
  type: string
  payload: Payload
}

export function readMatchFrame(text: string): MatchFrame | null {
  try {
    const frame: unknown = JSON.parse(text)
    if (!isRecord(frame) || typeof frame.type !== 'string') return null
    return { type: frame.type, payload: recordOf(frame.payload) }
  } catch {
    return null
  }
}

export function refusalFrame(code: string, message: string, errorKey?: string): MatchFrame {
  return { type: 'error', payload: { code, message, errorKey } }
}

export function resultFrame({ winner, details, ...outcome }: Outcome): MatchFrame {
  return { type: 'game_over', payload: { ...outcome, winnerId: winner, ...details } }
}

type NameOf = (player: string) => string

/** The position as that user sees it. Bots go without a name: each table has its own word for them. */
function positionFor(match: Match, user: string, nameOf: NameOf): Payload {
  const people = match.players.filter((player) => !player.startsWith('bot-'))
  const playerNames = Object.fromEntries(people.map((player) => [player, nameOf(player)]))
  return { view: { ...match.view(user), playerNames }, turnNumber: match.turnNumber, sequence: match.sequence }
}

/** Everything that a screen needs to begin with. */
export function snapshotFor(match: Match, user: string, nameOf: NameOf): Payload {
  const seat = Math.max(0, match.players.indexOf(user))
  const opponent = match.players.length === 2 ? match.players[1 - seat] : undefined
  return {
    isSpectator: !match.seats(user),
    gameType: match.game,
    playerColor: match.side(user),
    opponent: opponent && { id: opponent, username: nameOf(opponent) },
    ...positionFor(match, user, nameOf),
  }
}

/** What that user hears of an event; null when it isn't for them. */
export function eventFrame(match: Match, event: MatchEvent, user: string, nameOf: NameOf): MatchFrame | null {
  switch (event.type) {
    case 'moved':
      return { type: 'move_made', payload: positionFor(match, user, nameOf) }
    case 'changed':
      return { type: 'game_state', payload: positionFor(match, user, nameOf) }
    case 'said':
      return { type: 'chat_message', payload: { ...event.line } }
    case 'given': {
      const { gift, id: _event, ...given } = event.gift
      const { id, name, nameAr, iconUrl, price } = gift
      const giftItem = { id, name, nameAr, icon: iconUrl, price }
      return { type: 'gift_received', payload: { ...given, senderUsername: nameOf(given.senderId), giftItem } }
    }
    case 'draw-offered':
      return match.isAskedForDraw(user) ? { type: 'draw_offered', payload: {} } : null
    case 'draw-declined':
      return { type: 'draw_declined', payload: {} }
    case 'ended':
      return resultFrame(event.outcome)
  }
}
