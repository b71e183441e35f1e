import { isoTime } from '../clock'
import type { Match, MatchEvent } from '../games/match'
import type { Outcome } from '../games/rules'
import { centsText } from '../ledger'
import { shownName, type UserRecord } from '../user-record'
import type { Challenge } from './challenge'

export interface RoomFacts {
  challenge: Challenge
  match: Match
  now: number
  spectatorCount: number
  /** The value of the gifts sent, in hundredths of the coin. */
  gifts: number
}

/** The same end under the name that challenges have for it. */
const reasonOf = ({ reason }: Outcome): string => (reason === 'agreement' ? 'draw_agreement' : reason)

/** Whole seconds, so that no clock reads zero too early. */
function secondsLeft({ challenge, match, now }: RoomFacts, seat: 0 | 1): number {
  if (match.game === 'chess') {
    const { whiteTime, blackTime } = match.view('')
    return Math.ceil(Number(seat === 0 ? whiteTime : blackTime))
  }
  if (match.isAwaiting) return challenge.timeLimit
  const { player, since } = match.lastTurn
  const isRunning = match.turn === player && match.players[seat] === player
  return Math.ceil(Math.max(0, challenge.timeLimit - (isRunning ? (now - since) / 1000 : 0)))
}

/** The match as everybody may know it: no hand is in here. */
function sessionOf(facts: RoomFacts) {
  const { challenge, match, spectatorCount, gifts } = facts
  const { outcome } = match
  const position = match.view('')
  return {
    id: match.id,
    challengeId: challenge.id,
    gameType: match.game,
    currentTurn: match.turn ?? match.lastTurn.player,
    player1TimeRemaining: secondsLeft(facts, 0),
    player2TimeRemaining: secondsLeft(facts, 1),
    clocksStand: match.isAwaiting,
    gameState: match.game === 'chess' ? String(position.fen) : JSON.stringify(position),
    status: outcome === null ? 'playing' : 'finished',
    ...(outcome !== null && { winnerId: outcome.winner ?? undefined, winReason: reasonOf(outcome) }),
    totalMoves: match.turnNumber,
    spectatorCount,
    totalGiftsValue: centsText(gifts),
    // What a player does within a turn doesn't start its time again.
    lastMoveAt: isoTime(match.lastTurn.since),
    updatedAt: isoTime(match.stirredAt),
    createdAt: isoTime(match.startedAt),
  }
}

/** What is left of a match that nobody can look at any more. */
export function pastSession({ id, gameType, winnerId, createdAt }: Challenge) {
  return {
    id,
    challengeId: id,
    gameType,
    currentTurn: '',
    player1TimeRemaining: 0,
    player2TimeRemaining: 0,
    gameState: '',
    status: 'finished',
    winnerId: winnerId ?? undefined,
    totalMoves: 0,
    spectatorCount: 0,
    totalGiftsValue: '0.00',
    createdAt: isoTime(createdAt),
  }
}

export function positionFrame(type: 'game_state_sync' | 'game_move', facts: RoomFacts, viewer: string) {
  return { type, seq: facts.match.sequence, session: sessionOf(facts), view: facts.match.view(viewer) }
}

const typeOf = (move: unknown): unknown => (typeof move === 'object' && move !== null && 'type' in move ? move.type : null)

interface Listener {
  /** Empty for somebody who watches. */
  player: string
}

/** What one of those in the room hears of an event. */
export function roomFrames(
  event: MatchEvent,
  facts: RoomFacts,
  { player }: Listener,
  userOf: (id: string) => UserRecord | undefined,
): object[] {
  const { match } = facts
  const seq = match.sequence
  switch (event.type) {
    case 'moved':
      // Players hear of a roll by itself; the session stays as it is.
      return player !== '' && typeOf(event.move) === 'roll'
        ? [{ type: 'dice_rolled', seq, view: match.view(player) }]
        : [positionFrame('game_move', facts, player)]
    case 'changed': {
      const hasPassed = match.game === 'backgammon' && match.outcome === null
      const passed = hasPassed ? [{ type: 'turn_ended', seq, view: match.view(player) }] : []
      return [...passed, positionFrame('game_state_sync', facts, player)]
    }
    case 'draw-offered':
      return match.isAskedForDraw(player) ? [{ type: 'draw_offered', seq, offeredBy: event.by }] : []
    case 'draw-declined':
      return event.offeredBy === player ? [{ type: 'draw_declined', seq }] : []
    case 'said':
      return [{ type: 'chat_message', message: chatLine(event.line, userOf(event.line.userId)) }]
    case 'given':
      return [{ type: 'gift_received', gift: giftEvent(event.gift, userOf(event.gift.senderId)) }]
    case 'ended': {
      const { winner, isDraw, scores, details } = event.outcome
      return [{ type: 'game_ended', seq, winnerId: winner, reason: reasonOf(event.outcome), isDraw, scores, ...details }]
    }
  }
}

type Said = Extract<MatchEvent, { type: 'said' }>['line']
type Given = Extract<MatchEvent, { type: 'given' }>['gift']

/** The sender stands under both sets of names that displays read. */
function chatLine({ timestamp, ...line }: Said, sender: UserRecord | undefined) {
  const at = isoTime(timestamp)
  return {
    ...line,
    isQuickMessage: line.quickMessageKey !== undefined,
    timestamp: at,
    senderId: line.userId,
    senderName: line.username,
    senderAvatar: sender?.profilePicture ?? undefined,
    createdAt: at,
  }
}

function giftEvent({ id, gift, senderId, recipientId, quantity }: Given, sender: UserRecord | undefined) {
  return {
    id,
    senderId,
    senderName: shownName(sender),
    recipientId,
    giftId: gift.id,
    giftName: gift.name,
    amount: (Number(gift.price) * quantity).toFixed(2),
  }
}
