/*
 * Holds the fixed tables that give a game's statuses, periods, categories and places their English
 * and Arabic labels, icons and colours. The table keys are the values kept in a game's fields, and
 * the types and key lists are derived from them, so selects and chips built on these follow the
 * tables. Small helpers check plain strings before they are used as keys or picture addresses.
 */
import {
  CircleDot,
  Crown,
  Dices,
  Gamepad2,
  Gem,
  House,
  Shuffle,
  Star,
  Swords,
  Target,
  TrendingUp,
  Trophy,
  type LucideIcon,
} from 'lucide-react'

interface Named {
  text: string
  textAr: string
}

/**
 * The entry order is also the order of the options in the form's status select.
 */
export const gameStatuses = {
  active: { text: 'Active', textAr: 'نشطة', dot: 'bg-success', tint: 'border-success/50 bg-success/12' },
  listed: { text: 'Listed', textAr: 'مدرجة', dot: 'bg-warning', tint: 'border-warning/50 bg-warning/12' },
  inactive: { text: 'Inactive', textAr: 'خاملة', dot: 'bg-destructive', tint: 'border-destructive/50 bg-destructive/12' },
  maintenance: { text: 'Maintenance', textAr: 'صيانة', dot: 'bg-info', tint: 'border-info/50 bg-info/12' },
} as const satisfies Record<string, Named & { dot: string; tint: string }>

export type GameStatus = keyof typeof gameStatuses
/**
 * Object.keys is typed as string[], so the cast restores the narrow type; it holds because the
 * table is a constant.
 */
export const statusKeys = Object.keys(gameStatuses) as GameStatus[]
/**
 * Uses hasOwn because the in operator would also accept inherited names such as 'toString'.
 */
export const isGameStatus = (status: string): status is GameStatus => Object.hasOwn(gameStatuses, status)

export const freePlayPeriods = {
  daily: { text: 'Daily', textAr: 'يومياً' },
  weekly: { text: 'Weekly', textAr: 'أسبوعياً' },
  monthly: { text: 'Monthly', textAr: 'شهرياً' },
} as const satisfies Record<string, Named>

/**
 * Typed with open string keys, unlike its neighbours, so a category from the server can be looked
 * up directly. Icons are given by name and must be listed in icons below, or gameIcon falls back
 * to Gamepad2.
 */
export const gameCategories: Readonly<Record<string, Named & { icon: string; tint: string }>> = {
  crash: { text: 'Crash', textAr: 'انهيار', icon: 'TrendingUp', tint: 'red' },
  dice: { text: 'Dice', textAr: 'نرد', icon: 'Dices', tint: 'blue' },
  wheel: { text: 'Wheel', textAr: 'عجلة', icon: 'CircleDot', tint: 'green' },
  slots: { text: 'Slots', textAr: 'سلوتس', icon: 'Star', tint: 'purple' },
  jackpot: { text: 'Jackpot', textAr: 'جائزة كبرى', icon: 'Trophy', tint: 'yellow' },
  multiplayer: { text: 'Multiplayer', textAr: 'متعددة اللاعبين', icon: 'Gamepad2', tint: 'primary' },
  board: { text: 'Board', textAr: 'لوحة', icon: 'Target', tint: 'cyan' },
  cards: { text: 'Cards', textAr: 'ورق', icon: 'Crown', tint: 'pink' },
  single: { text: 'Single Player', textAr: 'لاعب واحد', icon: 'Gem', tint: 'gray' },
}

export const displayLocations = {
  home: { text: 'Home Page', textAr: 'الصفحة الرئيسية', icon: House },
  games: { text: 'Games Section', textAr: 'قسم الألعاب', icon: Gamepad2 },
  challenges: { text: 'Challenges', textAr: 'التحديات', icon: Swords },
  featured: { text: 'Featured', textAr: 'المميزة', icon: Star },
} as const satisfies Record<string, Named & { icon: LucideIcon }>

export type DisplayLocation = keyof typeof displayLocations
export const locationKeys = Object.keys(displayLocations) as DisplayLocation[]

const icons: Readonly<Record<string, LucideIcon>> = {
  Crown,
  Shuffle,
  Target,
  Gem,
  Gamepad2,
  TrendingUp,
  Dices,
  CircleDot,
  Star,
  Trophy,
}
/**
 * An unlisted name gives Gamepad2. The own-key check keeps a name like 'constructor' from
 * returning something that is no icon.
 */
export const gameIcon = (name: string): LucideIcon => (Object.hasOwn(icons, name) ? icons[name]! : Gamepad2)

/**
 * Accepts a leading slash or an http or https scheme in any letter case, after optional spaces:
 * '/a.png' is true, 'Crown' is false.
 */
export const isIconUrl = (text: string): boolean => /^\s*(\/|https?:\/\/)/i.test(text)
