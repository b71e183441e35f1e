import { formatUsd } from '@/core/money/money'
import { coinText } from '@/core/money/project-currency'
import { personName, plainName } from '@/core/records/person-name'
import { isRecord, numberOf, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

type ChallengeStatus = 'waiting' | 'active' | 'completed' | 'cancelled'

/** A player's standing in wager matches. */
export interface ChallengeRating {
  rank: string
  wins: number
  losses: number
  /** Percent. */
  winRate: number
  currentStreak: number
}

/** Who sits at a table, as the single read tells. */
export interface ChallengePlayer {
  id: string
  /** What others call them. */
  username: string
  avatarUrl: string | null
  vipLevel: number
  rating: ChallengeRating | null
}

export interface ChallengeSeat {
  seat: 1 | 2 | 3 | 4
  id: string
  /** Empty where the server tells none. */
  name: string
  rating: ChallengeRating | null
  /** Carried by the single read only. */
  player: ChallengePlayer | null
}

type Numbered<Name extends string, Value> = Record<`player${1 | 2 | 3 | 4}${Name}`, Value>

export interface Challenge extends Numbered<'Id', string | null>, Numbered<'Name', string>, Numbered<'', ChallengePlayer | null> {
  id: string
  gameType: string
  status: ChallengeStatus | (string & {})
  visibility: string
  /** Each player's stake, in the unit of `currencyType`. */
  betAmount: number
  /** "project" is the platform's coin, anything else US dollars. */
  currencyType: string
  /** Seconds on each player's clock; 0 without a limit. */
  timeLimit: number
  requiredPlayers: number
  currentPlayers: number
  player1Rating: ChallengeRating | null
  player2Rating: ChallengeRating | null
  player1Score: number
  player2Score: number
  spectatorCount: number
  /** What spectators have backed the players with. */
  totalBets: number
  /** Null in a completed challenge is a draw. */
  winnerId: string | null
  /** How it ended, where the server tells: a resignation pays only a part of the prize. */
  winReason?: string | undefined
  createdAt: string
  /** "zep9" against the AI agent. */
  opponentType: string
  /** Against the agent: whether the stake is a fee that pays no prize. Absent until the challenge is made. */
  isFriendly?: boolean | undefined
  /** By what it is settled, as staff had set it when it was made. Absent where the server doesn't tell. */
  shares?: ChallengeSettings | undefined
  /** What was agreed for this game, where the server tells it. */
  rules: Partial<Pick<ChallengeCreateRequest, GameRule>>
}

type GameRule =
  | 'chessSystem'
  | 'dominoTargetScore'
  | 'nativeLanguageCode'
  | 'targetLanguageCode'
  | 'languageDuelMode'
  | 'languageDuelPointsToWin'

const idOf = (value: unknown) => readText(value) || null

export function readChallengeRating(value: unknown): ChallengeRating | null {
  if (!isRecord(value)) return null
  const { rank, wins, losses, winRate, currentStreak } = value
  return {
    rank: textOf(rank),
    wins: numberOf(wins),
    losses: numberOf(losses),
    winRate: numberOf(winRate),
    currentStreak: numberOf(currentStreak),
  }
}

function readChallengePlayer(value: unknown): ChallengePlayer | null {
  if (!isRecord(value)) return null
  const id = idOf(value.id)
  if (id === null) return null
  return {
    id,
    username: personName(value),
    avatarUrl: idOf(value.avatarUrl),
    vipLevel: numberOf(value.vipLevel),
    rating: readChallengeRating(value.rating),
  }
}

/** Null for what isn't a challenge. */
export function readChallenge(value: unknown): Challenge | null {
  if (!isRecord(value)) return null
  const id = idOf(value.id)
  if (id === null) return null
  return {
    id,
    gameType: textOf(value.gameType),
    status: textOf(value.status),
    visibility: textOf(value.visibility),
    betAmount: numberOf(value.betAmount),
    currencyType: textOf(value.currencyType),
    timeLimit: numberOf(value.timeLimit),
    requiredPlayers: readNumber(value.requiredPlayers) || 2,
    currentPlayers: readNumber(value.currentPlayers) ?? 1,
    player1Id: idOf(value.player1Id),
    player2Id: idOf(value.player2Id),
    player3Id: idOf(value.player3Id),
    player4Id: idOf(value.player4Id),
    player1Name: plainName(value.player1Name),
    player2Name: plainName(value.player2Name),
    player3Name: plainName(value.player3Name),
    player4Name: plainName(value.player4Name),
    player1: readChallengePlayer(value.player1),
    player2: readChallengePlayer(value.player2),
    player3: readChallengePlayer(value.player3),
    player4: readChallengePlayer(value.player4),
    player1Rating: readChallengeRating(value.player1Rating),
    player2Rating: readChallengeRating(value.player2Rating),
    player1Score: numberOf(value.player1Score),
    player2Score: numberOf(value.player2Score),
    spectatorCount: numberOf(value.spectatorCount),
    totalBets: numberOf(value.totalBets),
    winnerId: idOf(value.winnerId),
    winReason: readText(value.winReason),
    createdAt: textOf(value.createdAt),
    opponentType: textOf(value.opponentType),
    isFriendly: typeof value.isFriendly === 'boolean' ? value.isFriendly : undefined,
    shares: readNumber(value.commissionPercent) === undefined ? undefined : readChallengeSettings(value),
    rules: readRules(value),
  }
}

function readRules(value: Record<string, unknown>): Challenge['rules'] {
  const target = readNumber(value.dominoTargetScore)
  const mode = value.languageDuelMode
  return {
    chessSystem: readText(value.chessSystem),
    dominoTargetScore: target === 101 || target === 201 ? target : undefined,
    nativeLanguageCode: readText(value.nativeLanguageCode),
    targetLanguageCode: readText(value.targetLanguageCode),
    languageDuelMode: mode === 'typed' || mode === 'spoken' || mode === 'mixed' ? mode : undefined,
    languageDuelPointsToWin: readNumber(value.languageDuelPointsToWin),
  }
}

const SEATS = [1, 2, 3, 4] as const

/** The taken seats, the creator's first. */
export function challengeSeats(challenge: Challenge): ChallengeSeat[] {
  return SEATS.flatMap((seat) => {
    const id = challenge[`player${seat}Id`]
    if (id === null) return []
    const player = challenge[`player${seat}`]
    const rating = player?.rating ?? (seat <= 2 ? challenge[seat === 1 ? 'player1Rating' : 'player2Rating'] : null)
    return [{ seat, id, name: player?.username || challenge[`player${seat}Name`], rating, player }]
  })
}

/** Whether the second seat is kept for this user, who hasn't answered yet: it is named before it is taken. */
export function isInvitationTo(challenge: Challenge, userId: string | undefined): boolean {
  const { status, player1Id, player2Id, currentPlayers } = challenge
  const isNamed = userId !== undefined && player2Id === String(userId) && player1Id !== player2Id
  return isNamed && status === 'waiting' && challengeSeats(challenge).length > currentPlayers
}

export function isChallengeParticipant(challenge: Challenge, userId: string | undefined): boolean {
  return userId !== undefined && challengeSeats(challenge).some(({ id }) => id === String(userId))
}

/** Games in which partners play together take no bets. */
export const takesSupports = (gameType: string) => gameType !== 'tarneeb' && gameType !== 'baloot'

export const isCoinStake = ({ currencyType }: Pick<Challenge, 'currencyType'>) => currencyType === 'project'

/** "5.00 QDC" or "$5.00"; stands in `Money`. */
export function formatChallengeAmount(amount: number | string | null | undefined, currencyType: string | undefined): string {
  return currencyType === 'project' ? `${coinText(amount, 2)} QDC` : formatUsd(amount)
}

/** The body of POST "/api/challenges"; members that don't apply are left out. */
export interface ChallengeCreateRequest {
  gameType: string
  betAmount: number
  opponentType: 'random' | 'friend' | 'zep9'
  visibility: 'public' | 'private'
  friendAccountId?: string
  requiredPlayers?: 2 | 4
  currencyType?: 'project' | 'usd'
  /** A key of the time controls. */
  chessSystem?: string
  dominoTargetScore?: 101 | 201
  nativeLanguageCode?: string
  targetLanguageCode?: string
  languageDuelMode?: 'typed' | 'spoken' | 'mixed'
  languageDuelPointsToWin?: number
}

export interface ChallengeOdds {
  /** Whether staff let spectators back players of that game. */
  isOpen: boolean
  /** Whether staff let spectators bet at the fixed rate, and that rate. */
  allowsInstant: boolean
  instantMatchOdds: number
  /** The rates for backing seats 1 and 2 while a bet waits for its match. */
  player1Odds: number | null
  player2Odds: number | null
  minSupportAmount: number
  maxSupportAmount: number
  houseFeePercent: number
}

export function readChallengeOdds(value: unknown): ChallengeOdds | null {
  if (!isRecord(value)) return null
  const oddsOf = (player: unknown) => (isRecord(player) ? (readNumber(player.odds) ?? null) : null)
  return {
    isOpen: value.isEnabled !== false,
    allowsInstant: value.allowInstantMatch !== false,
    instantMatchOdds: numberOf(value.instantMatchOdds),
    player1Odds: oddsOf(value.player1),
    player2Odds: oddsOf(value.player2),
    minSupportAmount: numberOf(value.minSupportAmount),
    maxSupportAmount: numberOf(value.maxSupportAmount),
    houseFeePercent: numberOf(value.houseFeePercent),
  }
}

/** A spectator's bet on a player. */
export interface ChallengeSupport {
  id: string
  playerId: string
  amount: number
  supporterName: string
  supporterAvatar: string | null
  playerName: string
  potentialWinnings: number
}

export function readChallengeSupport(value: unknown): ChallengeSupport | null {
  if (!isRecord(value)) return null
  return {
    id: textOf(value.id),
    playerId: textOf(value.playerId),
    amount: numberOf(value.amount),
    supporterName: plainName(value.supporterName),
    supporterAvatar: idOf(value.supporterAvatar),
    playerName: plainName(value.playerName),
    potentialWinnings: numberOf(value.potentialWinnings),
  }
}

/** What staff have set for a game's challenges; null where nothing is set. */
export interface ChallengeSettings {
  commissionPercent: number | null
  withdrawPenaltyPercent: number | null
  surrenderWinnerPercent: number | null
  surrenderLoserRefundPercent: number | null
  /** The time for one turn; chess has clocks instead. */
  turnTimeoutSeconds?: number
}

type Percent = Exclude<keyof ChallengeSettings, 'turnTimeoutSeconds'>

export function readChallengeSettings(value: unknown): ChallengeSettings {
  const settings = recordOf(value)
  const percentOf = (name: Percent) => readNumber(settings[name]) ?? null
  return {
    commissionPercent: percentOf('commissionPercent'),
    withdrawPenaltyPercent: percentOf('withdrawPenaltyPercent'),
    surrenderWinnerPercent: percentOf('surrenderWinnerPercent'),
    surrenderLoserRefundPercent: percentOf('surrenderLoserRefundPercent'),
    turnTimeoutSeconds: readNumber(settings.turnTimeoutSeconds),
  }
}

/** How a match against the AI agent is paid. */
export interface Zep9SoloConfig {
  /** "friendly_fixed_fee" costs a fixed fee and pays no prize. */
  mode: string
  fixedFee: number
}

export function readZep9SoloConfig(value: unknown): Zep9SoloConfig | null {
  return isRecord(value) ? { mode: textOf(value.mode), fixedFee: numberOf(value.fixedFee) } : null
}
