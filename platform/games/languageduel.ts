/*
 * Runs a two-player duel in which both translate the same word and the better answer takes the
 * point. The state moves from `start` through `play`, where the first answer passes the turn and
 * the second ends the round; scoring compares simplified texts by edit distance. A finished round
 * pauses with nobody's turn until `advance` opens the next one, unless the winner has reached the
 * target and an outcome is set. Moves return a new state and leave the old one as it was.
 */
import { readNumber, recordOf } from '../../src/core/records/read-values'
import { shuffled } from './card-pack'
import { WORD_COUNT, wordIn } from './languageduel-words'
import { type GameRules, IllegalMove, type Outcome } from './rules'

interface Submission {
  /** Percent of the letters that are right. */
  accuracy: number
  /**
   * Milliseconds, from 0 to the time that passed since the turn began.
   */
  responseMs: number
}

export interface LanguageDuelState {
  players: readonly string[]
  random: () => number
  languages: { native: string; target: string; mode: string }
  target: number
  round: number
  /** The order in which the words are asked. */
  words: readonly number[]
  /** A seat; the first to answer changes with every round. */
  turn: number
  turnSince: number
  /** By seat, of this round. */
  submissions: readonly (Submission | null)[]
  scores: readonly number[]
  /** When the next word comes; until then both can read how they did. */
  nextRoundAt: number | null
  outcome: Outcome | null
}

const DEFAULT_TARGET = 10
const ROUND_PAUSE = 2500

/**
 * Rounds count from 1, so round 1 reads place 0. With 30 words, round 31 starts over at place 0 in
 * the same order.
 */
const wordOf = ({ words, round }: LanguageDuelState) => words[(round - 1) % words.length] ?? 0
export const answerOf = (state: LanguageDuelState) => wordIn(state.languages.target, wordOf(state))

/** Letter case, accents, vowel marks and the forms of alif don't count. */
function plain(text: string): string {
  // NFD parts a letter from its marks, so that "é" leaves a bare "e" once they are removed.
  const letters = text.normalize('NFD').replace(/\p{M}/gu, '')
  return letters.replace(/[أإآٱ]/g, 'ا').replace(/ة/g, 'ه').replace(/ı/g, 'i').replace(/ß/g, 'ss').replace(/œ/g, 'oe').trim().toLowerCase()
}

/**
 * Counts the fewest letters to change, add or drop; "watr" to "water" takes 1. Only the last row
 * of the table is kept: place n holds the cost of turning the letters read so far into the first n
 * of `other`.
 */
function distance(one: string, other: string): number {
  let row = Array.from({ length: other.length + 1 }, (_, index) => index)
  for (const [line, letter] of [...one].entries()) {
    const next = [line + 1]
    for (let column = 1; column <= other.length; column += 1) {
      const changed = (row[column - 1] ?? 0) + (letter === other[column - 1] ? 0 : 1)
      next.push(Math.min(changed, (row[column] ?? 0) + 1, (next[column - 1] ?? 0) + 1))
    }
    row = next
  }
  return row[other.length] ?? 0
}

export function accuracyOf(answer: string, expected: string): number {
  const [given, wanted] = [plain(answer), plain(expected)]
  // The 1 keeps two empty texts from dividing by zero.
  const longest = Math.max(given.length, wanted.length, 1)
  return Math.round(1000 * (1 - distance(given, wanted) / longest)) / 10
}

/** The better answer wins the round, the faster one between equals; nobody does without a right letter. */
export function roundWinner([one, other]: readonly (Submission | null)[]): number | null {
  const [first, second] = [one?.accuracy ?? 0, other?.accuracy ?? 0]
  if (first === second) return first === 0 ? null : (one?.responseMs ?? 0) <= (other?.responseMs ?? 0) ? 0 : 1
  return first > second ? 0 : 1
}

function endRound(state: LanguageDuelState, now: number): LanguageDuelState {
  const winner = roundWinner(state.submissions)
  const scores = state.scores.map((score, seat) => (seat === winner ? score + 1 : score))
  const ended = { ...state, scores, nextRoundAt: now + ROUND_PAUSE }
  // `finish` gets `ended`, not `state`, so that the outcome counts the point just won.
  return winner !== null && (scores[winner] ?? 0) >= state.target ? finish(ended, winner, 'target_reached') : ended
}

function finish(state: LanguageDuelState, winner: number, reason: string): LanguageDuelState {
  const scores = Object.fromEntries(state.players.map((player, seat) => [player, state.scores[seat] ?? 0]))
  return { ...state, outcome: { winner: state.players[winner] ?? null, isDraw: false, reason, scores } }
}

export const languageduel: GameRules<LanguageDuelState> = {
  seats: [2],

  start: (players, { random, now, target = DEFAULT_TARGET, languages }) => ({
    players,
    random,
    languages: languages ?? { native: 'ar', target: 'en', mode: 'mixed' },
    target,
    round: 1,
    words: shuffled(Array.from({ length: WORD_COUNT }, (_, index) => index), random),
    turn: 0,
    turnSince: now,
    submissions: [null, null],
    scores: [0, 0],
    nextRoundAt: null,
    outcome: null,
  }),

  turn: ({ players, turn, nextRoundAt, outcome }) =>
    outcome === null && nextRoundAt === null ? (players[turn] ?? null) : null,

  play(state, _player, move, now) {
    const { type, answerText, responseMs }: Record<string, unknown> = recordOf(move)
    if (type !== 'submit_answer' || typeof answerText !== 'string') {
      throw new IllegalMove('languageduel.invalidMove', 'This is not an answer.')
    }
    const taken = now - state.turnSince
    const submission = {
      accuracy: accuracyOf(answerText, answerOf(state)),
      responseMs: Math.max(0, Math.min(readNumber(responseMs) ?? taken, taken)),
    }
    const next = { ...state, submissions: state.submissions.with(state.turn, submission) }
    // The time restarts with the turn, so the second player isn't charged for what the first one
    // took.
    return next.submissions.includes(null) ? { ...next, turn: 1 - state.turn, turnSince: now } : endRound(next, now)
  },

  resign: (state, player) => finish(state, 1 - state.players.indexOf(player), 'resignation'),

  view(state, viewer) {
    // A spectator's -1 finds no submission at -1 or at 2, so neither player's result is in that
    // view.
    const seat = viewer === null ? -1 : state.players.indexOf(viewer)
    const word = wordOf(state)
    const [own, other] = [state.submissions[seat], state.submissions[1 - seat]]
    return {
      roundNumber: state.round,
      pointsToWin: state.target,
      mode: state.languages.mode,
      isMyTurn: viewer !== null && viewer === languageduel.turn(state),
      currentTurn: languageduel.turn(state),
      prompt: { id: `${state.round}-${word}`, word: wordIn(state.languages.native, word) },
      nativeLanguageCode: state.languages.native,
      targetLanguageCode: state.languages.target,
      scores: Object.fromEntries(state.players.map((player, index) => [player, state.scores[index] ?? 0])),
      ...(own && { mySubmission: own }),
      ...(seat >= 0 && other && { opponentSubmission: other }),
    }
  },

  outcome: (state) => state.outcome,

  /** Right three times out of four, else with a letter missing. */
  suggest(state) {
    const answer = answerOf(state)
    // "sun" without its last letter becomes "su" and still scores 66.7.
    const answerText = state.random() < 0.75 ? answer : answer.slice(0, -1)
    return { type: 'submit_answer', answerText, responseMs: 1500 + Math.round(state.random() * 4000) }
  },

  // An empty text scores 0 and passes the turn; without this method `Match` would play a suggested
  // answer for the person, mostly a right one.
  idle: () => ({ type: 'submit_answer', answerText: '' }),

  advance(state, now) {
    // The same object tells `Match` that nothing happened; a copy would count as a new state on
    // each tick.
    if (state.nextRoundAt === null || now < state.nextRoundAt) return state
    const round = state.round + 1
    return { ...state, round, turn: (round - 1) % 2, turnSince: now, submissions: [null, null], nextRoundAt: null }
  },
}
