/*
 * Runs baloot as a cycle of rounds: deal, choose a game, play eight tricks, score, and deal again
 * until a team reaches the target. Players' moves arrive through `play`, while clearing a full
 * trick and ending a round wait for `advance`, which acts once `restsUntil` has passed. The dealer
 * moves on one seat each round and fixes both the first chooser and the first to lead. Each step
 * returns a new state.
 */
import { recordOf } from '../../src/core/records/read-values'
import { isSameCard, SUITS } from '../../src/games/cards/cards'
import { otherTeam, teamOfSeat } from '../../src/games/cards/seats'
import { suggestBalootMove } from './baloot-bot'
import { playableCards, pointsOf, RANKS, winningCard } from './baloot-cards'
import { declaredProjects } from './baloot-projects'
import { scoreRound } from './baloot-scores'
import type { BalootState, Choice } from './baloot-state'
import { balootView } from './baloot-view'
import { cardPack, type DealtCard, shuffled } from './card-pack'
import { type GameRules, IllegalMove, type StartOptions } from './rules'
import {
  dealt,
  finished,
  forTeam,
  isCardLike,
  isRoundOver,
  nextSeat,
  sum,
  withCard,
  withTrickTaken,
} from './trick-table'

const LAST_TRICK_BONUS = 10
const DEFAULT_TARGET = 152
/** How long a full trick lies on the table. */
const TRICK_PAUSE = 800

/**
 * The fields come from outside and stay unknown until they are checked, which `readChoice` and
 * `findPlayable` do.
 */
interface SentMove {
  type?: unknown
  gameType?: unknown
  trumpSuit?: unknown
  card?: unknown
}

/**
 * Resets what belongs to a single round. Scores, `lastChoice` and `endedRound` are not among the
 * fields set here, so they outlast the new deal.
 */
function deal({ dealer, random }: Pick<BalootState, 'dealer' | 'random'>) {
  return {
    ...dealt(shuffled(cardPack(RANKS), random), dealer),
    phase: 'choosing' as const,
    chooser: nextSeat(dealer),
    passRound: 1 as const,
    passCount: 0,
    choice: null,
    projects: [],
    lastTrickPoints: 0,
    points: [0, 0] as const,
  }
}

function start(players: readonly string[], { random, target = DEFAULT_TARGET }: StartOptions): BalootState {
  // The first player has the first choice.
  const table = { players, target, random, dealer: 3, round: 1, lastChoice: null, endedRound: null, outcome: null }
  return { ...table, scores: [0, 0], ...deal(table) }
}

function requireChoosing({ phase }: BalootState): void {
  if (phase !== 'choosing') throw new IllegalMove('baloot.notChoosingPhase', 'The game type has been chosen.')
}

function pass(state: BalootState, seat: number): BalootState {
  requireChoosing(state)
  if (state.passRound === 2) throw new IllegalMove('baloot.mustChooseSecondRound', 'A choice must be made now.')
  const chooser = nextSeat(seat)
  // The count is taken before this pass, so 3 means this is the fourth. The second round then
  // begins with the first chooser again.
  const haveAllPassed = state.passCount === 3
  const passed = { ...state, chooser, turn: chooser }
  return haveAllPassed ? { ...passed, passRound: 2, passCount: 0 } : { ...passed, passCount: state.passCount + 1 }
}

function choose(state: BalootState, seat: number, { gameType, trumpSuit }: SentMove): BalootState {
  requireChoosing(state)
  const choice: Choice = { seat, ...readChoice(gameType, trumpSuit) }
  // Projects are read here, while the hands are still whole. The seat after the dealer leads,
  // whoever has chosen.
  const projects = declaredProjects(state.hands, choice.trumpSuit)
  return { ...state, phase: 'playing', choice, lastChoice: choice, projects, turn: nextSeat(state.dealer) }
}

function readChoice(gameType: unknown, trumpSuit: unknown): Omit<Choice, 'seat'> {
  if (gameType === 'sun') return { gameType, trumpSuit: null }
  if (gameType !== 'hokm') throw new IllegalMove('baloot.invalidMoveType', 'The choice is sun or hokm.')
  // Takes the suit from the known list, so that an unchecked value never gets into the state.
  const suit = SUITS.find((known) => known === trumpSuit)
  if (suit === undefined) throw new IllegalMove('baloot.mustSpecifyTrump', 'Hokm needs a trump suit.')
  return { gameType, trumpSuit: suit }
}

function playCard(state: BalootState, seat: number, wanted: unknown, now: number): BalootState {
  const card = findPlayable(state, seat, wanted)
  return withCard(state, seat, card, now + TRICK_PAUSE)
}

function findPlayable({ phase, hands, trick, choice }: BalootState, seat: number, wanted: unknown): DealtCard {
  if (phase !== 'playing') throw new IllegalMove('baloot.notPlayingPhase', 'No card can be played now.')
  if (!isCardLike(wanted)) throw new IllegalMove('baloot.invalidCardPayload', 'This is not a card.')
  const hand = hands[seat] ?? []
  // The held card is returned and not the one sent, because the `includes` check below compares by
  // identity.
  const card = hand.find((held) => isSameCard(held, wanted))
  if (card === undefined) throw new IllegalMove('baloot.cardNotInHand', 'The card is not in your hand.')
  const trump = choice?.trumpSuit ?? null
  // From here on the card is held but not allowed, and what follows only finds the reason.
  if (playableCards(hand, trick, trump).includes(card)) return card
  const led = trick[0]?.card.suit
  if (card.suit !== led && hand.some(({ suit }) => suit === led)) {
    throw new IllegalMove('baloot.mustFollowSuit', 'You must follow suit.')
  }
  // A trump that gets this far was refused because the hand has a higher one that beats the trick.
  if (card.suit === trump) throw new IllegalMove('baloot.mustOvertake', 'You must play a higher trump.')
  throw new IllegalMove('baloot.mustPlayTrump', 'You must play a trump.')
}

function clearTrick(state: BalootState, now: number): BalootState {
  const { trick, choice } = state
  const trump = choice?.trumpSuit ?? null
  const winner = winningCard(trick, trump)?.seat ?? 0
  // Asked of the state before the trick is taken off the table. The bonus is the starting value of
  // the sum, so it counts in both `lastTrickPoints` and the round's points.
  const bonus = isRoundOver(state) ? LAST_TRICK_BONUS : 0
  const points = trick.reduce((total, { card }) => total + pointsOf(card, trump), bonus)
  return {
    ...withTrickTaken(state, winner, now),
    lastTrickPoints: points,
    points: sum(state.points, forTeam(teamOfSeat(winner), points)),
  }
}

function endRound(state: BalootState): BalootState {
  if (state.choice === null) return state
  const endedRound = scoreRound({ ...state, choice: state.choice })
  const scores = sum(state.scores, endedRound.scores)
  const ended = { ...state, endedRound, scores }
  // A tie falls to team 1 here, which does no harm: equal scores never finish the match, even
  // above the target, and another round is dealt.
  const winner = scores[0] > scores[1] ? 0 : 1
  if (scores[winner] >= state.target && scores[0] !== scores[1]) return finished(ended, winner, 'target_reached')
  const dealer = nextSeat(state.dealer)
  // The deal is spread last so that it overrides the old round's choice, projects and points.
  return { ...ended, dealer, round: state.round + 1, ...deal({ ...state, dealer }) }
}

export const baloot: GameRules<BalootState> = {
  seats: [4],
  start,
  turn: ({ players, turn }) => (turn === null ? null : (players[turn] ?? null)),

  play(state, player, move, now) {
    // Someone who is not at the table would get seat -1, so the player must be one of the four.
    const seat = state.players.indexOf(player)
    const sent: SentMove = recordOf(move)
    if (sent.type === 'pass') return pass(state, seat)
    if (sent.type === 'choose') return choose(state, seat, sent)
    if (sent.type === 'playCard') return playCard(state, seat, sent.card, now)
    throw new IllegalMove('baloot.invalidMoveType', 'This is not a baloot move.')
  },

  resign: (state, player) => finished(state, otherTeam(teamOfSeat(state.players.indexOf(player))), 'resignation'),
  view: balootView,
  outcome: (state) => state.outcome,
  suggest: (state, player) => suggestBalootMove(state, state.players.indexOf(player)),

  advance(state, now) {
    if (state.restsUntil === null || now < state.restsUntil) return state
    // Cards on the table mean that a full trick has rested and is to be cleared. A pause with an
    // empty table means the last trick is gone and the round can be scored.
    return state.trick.length > 0 ? clearTrick(state, now) : endRound(state)
  },
}
