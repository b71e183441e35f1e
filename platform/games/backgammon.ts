/*
 * Applies the rules of backgammon to an immutable state: a roll, a checker move, a double or an
 * answer to one goes in through `play`, and a new state or an `IllegalMove` comes out. A roll or a
 * checker move that does not win passes through `goOn`, which leaves the turn where it is, hands
 * it over, or starts a pause when the dice allow nothing. During that pause nobody has the turn,
 * and `advance` must be called with a late enough time to end it. Each finish with a winner goes
 * through `end`, which multiplies the cube into the score.
 */
import { recordOf } from '../../src/core/records/read-values'
import {
  checkersAt,
  CHECKERS,
  ENTRY,
  EXIT,
  otherSide,
  pipsLeft,
  POINTS,
  type Side,
} from '../../src/games/backgammon/sides'
import { suggestBackgammonMove } from './backgammon-bot'
import { canBearOff, type CheckerMove, isBlocked, moved, singleMoves } from './backgammon-moves'
import { type BackgammonState, diceLeft, mayDouble, movesOf, mustRoll } from './backgammon-state'
import { type GameRules, IllegalMove } from './rules'

/**
 * Each side has 15 checkers here, one counted in positive numbers and the other in negative ones.
 * Every game starts from this same array, so a move must build a new board instead of writing into
 * it.
 */
const FIRST_BOARD = [2, 0, 0, 0, 0, -5, 0, -3, 0, 0, 0, 5, -5, 0, 0, 0, 3, 0, 5, 0, 0, 0, 0, -2]
/** How long dice that allow no move stay in sight. */
const PASS_PAUSE = 1500
const WIN_POINTS = { normal: 1, gammon: 2, backgammon: 3 }

/**
 * Anyone but the first player counts as black, so callers must pass one of the two players.
 */
const sideOf = (state: BackgammonState, player: string): Side => (player === state.players[0] ? 'white' : 'black')
const playerOf = ({ players }: BackgammonState, side: Side): string => players[side === 'white' ? 0 : 1] ?? ''

const passTurn = (state: BackgammonState): BackgammonState => ({
  ...state,
  side: otherSide(state.side),
  dice: [],
  diceUsed: [],
  passesAt: null,
})

/**
 * The computed key overwrites the winner's zero: a gammon with the cube at 2 scores 2 * 2 = 4, and
 * the loser keeps 0.
 */
function end(state: BackgammonState, winner: Side, reason: string, factor = 1): BackgammonState {
  const scores = { white: 0, black: 0, [winner]: state.cube * factor }
  return { ...state, passesAt: null, outcome: { winner: playerOf(state, winner), isDraw: false, reason, scores } }
}

function roll(state: BackgammonState, now: number): BackgammonState {
  if (!mustRoll(state)) throw new IllegalMove('backgammon.alreadyRolled', 'The dice are rolled already.')
  const [one, other] = [rollDie(state), rollDie(state)]
  // A double is played four times, so 3 and 3 become [3, 3, 3, 3]. `diceUsed` runs parallel to
  // `dice` and must keep the same length.
  const dice = one === other ? [one, one, one, one] : [one, other]
  return goOn({ ...state, dice, diceUsed: dice.map(() => false) }, now)
}

/**
 * With random() from 0 up to but not including 1, 0.99 gives floor(5.94) + 1 = 6, and 7 cannot
 * occur.
 */
const rollDie = ({ random }: BackgammonState): number => 1 + Math.floor(random() * 6)

/** Leaves the turn to the same side while it has a move. */
function goOn(state: BackgammonState, now: number): BackgammonState {
  // Used-up dice pass the turn at once. Dice that are left but allow no move stay in the state
  // until `passesAt`, so that both players can see why the turn is lost.
  if (diceLeft(state).length === 0) return passTurn(state)
  return movesOf(state).length > 0 ? state : { ...state, passesAt: now + PASS_PAUSE }
}

function moveChecker(state: BackgammonState, from: number, to: number, now: number): BackgammonState {
  if (mustRoll(state)) throw new IllegalMove('backgammon.mustRoll', 'Roll the dice first.')
  // `movesOf` is the sole authority on what is allowed; `refusalOf` merely explains a refusal. A
  // NaN from `readPoint` equals no point and therefore ends up there too.
  const move = movesOf(state).find((allowed) => allowed.from === from && allowed.to === to)
  if (move === undefined) throw refusalOf(state, from, to)
  const next = { ...state, ...moved(state, state.side, move), diceUsed: withUsed(state, move) }
  // The win is tested first, because `goOn` could pass the turn, and `endWon` takes the side to
  // move as the winner.
  return next.borneOff[state.side] === CHECKERS ? endWon(next) : goOn(next, now)
}

/**
 * Points travel as strings, as `listedMoves` writes them: "12" gives 12 and "-1" gives -1, while
 * the number 12, "1.5" or a missing value gives NaN.
 */
const readPoint = (value: unknown): number => (typeof value === 'string' && /^-?\d+$/.test(value) ? Number(value) : NaN)

function withUsed({ dice, diceUsed }: BackgammonState, { die }: CheckerMove): boolean[] {
  // Just the first unused die of that value is spent: with [3, 3, 3, 3] and the first one used, a
  // move by 3 marks index 1.
  const played = dice.findIndex((value, index) => value === die && !diceUsed[index])
  return diceUsed.map((isUsed, index) => isUsed || index === played)
}

/**
 * Finds the reason for a move that `movesOf` does not contain. The checks run from the general to
 * the particular, and the later ones rely on the earlier: both points are known to be valid before
 * checkers and pips are looked up.
 */
function refusalOf(state: BackgammonState, from: number, to: number): IllegalMove {
  const { side, bar } = state
  const isOnBoard = (point: number) => point >= 0 && point < POINTS
  if (!isOnBoard(from) && from !== ENTRY[side]) return new IllegalMove('backgammon.invalidFrom', 'There is no such point.')
  if (!isOnBoard(to) && to !== EXIT[side]) return new IllegalMove('backgammon.invalidTo', 'There is no such point.')
  if (checkersAt(state, side, from) === 0) {
    return from === ENTRY[side]
      ? new IllegalMove('backgammon.noCheckersOnBar', 'You have no checkers on the bar.')
      : new IllegalMove('backgammon.noChecker', 'You have no checker there.')
  }
  if (bar[side] > 0 && from !== ENTRY[side]) {
    return new IllegalMove('backgammon.mustMoveFromBar', 'Checkers on the bar come first.')
  }
  // Equal pips are refused as well, which covers a move from a point to itself.
  if (pipsLeft(side, to) >= pipsLeft(side, from)) return new IllegalMove('backgammon.wrongDirection', 'That is backwards.')
  if (to === EXIT[side] && !canBearOff(state, side)) {
    return new IllegalMove('backgammon.cannotBearOff', 'Not all of your checkers are home.')
  }
  if (isBlocked(state, side, to)) return new IllegalMove('backgammon.pointBlocked', 'The point is blocked.')
  // A single die would allow the move, yet `movesOf` left it out, so the reason lies in how the
  // dice are used together.
  const matchesDie = singleMoves(state, side, diceLeft(state)).some((move) => move.from === from && move.to === to)
  return matchesDie
    ? new IllegalMove('backgammon.hasValidMoves', 'Another move uses more of the dice.')
    : new IllegalMove('backgammon.noDieMatch', 'No die allows that move.')
}

/** A loser who has borne nothing off loses double, and triple with a checker on the bar or in the winner's home. */
function endWon(state: BackgammonState): BackgammonState {
  const winner = state.side
  const loser = otherSide(winner)
  // The entry point is added by hand because the board's keys cover just the points on it, not the
  // bar.
  const farBehind = [ENTRY[loser], ...state.board.keys()].some(
    (point) => pipsLeft(loser, point) > 18 && checkersAt(state, loser, point) > 0,
  )
  // One checker borne off is enough for a normal loss, even with another still on the bar.
  // Otherwise a backgammon with the cube at 4 scores 12.
  const reason = state.borneOff[loser] > 0 ? 'normal' : farBehind ? 'backgammon' : 'gammon'
  return end(state, winner, reason, WIN_POINTS[reason])
}

function offerDouble(state: BackgammonState): BackgammonState {
  if (!mayDouble(state)) throw new IllegalMove('backgammon.invalidState', 'You cannot double now.')
  // The side changes so that `turn` asks the opponent for the answer; `offeredBy` remembers who
  // gets the turn back.
  return { ...state, offeredBy: state.side, side: otherSide(state.side) }
}

function answerDouble(state: BackgammonState, accepts: boolean): BackgammonState {
  if (state.offeredBy === null) throw new IllegalMove('backgammon.invalidState', 'No double is on offer.')
  // Declining loses the cube's value from before the offer, since it is doubled only on
  // acceptance.
  if (!accepts) return end({ ...state, offeredBy: null }, state.offeredBy, 'double_declined')
  // `state.side` is the side that accepts, and it becomes the owner of the cube. A cube of 2 goes
  // to 4 and the offering side continues.
  return { ...state, cube: state.cube * 2, cubeOwner: state.side, side: state.offeredBy, offeredBy: null }
}

export const backgammon: GameRules<BackgammonState> = {
  seats: [2],

  start: (players, { random }) => ({
    players,
    random,
    board: FIRST_BOARD,
    bar: { white: 0, black: 0 },
    borneOff: { white: 0, black: 0 },
    side: 'white',
    dice: [],
    diceUsed: [],
    cube: 1,
    cubeOwner: null,
    offeredBy: null,
    passesAt: null,
    outcome: null,
  }),

  // Null both after the end and during the pause for dice that allow no move, so no player is
  // asked to act then.
  turn: (state) => (state.outcome === null && state.passesAt === null ? playerOf(state, state.side) : null),

  play(state, _player, move, now) {
    const { type, from, to }: Record<string, unknown> = recordOf(move)
    // Answers come before the check for an open offer, because every other move is refused until
    // the double is answered.
    if (type === 'accept_double' || type === 'decline_double') return answerDouble(state, type === 'accept_double')
    if (state.offeredBy !== null) throw new IllegalMove('backgammon.invalidState', 'Answer the double first.')
    if (type === 'roll') return roll(state, now)
    if (type === 'double') return offerDouble(state)
    if (type === 'move') return moveChecker(state, readPoint(from), readPoint(to), now)
    throw new IllegalMove('backgammon.invalidMoveType', 'This is not a backgammon move.')
  },

  // Resigning costs the cube's value alone, whatever the position, as the factor stays 1.
  resign: (state, player) => end(state, otherSide(sideOf(state, player)), 'resignation'),

  agreeDraw: (state) => ({
    ...state,
    passesAt: null,
    offeredBy: null,
    outcome: { winner: null, isDraw: true, reason: 'agreement' },
  }),

  side: (state, viewer) => (viewer === null ? 'spectator' : sideOf(state, viewer)),

  view(state, viewer) {
    // Goes through `turn`, so the list of moves is also empty during the pause and after the end.
    const isToAct = viewer !== null && viewer === backgammon.turn(state)
    return {
      board: state.board,
      bar: state.bar,
      borneOff: state.borneOff,
      dice: state.dice,
      diceUsed: state.diceUsed,
      currentTurn: state.side,
      ...(viewer !== null && { myColor: sideOf(state, viewer) }),
      validMoves: isToAct ? listedMoves(state) : [],
      mustRoll: state.outcome === null && mustRoll(state),
      doublingCube: state.cube,
      cubeOwner: state.cubeOwner,
      cubeOffered: state.offeredBy !== null,
      cubeOfferedBy: state.offeredBy,
      gamePhase: state.outcome === null ? 'playing' : 'finished',
    }
  },

  outcome: (state) => state.outcome,
  suggest: suggestBackgammonMove,
  // The state comes back unchanged until the pause is over, so this can be called at any time.
  advance: (state, now) => (state.passesAt !== null && now >= state.passesAt ? passTurn(state) : state),
}

/** Two dice can allow the same move off the board. */
function listedMoves(state: BackgammonState) {
  const moves = state.offeredBy === null ? movesOf(state) : []
  // With 5 and 6 on the dice, one checker may be able to leave the board by either. The pair of
  // points is the key, so that move is listed once.
  const ways = new Set(moves.map(({ from, to }) => `${from} ${to}`))
  return [...ways].map((way) => {
    const [from, to] = way.split(' ')
    return { type: 'move', from, to }
  })
}
