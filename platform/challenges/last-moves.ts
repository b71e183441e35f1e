/*
 * Rearranges a running match so that one given seat wins with its next move, and returns that move
 * for the caller to play. Each game has a branch that overwrites the match's state through
 * arrange; the move itself is not made here. The position and the move belong together, so a
 * change to one needs the other changed too.
 */
import { backgammon } from '../games/backgammon'
import { baloot } from '../games/baloot'
import { RANKS } from '../games/baloot-cards'
import { cardPack, type DealtCard } from '../games/card-pack'
import { chess } from '../games/chess'
import { domino } from '../games/domino'
import { languageduel } from '../games/languageduel'
import { wordIn } from '../games/languageduel-words'
import type { Match } from '../games/match'
import { tarneeb } from '../games/tarneeb'
import { forTeam } from '../games/trick-table'

/**
 * Puts the seat's own value at its side's index: pair(1, 1, 5) gives [5, 1].
 */
const pair = <Value>(seat: number, own: Value, other: Value): [Value, Value] => (seat % 2 === 0 ? [own, other] : [other, own])

/** The last trick of a round, which the seat takes with its only card. */
function lastTrick(pack: readonly DealtCard[], seat: number) {
  const find = (suit: string, rank: string) => pack.filter((card) => card.suit === suit && card.rank === rank)
  const card = find('spades', 'A')[0]
  // The other three have already played, in turn order after the seat: for seat 2 these are seats
  // 3, 0 and 1.
  const trick = ['7', '8', '9'].flatMap((rank, index) =>
    find('spades', rank).map((played) => ({ seat: (seat + 1 + index) % 4, card: played })),
  )
  const hands = [0, 1, 2, 3].map((owner) => (owner === seat && card ? [card] : []))
  return { table: { phase: 'playing' as const, hands, trick, turn: seat, restsUntil: null }, move: { type: 'playCard', card } }
}

/** Puts the match one move before its end; answers the move with which that seat wins. */
export function bringToLastMove(match: Match, seat: number): object {
  const { players } = match
  if (match.runs(chess)) {
    // A rook mates on the back rank, where the king is shut in by its own three pawns; Black's
    // position mirrors White's.
    match.arrange({ fen: seat === 0 ? '6k1/5ppp/8/8/8/8/8/K3R3 w - - 0 1' : 'k3r3/8/8/8/8/8/5PPP/6K1 b - - 0 1' })
    return seat === 0 ? { from: 'e1', to: 'e8' } : { from: 'e8', to: 'e1' }
  }
  if (match.runs(domino)) {
    const partners = (player: number) => player === seat || (players.length === 4 && player % 2 === seat % 2)
    // The double six fits the open left end and empties the hand, which ends the round.
    match.arrange({
      hands: players.map((_, player) => [player === seat ? { left: 6, right: 6 } : { left: 1, right: 2 }]),
      chain: [{ left: 6, right: 5 }],
      boneyard: [],
      turn: seat,
      nextRound: null,
      scores: Object.fromEntries(players.map((player, index) => [player, partners(index) ? 100 : 40])),
    })
    return { type: 'play', tile: { left: 6, right: 6 }, end: 'left' }
  }
  if (match.runs(backgammon)) {
    const board = Array.from({ length: 24 }, () => 0)
    const [white, black] = pair(seat, 1, 5)
    // The winner has 14 checkers off and one left, a single step from home: from 23 to 24 for
    // White, from 0 to -1 for Black.
    match.arrange({
      side: seat === 0 ? 'white' : 'black',
      board: board.with(23, white).with(0, -black),
      bar: { white: 0, black: 0 },
      borneOff: { white: 15 - white, black: 15 - black },
      dice: [2, 1],
      diceUsed: [false, false],
      offeredBy: null,
      passesAt: null,
    })
    return seat === 0 ? { type: 'move', from: '23', to: '24' } : { type: 'move', from: '0', to: '-1' }
  }
  const team = seat % 2 === 0 ? 0 : 1
  if (match.runs(tarneeb)) {
    const { table, move } = lastTrick(cardPack(['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'], 2), seat)
    // 8 and 4 tricks are counted, so this one is the thirteenth and last; the bid of 7 is already
    // met.
    match.arrange({ ...table, trump: 'spades', contract: { seat, bid: 7 }, tricks: pair(seat, 8, 4), scores: forTeam(team, 30) })
    return move
  }
  if (match.runs(baloot)) {
    const { table, move } = lastTrick(cardPack(RANKS), seat)
    const choice = { seat, gameType: 'sun' as const, trumpSuit: null }
    match.arrange({
      ...table,
      choice,
      projects: [],
      tricks: pair(seat, 5, 2),
      points: pair(seat, 100, 9),
      scores: forTeam(team, 150),
    })
    return move
  }
  if (match.runs(languageduel)) {
    const languages = { native: 'ar', target: 'en', mode: 'mixed' }
    // The opponent's answer with accuracy 0 is already in, so the seat's correct answer completes
    // the only word.
    match.arrange({
      languages,
      words: [0],
      turn: seat,
      nextRoundAt: null,
      submissions: pair(seat, null, { accuracy: 0, responseMs: 1000 }),
      scores: pair(seat, 29, 0),
    })
    return { type: 'submit_answer', answerText: wordIn(languages.target, 0), responseMs: 1000 }
  }
  throw new Error(`No last move is known for ${match.game}.`)
}
