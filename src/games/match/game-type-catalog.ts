import { Crown, Dice5, Dices, Gamepad2, Gem, Heart, type LucideIcon, Spade, Target } from 'lucide-react'
import { tints, type Tint } from '@/kit/tints'

export interface GameTypeStyle {
  icon: LucideIcon
  /** A tinted badge. */
  color: string
  /** A card's background. */
  gradient: string
}

export interface GameTypeEntry extends GameTypeStyle {
  name: string
  nameAr: string
  /** In US dollars; not a number where the server's text holds none. */
  minStake?: number
  maxStake?: number
  /** The house's share as a fraction. */
  houseFee?: number
  /** Staff have taken it out of the games that are offered. What was played stays. */
  isHidden?: boolean
}

/** A game as the server lists it; amounts come as numbers or decimal texts. */
export interface MultiplayerGame {
  key: string
  nameEn: string
  nameAr: string
  minStake: number | string
  maxStake: number | string
  houseFee: number | string
  /** Where the player app has it among its games, where the server tells. */
  displayLocations?: readonly string[]
}

export type GameTypeCatalog = Record<string, GameTypeEntry>

const coloured = (icon: LucideIcon, tint: Tint): GameTypeStyle => {
  const { soft, border, gradient } = tints[tint]
  return { icon, color: `${soft} ${border}`, gradient }
}

export const GAME_TYPE_CATALOG: Readonly<GameTypeCatalog> = {
  chess: { name: 'Chess', nameAr: 'شطرنج', ...coloured(Crown, 'amber') },
  domino: { name: 'Domino', nameAr: 'دومينو', ...coloured(Target, 'blue') },
  backgammon: { name: 'Backgammon', nameAr: 'طاولة', ...coloured(Dices, 'emerald') },
  tarneeb: { name: 'Tarneeb', nameAr: 'طرنيب', ...coloured(Gem, 'purple') },
  baloot: { name: 'Baloot', nameAr: 'بلوت', ...coloured(Gem, 'rose') },
  languageduel: { name: 'LanguageDuel', nameAr: 'تحدي اللغات', ...coloured(Target, 'cyan') },
  snake: { name: 'Snake Arena', nameAr: 'أرينا الثعبان', ...coloured(Gamepad2, 'indigo') },
}

export const GAME_TYPE_STYLES: Readonly<Record<string, GameTypeStyle>> = Object.fromEntries(
  Object.entries(GAME_TYPE_CATALOG).map(([key, { icon, color, gradient }]) => [key, { icon, color, gradient }]),
)

export const DEFAULT_GAME_TYPE_STYLE: GameTypeStyle = coloured(Gamepad2, 'gray')

export const GAME_TYPE_ICONS: Readonly<Record<string, LucideIcon>> = {
  chess: Crown,
  domino: Target,
  backgammon: Dice5,
  tarneeb: Spade,
  baloot: Heart,
  languageduel: Target,
  snake: Gamepad2,
}

const readAmount = (amount: number | string) => Number.parseFloat(String(amount))

function toEntry(game: MultiplayerGame): GameTypeEntry {
  return {
    name: game.nameEn,
    nameAr: game.nameAr,
    ...(GAME_TYPE_STYLES[game.key] ?? DEFAULT_GAME_TYPE_STYLE),
    minStake: readAmount(game.minStake),
    maxStake: readAmount(game.maxStake),
    houseFee: readAmount(game.houseFee),
    isHidden: game.displayLocations?.includes('games') === false,
  }
}

/** The server's games in its order, or the fixed ones while it lists none. */
export function buildGameTypeCatalog(games?: readonly MultiplayerGame[] | null): GameTypeCatalog {
  if (!games?.length) return { ...GAME_TYPE_CATALOG }
  return Object.fromEntries(games.map((game) => [game.key, toEntry(game)]))
}

export function buildGameTypeCatalogWithAll(games?: readonly MultiplayerGame[] | null): GameTypeCatalog {
  const all = { name: 'All Games', nameAr: 'جميع الألعاب', icon: Gamepad2, color: 'text-primary-text', gradient: '' }
  return { all, ...buildGameTypeCatalog(games) }
}
