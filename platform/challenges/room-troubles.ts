/*
 * Maps the name of each trouble to a function that brings it on for one user. The match troubles
 * start from the user's open windows, found with windowsOf, so without a window they do nothing.
 */
import type { PlatformContext } from '../context'
import { matchHostOf } from '../sockets/match-host'
import { roomsOf } from './rooms'

type Trouble = (context: PlatformContext, userId: string) => void

/** What can go wrong while a player is at a match. */
export const roomTroubles: Record<string, Trouble> = {
  "Match: the player's next move is refused": ({ world }, userId) => {
    // The fault is kept by challenge id, so two windows at the same challenge still set just one.
    for (const { challenge } of roomsOf(world).windowsOf(userId)) {
      const fault = { message: 'The match has moved on.', requiresSync: true }
      matchHostOf(world).moveFaults.set(challenge.id, fault)
    }
  },
  'Match: an old update comes late': ({ world }, userId) => {
    for (const { challenge } of roomsOf(world).windowsOf(userId)) roomsOf(world).repeatFirstUpdate(challenge)
  },
  'Match: the connection breaks': ({ world }, userId) => {
    for (const { socket } of roomsOf(world).windowsOf(userId)) socket.terminate()
  },
  'Match: opened in another tab': ({ world }, userId) => {
    for (const window of roomsOf(world).windowsOf(userId)) roomsOf(world).replace(window)
  },
  'All coins are spent': ({ ledger }, userId) => {
    const coins = ledger.balanceOf(userId, 'coins')
    // Moves out the whole balance, so 4500 ends at 0; an empty account gets no entry.
    if (coins > 0) ledger.move(userId, -coins, { type: 'gift', reference: 'spent', account: 'coins' })
  },
}
