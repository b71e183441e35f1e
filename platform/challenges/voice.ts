/*
 * Introduces people at the same match to each other for voice and passes their connection messages
 * on. A join checks that the user may see the challenge, enters the socket in a shared map, and
 * tells both sides who is there. Relaying and leaving look the sender up in that map, so they do
 * nothing for a socket that has not joined.
 */
import { textOf } from '../../src/core/records/read-values'
import type { Connection, Hub } from '../sockets/hub'
import type { PlatformSocket } from '../sockets/socket-gate'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { isSeated } from './challenge'
import { challengesOf } from './challenges'
import { roomsOf } from './rooms'

interface Talker {
  matchId: string
  userId: string
  role: 'player' | 'spectator'
  connection: Connection
}

const RELAYED = ['voice_offer', 'voice_answer', 'voice_ice_candidate']

const talkersOf = worldPart(() => new Map<PlatformSocket, Talker>())

/** Brings those at a match together, who then talk to each other directly. */
export function relayVoice(world: World, hub: Hub): void {
  const talkers = talkersOf(world)
  // Leaves out the user's own connections, not just this socket.
  const othersAt = ({ matchId, userId }: Talker) =>
    [...talkers.values()].filter((other) => other.matchId === matchId && other.userId !== userId)

  function leave(socket: PlatformSocket): void {
    const talker = talkers.get(socket)
    if (talker === undefined) return
    // Deleting first makes a second call harmless, as when a socket says voice_leave and then
    // closes.
    talkers.delete(socket)
    for (const { connection } of othersAt(talker)) {
      connection.send({ type: 'voice_peer_left', matchId: talker.matchId, peerUserId: talker.userId })
    }
  }

  hub.on('voice_join', (connection, frame) => {
    const { socket, userId } = connection
    roomsOf(world).received.push({ ...frame, user: userId })
    const matchId = textOf(frame.matchId)
    const challenge = challengesOf(world).all.get(matchId)
    // A hidden challenge gets the same answer as one that does not exist.
    if (challenge === undefined || !challengesOf(world).isVisible(challenge, userId)) {
      connection.send({ type: 'voice_error', error: 'There is no voice chat here.' })
      return
    }
    // A connection that was lost without a word makes room for the new one.
    for (const [older, talker] of talkers) if (talker.userId === userId && talker.matchId === matchId) leave(older)
    const talker: Talker = { matchId, userId, connection, role: isSeated(challenge, userId) ? 'player' : 'spectator' }
    talkers.set(socket, talker)
    socket.once('close', () => leave(socket))
    const others = othersAt(talker)
    connection.send({ type: 'voice_joined', matchId, peers: others.map((other) => ({ userId: other.userId, role: other.role })) })
    for (const other of others) other.connection.send({ type: 'voice_peer_joined', matchId, peerUserId: userId })
  })

  hub.on('voice_leave', ({ socket }) => leave(socket))

  for (const type of RELAYED) {
    // The target must be at the sender's match, or the frame is dropped silently. fromUserId comes
    // after the spread, so the sender's entry in the map overrides whatever the frame claims.
    hub.on(type, ({ socket }, { targetUserId, ...frame }) => {
      const talker = talkers.get(socket)
      const target = talker && othersAt(talker).find(({ userId }) => userId === targetUserId)
      target?.connection.send({ ...frame, fromUserId: talker?.userId })
    })
  }
}
