import { Crown, Dice5, Dices, Gamepad2, Gem, Heart, type LucideIcon, Spade, Target } from 'lucide-react'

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
}

/** A game as the server lists it; amounts come as numbers or decimal texts. */
export interface MultiplayerGame {
  key: string
  nameEn: string
  nameAr: string
  minStake: number | string
  maxStake: number | string
  houseFee: number | string
}

export type GameTypeCatalog = Record<string, GameTypeEntry>

// Whole class names, so that the style sheet holds them.
const amber = {
  color: 'bg-amber-500/20 text-amber-500 border-amber-500/30',
  gradient: 'from-amber-500/20 to-amber-600/10',
}
const blue = { color: 'bg-blue-500/20 text-blue-500 border-blue-500/30', gradient: 'from-blue-500/20 to-blue-600/10' }
const emerald = {
  color: 'bg-emerald-500/20 text-emerald-500 border-emerald-500/30',
  gradient: 'from-emerald-500/20 to-emerald-600/10',
}
const purple = {
  color: 'bg-purple-500/20 text-purple-500 border-purple-500/30',
  gradient: 'from-purple-500/20 to-purple-600/10',
}
const rose = { color: 'bg-rose-500/20 text-rose-500 border-rose-500/30', gradient: 'from-rose-500/20 to-rose-600/10' }
const cyan = { color: 'bg-cyan-500/20 text-cyan-500 border-cyan-500/30', gradient: 'from-cyan-500/20 to-cyan-600/10' }
const indigo = {
  color: 'bg-indigo-500/20 text-indigo-500 border-indigo-500/30',
  gradient: 'from-indigo-500/20 to-indigo-600/10',
}
const grey = { color: 'bg-gray-500/20 text-gray-500 border-gray-500/30', gradient: 'from-gray-500/20 to-gray-600/10' }

export const GAME_TYPE_CATALOG: Readonly<GameTypeCatalog> = {
  chess: { name: 'Chess', nameAr: 'شطرنج', icon: Crown, ...amber },
  domino: { name: 'Domino', nameAr: 'دومينو', icon: Target, ...blue },
  backgammon: { name: 'Backgammon', nameAr: 'طاولة', icon: Dices, ...emerald },
  tarneeb: { name: 'Tarneeb', nameAr: 'طرنيب', icon: Gem, ...purple },
  baloot: { name: 'Baloot', nameAr: 'بلوت', icon: Gem, ...rose },
  languageduel: { name: 'LanguageDuel', nameAr: 'تحدي اللغات', icon: Target, ...cyan },
  snake: { name: 'Snake Arena', nameAr: 'أرينا الثعبان', icon: Gamepad2, ...indigo },
}

export const GAME_TYPE_STYLES: Readonly<Record<string, GameTypeStyle>> = Object.fromEntries(
  Object.entries(GAME_TYPE_CATALOG).map(([key, { icon, color, gradient }]) => [key, { icon, color, gradient }]),
)

export const DEFAULT_GAME_TYPE_STYLE: GameTypeStyle = { icon: Gamepad2, ...grey }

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
