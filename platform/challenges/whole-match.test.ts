/*
 * Plays whole matches between the client's room logic and a running platform, over a real socket.
 * Frames from the server and the player's moves go through one step function, whose effects are
 * sent back to the server. The loop runs until the client's room has ended, then compares it with
 * the server's match.
 */
import { expect, test } from 'vitest'
import { readChallenge } from '../../src/challenges/challenge-records'
import type { Frame } from '../../src/core/realtime/create-realtime-socket'
import { stepPlayerRoom } from '../../src/matches/room/player-room'
import { type RoomEvent, startOfRoom } from '../../src/matches/room/player-room-state'
import { matchesOf } from '../games/matches'
import { startPlatform } from '../start'
import { callerOf, openRoom } from './room-test'

const PLAYER = 'u-101'

test.each([
  ['backgammon', {}],
  ['domino', { target: 40 }],
  ['languageduel', { target: 3 }],
])(
  'the client follows a whole match of %s',
  async (game, rules) => {
    const platform = await startPlatform()
    platform.matches.thinkingTime = 0
    const id = platform.challenges.start({ game, rules, players: [PLAYER, 'huda_kassem'] })
    const match = matchesOf(platform.world).find(id)
    const window = await openRoom(platform, id, PLAYER)
    let room = startOfRoom(id, PLAYER)
    // Replaces the room with the one the step returns, then sends only those effects that carry a
    // frame; other effects are ignored here.
    const tell = (event: RoomEvent) => {
      const step = stepPlayerRoom(room, event, platform.world.clock.now())
      room = step.room
      for (const effect of step.effects)
        if (typeof effect === 'object' && 'send' in effect) window.socket.send(JSON.stringify(effect.send))
    }
    // The listener is in place before the join is sent, so no frame that answers it is missed.
    window.socket.on('message', (data) => tell({ type: 'frame', frame: JSON.parse(data.toString()) as Frame }))
    tell({ type: 'connection', status: 'open' })
    tell({ type: 'opened', hasToken: true })
    tell({ type: 'challenge', challenge: readChallenge((await callerOf(platform, PLAYER)('GET', `/challenges/${id}`)).body)! })
    window.send('join_challenge_game')
    const isInStep = () => room.marks.sequence === match?.sequence
    while (match !== undefined && room.end === null) {
      // Without this wait the client could choose a move from a position the server has already
      // left.
      await expect.poll(isInStep, { interval: 1 }).toBe(true)
      if (match.outcome !== null) await expect.poll(() => room.end, { interval: 1 }).not.toBeNull()
      else if (match.turn === PLAYER) {
        expect(room.session).toMatchObject({ status: 'playing', currentTurn: PLAYER })
        // Read before the move goes out; otherwise a quick answer could already be counted and the
        // wait below would never end.
        const before = match.sequence
        tell({ type: 'move', move: match.suggestion(PLAYER) as object })
        await expect.poll(() => match.sequence, { interval: 1 }).toBeGreaterThan(before)
      } else platform.world.clock.advance(4000)
    }
    expect(room).toMatchObject({ moveRefusal: null, session: { status: 'finished', winnerId: match?.outcome?.winner } })
    // The round trip through JSON drops undefined fields, as the socket does, so both views have
    // the same shape.
    expect(room.view).toMatchObject(JSON.parse(JSON.stringify(match?.view(PLAYER))))
    await platform.close()
  },
  60_000,
)
