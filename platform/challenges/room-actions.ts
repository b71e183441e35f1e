/*
 * Connects the frames that clients send in a match room with the match, the gifts and the
 * challenge they act on. `openRooms` registers a handler for each type of frame; the handler looks
 * up the sender's place in the room and runs the action. Actions report a refusal by throwing, and
 * one shared wrapper turns that into an error frame for the sender alone.
 */
import { masked } from '../chat/chat-rules'
import { textOf } from '../../src/core/records/read-values'
import { IllegalMove } from '../games/rules'
import { findGift, MissingCoins, spendGifts } from '../gifts/gifts'
import { Refusal, refuse } from '../refusal'
import type { Connection, Frame, Hub } from '../sockets/hub'
import { matchHostOf } from '../sockets/match-host'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { isSeated } from './challenge'
import { settingsFor } from './challenge-settings'
import { challengesOf } from './challenges'
import { type Member, roomsOf } from './rooms'

type Action = (member: Member, frame: Frame) => void

const LONGEST_MESSAGE = 300
/** Refusals that show an outdated board: the client is told to read the match again. */
const STALE_VIEW = /\.(notYourTurn|invalidState)$/

function errorFrame(error: unknown): object {
  if (error instanceof IllegalMove) {
    const { errorKey, message } = error
    return { type: 'challenge_error', code: 'move_refused', message, errorKey, requiresSync: STALE_VIEW.test(errorKey) }
  }
  // Only refusals become frames. Other errors are thrown on, so that a fault in the program isn't
  // shown to a player as a refused action.
  if (!(error instanceof Refusal)) throw error
  const { errorCode: code = 'refused', message } = error
  // `MissingCoins` has to be a kind of `Refusal`, or the check above would already have thrown it
  // on. It alone carries amounts, for the client to show what is lacking.
  if (!(error instanceof MissingCoins)) return { type: 'challenge_error', code, message }
  const { price, shortfall } = error
  const amounts = { requiredProjectAmount: price, giftPrice: price, shortfallProjectAmount: shortfall }
  return { type: 'challenge_error', code, message, ...amounts }
}

/** Keys of gifts that went out: a repeated frame sends nothing. */
const sentGiftsOf = worldPart(() => new Set<string>())

/** What people in a room can do, by the type of the frame that asks for it. */
function actionsIn(world: World): { players: Record<string, Action>; everybody: Record<string, Action> } {
  const host = matchHostOf(world)

  const passGiftOn: Action = ({ match, userId, challenge }, frame) => {
    const recipientId = textOf(frame.recipientId)
    const key = textOf(frame.idempotencyKey)
    if (!isSeated(challenge, recipientId)) refuse(400, 'Gifts go to players of this match.')
    // Returns before anything is spent, and without an error. Frames without a key aren't checked
    // for repeats.
    if (key !== '' && sentGiftsOf(world).has(key)) return
    const gift = findGift(world, textOf(frame.giftId))
    spendGifts(world, userId, gift, 1, match.id)
    // Noted only after the payment: a gift refused for lack of coins can be sent again under the
    // same key.
    sentGiftsOf(world).add(key)
    match.show({ senderId: userId, recipientId, gift, quantity: 1 })
  }

  return {
    players: {
      game_move({ match, userId, socket }, { move }) {
        // A fault set by the host takes the place of the move, which is then not played. `silence`
        // leaves the client without an answer; other faults go out as errors, and their own fields
        // win over the defaults.
        const fault = host.takeMoveFault(match)
        if (fault === undefined) match.play(userId, move)
        else if (fault !== 'silence') socket.sendFrame({ type: 'challenge_error', code: 'move_refused', ...fault })
      },
      offer_draw({ match, userId, challenge }) {
        if (!settingsFor(world, challenge.gameType).allowDraw) refuse(400, 'There are no draws in this game.')
        match.offerDraw(userId)
      },
      // Anything but a literal `true` declines.
      respond_draw: ({ match, userId }, { accept }) => match.answerDraw(userId, accept === true),
      game_resign(member, { reason }) {
        // Every reason except `timeout`, even a missing one, gives the match up.
        if (reason !== 'timeout') return challengesOf(world).surrender(member.challenge, member.userId)
        // The clock here decides: a time-out that is told too early brings the client's clock back into step.
        member.match.advance()
        // If `advance` has found the time used up, the match has an outcome and no position is
        // sent here.
        if (member.match.outcome === null) roomsOf(world).sendPosition(member, member.match)
      },
    },
    everybody: {
      challenge_chat({ match, userId }, frame) {
        // Spaces are trimmed before the cut, so they don't use up the 300 characters. Blank
        // messages are dropped without an error.
        const message = textOf(frame.message).trim().slice(0, LONGEST_MESSAGE)
        const key = frame.isQuickMessage === true ? textOf(frame.quickMessageKey) : undefined
        if (message !== '') match.say(userId, world.nameOf(userId) ?? '', masked(world, message), key)
      },
      gift_to_player: passGiftOn,
      send_gift: passGiftOn,
    },
  }
}

export function openRooms(world: World, hub: Hub): void {
  const rooms = roomsOf(world)
  const { players, everybody } = actionsIn(world)

  function on(type: string, answer: (connection: Connection, frame: Frame) => void): void {
    const handle = (connection: Connection, frame: Frame) => {
      // Recorded before the answer, so refused frames are in the list as well.
      rooms.received.push({ ...frame, user: connection.userId })
      try {
        answer(connection, frame)
      } catch (error) {
        connection.send(errorFrame(error))
      }
    }
    // Matches can be watched without an account.
    hub.on(type, handle, { guests: true })
  }

  on('join_challenge_game', (connection, frame) => {
    const { challengeId, isSpectator, yields } = frame
    rooms.join(connection, textOf(challengeId), { asSpectator: isSpectator === true, yields: yields === true })
  })
  on('leave_challenge_game', ({ socket }) => rooms.leave(socket))
  // The sender's place is looked up for each frame, inside the wrapper, so a refusal from the
  // lookup also reaches the client as an error frame. Moves, draws and resignations ask for a
  // player, while chat and gifts take any member of the room.
  for (const [type, act] of Object.entries(players)) on(type, ({ socket }, frame) => act(rooms.playerAt(socket), frame))
  for (const [type, act] of Object.entries(everybody)) on(type, ({ socket }, frame) => act(rooms.memberAt(socket), frame))
}
