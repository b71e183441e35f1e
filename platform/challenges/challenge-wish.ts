/*
 * Turns the untrusted body of a request into a ChallengeWish, or refuses it. readWish checks the
 * game, the opponent and the seats first, because the rules, the account and the stake depend on
 * them. Nothing is stored or paid here. Some odd choices fall back to a default, while those that
 * would change whom or what the player plays for are refused.
 */
import { agentOf } from '../agent/agent'
import { readNumber, readText, recordOf, textOf } from '../../src/core/records/read-values'
import { takesChallenges } from '../catalogue/games'
import { toCents } from '../ledger'
import { raisedLimit } from '../players/badges'
import { refuse } from '../refusal'
import { coinsOf } from '../wallet/coins'
import type { World } from '../world'
import type { Challenge, OpponentType } from './challenge'
import { challengeSettingsOf, settingsFor } from './challenge-settings'
import { TIME_CONTROLS } from './challenge-terms'

/** What a player asks for; seats, state and time follow when it is accepted. */
export type ChallengeWish = Pick<
  Challenge,
  'gameType' | 'visibility' | 'opponentType' | 'stake' | 'account' | 'isFriendly' | 'timeLimit' | 'invited' | 'rules'
> & { seatCount: 2 | 4 }

const PLAYED_BY_AGENT = ['domino', 'backgammon', 'tarneeb', 'baloot']
const PLAYED_BY_FOUR = ['domino', 'tarneeb', 'baloot']
/**
 * Matches lowercase only, so readDuel lowers the code first: "en-US" passes as "en-us", while
 * "english" fails.
 */
const LANGUAGE = /^[a-z]{2,3}(-[a-z0-9]{2,8})?$/

/**
 * Unlike a refusal, an unknown or missing choice quietly becomes the default.
 */
const oneOf = <Choice extends string>(value: unknown, choices: readonly Choice[], otherwise: Choice): Choice =>
  choices.find((choice) => choice === value) ?? otherwise

export function readWish(world: World, userId: string, body: unknown): ChallengeWish {
  const asked: Record<string, unknown> = recordOf(body)
  const gameType = textOf(asked.gameType)
  // Refuses a game that has no challenges, so the lines below deal with known games only.
  const settings = settingsFor(world, gameType)
  if (!settings.isEnabled || !takesChallenges(world, gameType)) refuse(400, 'There are no new challenges in this game at the moment.')
  const opponentType = oneOf<OpponentType>(asked.opponentType, ['random', 'friend', 'zep9'], 'random')
  if (opponentType === 'zep9' && !PLAYED_BY_AGENT.includes(gameType)) refuse(400, 'ZEP9 does not play this game.')
  if (opponentType === 'zep9' && !agentOf(world).isRunning) refuse(409, 'ZEP9 is resting at the moment. Please try again later.')
  // Anything but 4 means two seats, a missing number included.
  const seatCount = readNumber(asked.requiredPlayers) === 4 ? 4 : 2
  // Backgammon is missing from the games for four, and a match against the agent has two seats in
  // any game.
  if (seatCount === 4 && (!PLAYED_BY_FOUR.includes(gameType) || opponentType === 'zep9')) {
    refuse(400, 'This challenge is for two players.')
  }
  // Only the rules of chess carry a clock, which then becomes the time limit: blitz_3_2 gives 180
  // seconds, while domino takes the turn timeout from its settings.
  const rules = readRules(gameType, asked)
  return {
    gameType,
    opponentType,
    seatCount,
    rules,
    visibility: oneOf(asked.visibility, ['public', 'private'], 'public'),
    timeLimit: rules.clock ?? settings.turnTimeoutSeconds,
    invited: opponentType === 'friend' ? findFriend(world, userId, readText(asked.friendAccountId)) : null,
    account: readAccount(world, asked.currencyType),
    ...readStake(world, userId, settings, opponentType, readNumber(asked.betAmount)),
  }
}

function readAccount(world: World, currencyType: unknown): ChallengeWish['account'] {
  const { isOnlyForPlay } = coinsOf(world)
  // When coins are only for play, everything except "usd" means coins; otherwise only "project"
  // does, and a missing currency means dollars.
  return (isOnlyForPlay && currencyType !== 'usd') || currencyType === 'project' ? 'coins' : 'dollars'
}

function readStake(
  world: World,
  userId: string,
  { minStake, maxStake }: { minStake: string; maxStake: string },
  opponentType: OpponentType,
  amount: number | undefined,
) {
  const { solo } = challengeSettingsOf(world)
  if (opponentType === 'zep9' && solo.mode === 'friendly_fixed_fee') {
    // The amount that the player sent is ignored. A fee that is no number counts as 0, and a
    // negative one is raised to 0.
    return { stake: Math.max(0, toCents(Number(solo.fixedFee) || 0)), isFriendly: true }
  }
  const stake = toCents(amount ?? 0)
  // A limit of 0 means any stake; being falsy, it becomes Infinity, which also selects the "at
  // least" message below.
  const [least, most] = [Number(minStake), raisedLimit(world, userId, Number(maxStake), 'challengeMaxAmount') || Infinity]
  // A missing amount counts as 0 and is refused even where the minimum is 0. With limits of 1 and
  // 1000, an amount of 0.5 is 50 hundredths, less than 100, and is refused.
  if (stake <= 0 || stake < toCents(least) || stake > toCents(most)) {
    refuse(400, `Challenge amount must be ${most === Infinity ? `at least ${least}` : `between ${least} and ${most}`}.`)
  }
  return { stake, isFriendly: false }
}

function findFriend(world: World, userId: string, accountId = ''): string {
  const friend = world.playerCalled(accountId)
  if (friend === undefined) return refuse(404, 'No player has this account ID or username.')
  return friend.id === userId ? refuse(400, 'You cannot challenge yourself.') : friend.id
}

function readRules(gameType: string, asked: Record<string, unknown>): Challenge['rules'] {
  // An unknown or missing time control gives ten minutes without increment.
  if (gameType === 'chess') return TIME_CONTROLS[textOf(asked.chessSystem)] ?? { clock: 600, increment: 0 }
  if (gameType === 'domino') return { target: readNumber(asked.dominoTargetScore) === 201 ? 201 : 101 }
  return gameType === 'languageduel' ? readDuel(asked) : {}
}

function readDuel(asked: Record<string, unknown>): Challenge['rules'] {
  // The defaults stand in only for missing or null codes; a code without readable text becomes
  // empty and fails the pattern.
  const [native, target] = [asked.nativeLanguageCode ?? 'ar', asked.targetLanguageCode ?? 'en'].map(
    (code) => readText(code)?.toLowerCase() ?? '',
  )
  if (!LANGUAGE.test(native ?? '') || !LANGUAGE.test(target ?? '')) refuse(400, 'Enter valid language codes such as ar or en-US.')
  const points = readNumber(asked.languageDuelPointsToWin) ?? 10
  // Both ends are allowed: 3 and 30 pass, 2 and 7.5 don't.
  if (!Number.isInteger(points) || points < 3 || points > 30) refuse(400, 'Points to win must be between 3 and 30.')
  const mode = oneOf(asked.languageDuelMode, ['typed', 'spoken', 'mixed'], 'mixed')
  return { target: points, languages: { native: native ?? '', target: target ?? '', mode } }
}
