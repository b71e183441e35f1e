/*
 * Plays a match with the platform's own suggestions and feeds seat 2's views to the client's table
 * reader and memory. After each step, what the client derived is compared with the real state.
 */
import { expect, test } from 'vitest'
import { NO_MEMORY, rememberTable, remainingCards } from '../../src/games/tarneeb/table-memory'
import { playableCards } from '../../src/games/tarneeb/tarneeb-rules'
import { readTarneebTable } from '../../src/games/tarneeb/tarneeb-table'
import { tarneeb } from './tarneeb'

const players = ['a', 'b', 'c', 'd']

test('the client follows a whole match from the views of one player', () => {
  let state = tarneeb.start(players, { random: Math.random, now: 0 })
  let memory = NO_MEMORY
  for (let now = 0; !tarneeb.outcome(state); now += 1000) {
    const view = tarneeb.view(state, 'c', now)
    const table = readTarneebTable(view, 'c', 0)
    memory = rememberTable(memory, table)
    // Remembering the same table twice must return the very same object, not an equal copy.
    expect(rememberTable(memory, table)).toBe(memory)
    expect(new Set(playableCards(table))).toEqual(new Set([view.validMoves].flat()))
    // Cards of the trick still on the table are not counted until the trick is taken.
    expect(memory.played).toHaveLength(4 * (state.tricks[0] + state.tricks[1]))
    expect(memory.history.map(({ round }) => round)).toEqual(Array.from({ length: state.round - 1 }, (_, index) => index + 1))

    const unseen = remainingCards('hearts', memory.played, table)
    const others = [0, 1, 3].flatMap((seat) => state.hands[seat] ?? []).filter(({ suit }) => suit === 'hearts')
    // The hearts that c cannot see must be as many as the other three hands hold.
    expect(unseen.count).toBe(others.length)

    const player = tarneeb.turn(state)
    state = player === null ? (tarneeb.advance?.(state, now) ?? state) : tarneeb.play(state, player, tarneeb.suggest(state, player), now)
  }
  const { totals } = memory.history.at(-1) ?? { totals: null }
  if (totals) expect(Math.max(totals.team0, totals.team1)).toBeLessThan(31)
})
