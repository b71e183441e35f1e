/*
 * Runs domino rounds for two to four players as functions from one state to the next. A move is
 * checked against the legal moves and then plays, draws or passes. An emptied hand or a full
 * circle of passes leads to `endRound`, which adds the points and either finishes the match or
 * schedules another round. During that pause nobody is on turn, until `advance` deals again with
 * the random source kept in the state.
 */
import { recordOf } from '../../src/core/records/read-values'
import {
  type ChainEnd,
  type DominoTile,
  fittingEnds,
  isSameTile,
  orientTileForEnd,
} from '../../src/games/domino/domino-tile'
import { shuffled } from './card-pack'
import { suggestDominoMove } from './domino-bot'
import { type DominoState, HAND_SIZE, legalMoves, openEnds, pipsOf } from './domino-state'
import { type GameRules, IllegalMove } from './rules'

const VALUES = [0, 1, 2, 3, 4, 5, 6]
/** How long the end of a round stays in sight. */
const ROUND_PAUSE = 3000
/**
 * The right value starts at the left one, so each pair appears once: 7 + 6 + 5 + 4 + 3 + 2 + 1 =
 * 28 tiles.
 */
const doubleSix: DominoTile[] = VALUES.flatMap((left) => VALUES.slice(left).map((right) => ({ left, right })))

const isTeamGame = ({ players }: DominoState) => players.length === 4
/**
 * Four seats give sides 0, 1, 0, 1; with fewer players each seat is its own side.
 */
const sideOf = (state: DominoState, seat: number) => (isTeamGame(state) ? seat % 2 : seat)
const seatsOf = (state: DominoState) => state.players.map((_, seat) => seat)
const pipsAt = (state: DominoState, seat: number) => pipsOf(state.hands[seat] ?? [])

function pipsOfSide(state: DominoState, side: number): number {
  const members = seatsOf(state).filter((seat) => sideOf(state, seat) === side)
  return members.reduce((sum, seat) => sum + pipsAt(state, seat), 0)
}

/**
 * The sort is stable, so equal hands go to the seat listed first.
 */
function lightest(state: DominoState, seats: readonly number[]): number {
  return seats.toSorted((one, other) => pipsAt(state, one) - pipsAt(state, other))[0] ?? 0
}

interface RoundEnd {
  /** A seat; null when nobody wins the round. */
  winner: number | null
  /**
   * Replaced by `target_reached` when the round also decides a match with a target.
   */
  reason: string
  details?: Record<string, number>
}

/** The winning side gets the pips that the others still hold. */
function withPoints(state: DominoState, winner: number | null): DominoState {
  const hasWon = (seat: number) => winner !== null && sideOf(state, seat) === sideOf(state, winner)
  // Each member of the winning side gets the whole sum. If the loser of a game for two holds 5-2
  // and 6-6, the winner gains 19. Without a winner the sum is credited to nobody.
  const won = seatsOf(state).reduce((sum, seat) => (hasWon(seat) ? sum : sum + pipsAt(state, seat)), 0)
  const scores = state.players.map((player, seat) => [player, (state.scores[player] ?? 0) + (hasWon(seat) ? won : 0)])
  return { ...state, scores: Object.fromEntries(scores) }
}

function finish(state: DominoState, { winner, reason, details }: RoundEnd): DominoState {
  const winnerId = winner === null ? null : (state.players[winner] ?? null)
  const { scores } = state
  return { ...state, outcome: { winner: winnerId, isDraw: winner === null, reason, scores, details } }
}

/** Ends the match, or deals again after a pause while nobody has reached the target. */
function endRound(state: DominoState, end: RoundEnd, now: number): DominoState {
  // The points must be added before the target is tested, because this round may be the one that
  // reaches it.
  const counted = withPoints(state, end.winner)
  if (counted.target === null) return finish(counted, end)
  // Looking at one winner is enough for a team, since partners gain the same points in each round.
  const reached = end.winner !== null && (counted.scores[counted.players[end.winner] ?? ''] ?? 0) >= counted.target
  if (reached) return finish(counted, { ...end, reason: 'target_reached' })
  // The winner opens the next round. After a drawn round it is the seat that passed last, as the
  // turn has not moved on.
  return { ...counted, nextRound: { at: now + ROUND_PAUSE, seat: end.winner ?? counted.turn } }
}

/**
 * Returns just the fields that belong to one round, so spreading them over a state leaves players,
 * target and scores alone. Two players leave 14 tiles in the boneyard, three leave 7 and four
 * leave none.
 */
function deal({ players, random }: Pick<DominoState, 'players' | 'random'>, turn: number) {
  const tiles = shuffled(doubleSix, random)
  return {
    hands: players.map((_, seat) => tiles.slice(seat * HAND_SIZE, (seat + 1) * HAND_SIZE)),
    chain: [],
    boneyard: tiles.slice(players.length * HAND_SIZE),
    turn,
    drawsThisTurn: 0,
    passes: 0,
    lastAction: null,
    nextRound: null,
  }
}

/** Nobody can go on: the fewest pips win. */
function endBlocked(state: DominoState, now: number): DominoState {
  // The set folds partners into one side, so two team sides or one side per player are compared.
  const sides = [...new Set(seatsOf(state).map((seat) => sideOf(state, seat)))]
  const pips = sides.map((side) => pipsOfSide(state, side))
  const fewest = Math.min(...pips)
  const best = sides.filter((_, index) => pips[index] === fewest)
  const winners = seatsOf(state).filter((seat) => sideOf(state, seat) === best[0])
  const details = { [isTeamGame(state) ? 'winningTeamPips' : 'lowestPips']: fewest }
  // Sides level on the fewest pips make the round a draw. In a winning team the partner with the
  // lighter hand is named, and so also opens any next round.
  return endRound(state, { winner: best.length > 1 ? null : lightest(state, winners), reason: 'blocked', details }, now)
}

function passTurn(state: DominoState): DominoState {
  // The draw count belongs to a single turn and starts afresh for the next seat.
  return { ...state, turn: (state.turn + 1) % state.players.length, drawsThisTurn: 0 }
}

/**
 * Tests that both keys exist, not what they hold; a match with a tile in the hand is still
 * required.
 */
function isTileLike(value: unknown): value is DominoTile {
  return typeof value === 'object' && value !== null && 'left' in value && 'right' in value
}

function playTile(state: DominoState, player: string, wanted: unknown, end: ChainEnd, now: number): DominoState {
  const hand = state.hands[state.turn] ?? []
  // From here on the tile from the hand is used, not the object that came with the move.
  const held = hand.find((tile) => isTileLike(wanted) && isSameTile(tile, wanted))
  if (held === undefined) throw new IllegalMove('domino.tileNotInHand', 'Tile not in your hand.')
  const { leftEnd, rightEnd, isEmpty } = openEnds(state)
  // On an empty chain both ends are -1 and any tile may open, so the fitting test is skipped.
  if (!isEmpty && !fittingEnds(held, { leftEnd, rightEnd, isEmpty }).includes(end)) {
    throw new IllegalMove('domino.invalidPlacement', 'Cannot play this tile on this end.')
  }
  const tile = orientTileForEnd(held, end, leftEnd, rightEnd)
  // Compares by identity, which works because `held` was taken from this very array.
  const rest = hand.filter((kept) => kept !== held)
  const played: DominoState = {
    ...state,
    hands: state.hands.with(state.turn, rest),
    chain: end === 'left' ? [tile, ...state.chain] : [...state.chain, tile],
    passes: 0,
    lastAction: { type: 'play', playerId: player, tile, end },
  }
  return rest.length === 0 ? endRound(played, { winner: state.turn, reason: 'normal' }, now) : passTurn(played)
}

function drawTile(state: DominoState, player: string): DominoState {
  // One look at the first entry is enough: the list holds either plays alone or a single draw or
  // pass.
  const [legal] = legalMoves(state)
  if (legal?.type === 'play') throw new IllegalMove('domino.cannotDraw', 'Cannot draw: you have a playable tile.')
  const [drawn, ...boneyard] = state.boneyard
  // An empty boneyard and a used-up limit both show as a forced pass, so the boneyard is tested
  // first to give the right message.
  if (drawn === undefined) throw new IllegalMove('domino.boneyardEmpty', 'The boneyard is empty.')
  if (legal?.type !== 'draw') throw new IllegalMove('domino.maxDrawsReached', 'Maximum draws reached.')
  // The turn stays here: whoever drew goes on to play, draw again or pass.
  return {
    ...state,
    hands: state.hands.with(state.turn, [...(state.hands[state.turn] ?? []), drawn]),
    boneyard,
    drawsThisTurn: state.drawsThisTurn + 1,
    lastAction: { type: 'draw', playerId: player },
  }
}

function pass(state: DominoState, player: string, now: number): DominoState {
  const [legal] = legalMoves(state)
  if (legal?.type === 'play') throw new IllegalMove('domino.cannotPass', 'Cannot pass: you have a playable tile.')
  if (legal?.type === 'draw') throw new IllegalMove('domino.mustDraw', 'You must draw first.')
  const passed: DominoState = { ...state, passes: state.passes + 1, lastAction: { type: 'pass', playerId: player } }
  // Playing a tile resets the count and drawing does not, so with three players the third pass
  // since the last tile ends the round.
  return passed.passes === state.players.length ? endBlocked(passed, now) : passTurn(passed)
}

export const domino: GameRules<DominoState> = {
  seats: [2, 3, 4],

  // Scores start empty because a missing entry counts as 0. The first round is opened by seat 0.
  start: (players, { random, target = null }) => ({
    players,
    random,
    target,
    scores: {},
    round: 1,
    outcome: null,
    ...deal({ players, random }, 0),
  }),

  turn: ({ players, turn, nextRound, outcome }) =>
    outcome === null && nextRound === null ? (players[turn] ?? null) : null,

  play(state, player, move, now) {
    const { type, tile, end }: Record<string, unknown> = recordOf(move)
    if (type === 'draw') return drawTile(state, player)
    if (type === 'pass') return pass(state, player, now)
    if (type === 'play' && (end === 'left' || end === 'right')) return playTile(state, player, tile, end, now)
    throw new IllegalMove('domino.invalidMoveType', 'Invalid move type.')
  },

  resign(state, player) {
    const side = sideOf(state, state.players.indexOf(player))
    // Partners of the one who resigns are left out, so in a team game the win goes to the other
    // pair. With three players the lighter of the remaining two hands wins.
    const others = seatsOf(state).filter((seat) => sideOf(state, seat) !== side)
    const winner = lightest(state, others)
    // A single round still pays out the pips; in a match with a target the scores of the rounds
    // already counted stand.
    return finish(state.target === null ? withPoints(state, winner) : state, { winner, reason: 'resignation' })
  },

  view(state, viewer) {
    const { players, hands, chain, boneyard, outcome } = state
    // A spectator gets seat -1, which finds no hand and so yields an empty one, while all players
    // appear in the counts.
    const seat = viewer === null ? -1 : players.indexOf(viewer)
    const isMyTurn = viewer !== null && viewer === domino.turn(state)
    const moves = isMyTurn ? legalMoves(state) : []
    const { leftEnd, rightEnd } = openEnds(state)
    const others = players.flatMap((player, other) => (other === seat ? [] : [[player, hands[other]?.length ?? 0]]))
    return {
      hand: hands[seat] ?? [],
      board: chain,
      leftEnd,
      rightEnd,
      boneyardCount: boneyard.length,
      otherHandCounts: Object.fromEntries(others),
      playerOrder: players,
      validMoves: moves,
      canDraw: moves.some(({ type }) => type === 'draw'),
      passCount: state.passes,
      drawsThisTurn: isMyTurn ? state.drawsThisTurn : 0,
      lastAction: state.lastAction,
      scores: state.scores,
      isMyTurn,
      currentTurn: domino.turn(state),
      ...(state.target !== null && { roundNumber: state.round, targetScore: state.target }),
      gamePhase: outcome === null ? 'playing' : 'finished',
    }
  },

  outcome: (state) => state.outcome,

  suggest: suggestDominoMove,

  advance(state, now) {
    const { nextRound } = state
    // Until the pause is over the same state comes back. A round that ends at 10_000 is followed
    // by a new deal from 13_000 on.
    if (nextRound === null || now < nextRound.at) return state
    return { ...state, round: state.round + 1, ...deal(state, nextRound.seat) }
  },
}
