import type { ChallengeGame } from '@/challenges/challenge-games'
import type { ChallengeCreateRequest, Zep9SoloConfig } from '@/challenges/challenge-records'
import { numberIn } from '@/core/helpers/typed-number'
import type { I18n } from '@/core/translation/i18n-provider'

export interface CreateForm {
  /** A game's type. */
  game: string | null
  /** As it was typed, in `currency`. */
  stake: string
  currency: 'project' | 'usd'
  opponent: ChallengeCreateRequest['opponentType']
  friendAccountId: string
  visibility: ChallengeCreateRequest['visibility']
  players: 2 | 4
  chessSystem: string
  dominoTarget: 101 | 201
  nativeLanguage: string
  targetLanguage: string
  duelMode: NonNullable<ChallengeCreateRequest['languageDuelMode']>
  /** As it was typed; empty stands for the usual number. */
  duelPoints: string
}

export const emptyForm: CreateForm = {
  game: null,
  stake: '',
  currency: 'project',
  opponent: 'random',
  friendAccountId: '',
  visibility: 'public',
  players: 2,
  chessSystem: 'rapid_10_0',
  dominoTarget: 101,
  nativeLanguage: 'ar',
  targetLanguage: 'en',
  duelMode: 'mixed',
  duelPoints: '10',
}

const ZEP9_GAME_TYPES: readonly (string | null)[] = ['domino', 'backgammon', 'tarneeb', 'baloot']
const FOUR_SEAT_GAME_TYPES: readonly (string | null)[] = ['domino', 'tarneeb', 'baloot']

export const isPlayedByZep9 = (game: string | null) => ZEP9_GAME_TYPES.includes(game)
export const hasFourSeats = (game: string | null) => FOUR_SEAT_GAME_TYPES.includes(game)

export const seatsOf = ({ game, players }: CreateForm) => (hasFourSeats(game) ? players : 2)

/** Strangers can't find a private match: every opponent has to be named. */
export const canBePrivate = (form: CreateForm): boolean =>
  form.opponent === 'zep9' || (form.opponent === 'friend' && seatsOf(form) === 2)

/** What the platform lays down for every challenge. */
interface CreateTerms {
  /** Stakes are in the platform's coin only. */
  projectOnly: boolean
  /** Staff have taken the coin out of games. */
  dollarsOnly?: boolean
  /** Those that are offered now, once known. */
  games?: readonly ChallengeGame[]
  solo: Zep9SoloConfig | null | undefined
}

/** A match against the AI agent may cost a fixed fee in place of a stake. */
export function fixedFee({ opponent }: CreateForm, { solo }: CreateTerms): number | undefined {
  return opponent === 'zep9' && solo?.mode === 'friendly_fixed_fee' ? Math.max(0, solo.fixedFee) : undefined
}

/** Corrects choices that exclude each other or that the platform doesn't allow; the same object where there are none. */
export function settled(form: CreateForm, terms: CreateTerms): CreateForm {
  if (form.game !== null && terms.games?.every(({ type }) => type !== form.game)) return settled({ ...form, game: null }, terms)
  // 10 dollars must not become 10 coins: the sum is cleared with its currency.
  if (terms.projectOnly && form.currency === 'usd') return settled({ ...form, currency: 'project', stake: '' }, terms)
  if (terms.dollarsOnly && !terms.projectOnly && form.currency === 'project')
    return settled({ ...form, currency: 'usd', stake: '' }, terms)
  if (form.opponent === 'zep9' && !isPlayedByZep9(form.game)) return settled({ ...form, opponent: 'random' }, terms)
  if (form.visibility === 'private' && !canBePrivate(form)) return { ...form, visibility: 'public' }
  if (form.opponent !== 'zep9') return form
  const stake = fixedFee(form, terms)?.toFixed(2) ?? form.stake
  return form.players === 2 && form.stake === stake ? form : { ...form, players: 2, stake }
}

const LANGUAGE_CODE = /^[a-z]{2,3}(?:-[a-z0-9]{2,8})?$/i
const duelPointsOf = ({ duelPoints }: CreateForm) => Number(duelPoints) || 10

/** What nobody has chosen or typed yet. */
export function missingIn({ game, stake }: CreateForm): 'game' | 'stake' | null {
  if (game === null) return 'game'
  return numberIn(stake) === undefined ? 'stake' : null
}

/** What keeps the form from being sent, in words for the player. */
export function troubleWith(
  form: CreateForm,
  games: readonly ChallengeGame[],
  terms: CreateTerms,
  { t, localized }: Pick<I18n, 't' | 'localized'>,
): string | null {
  const stake = numberIn(form.stake)
  if (form.game === null || stake === undefined || stake < 0) return t('challenges.fillAll')
  if (form.opponent === 'friend' && form.friendAccountId === '') return t('challenges.enterFriendId')
  if (form.game === 'languageduel') {
    const codes = [form.nativeLanguage, form.targetLanguage]
    if (!codes.every((code) => LANGUAGE_CODE.test(code.trim()))) return t('challenges.languageDuel.invalidLanguageCode')
    const points = duelPointsOf(form)
    if (!Number.isInteger(points) || points < 3 || points > 30) return t('challenges.languageDuel.pointsToWinRange')
  }
  return fixedFee(form, terms) === undefined ? stakeTrouble(form, games, { localized }) : null
}

/** Why the game takes no such stake. */
export function stakeTrouble(form: CreateForm, games: readonly ChallengeGame[], { localized }: Pick<I18n, 'localized'>): string | null {
  const stake = numberIn(form.stake) ?? 0
  const { minBet, maxBet } = games.find(({ type }) => type === form.game) ?? {}
  if (minBet === undefined || maxBet === undefined || (stake >= minBet && stake <= maxBet)) return null
  const [least, most] = [minBet, maxBet].map((limit) => (form.currency === 'project' ? `${limit} QDC` : `$${limit}`))
  return localized(`Challenge amount must be between ${least} and ${most}`, `مبلغ التحدي يجب أن يكون بين ${least} و ${most}`)
}

/** For a form in which `troubleWith` finds nothing. */
export function toRequest(form: CreateForm): ChallengeCreateRequest {
  const { game, opponent } = form
  return {
    gameType: game ?? '',
    betAmount: numberIn(form.stake) ?? 0,
    opponentType: opponent,
    visibility: form.visibility,
    requiredPlayers: seatsOf(form),
    currencyType: form.currency,
    ...(opponent === 'friend' && { friendAccountId: form.friendAccountId }),
    ...(game === 'chess' && { chessSystem: form.chessSystem }),
    ...(game === 'domino' && { dominoTargetScore: form.dominoTarget }),
    ...(game === 'languageduel' && {
      nativeLanguageCode: form.nativeLanguage.trim().toLowerCase(),
      targetLanguageCode: form.targetLanguage.trim().toLowerCase(),
      languageDuelMode: form.duelMode,
      languageDuelPointsToWin: duelPointsOf(form),
    }),
  }
}
