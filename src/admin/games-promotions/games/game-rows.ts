import { queryOptions } from '@tanstack/react-query'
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
import { isRecord, readList, readNumber, readText, textOf } from '@/core/records/read-values'

interface Named {
  text: string
  textAr: string
}

export const gameStatuses = {
  active: { text: 'Active', textAr: 'نشطة', dot: 'bg-success' },
  listed: { text: 'Listed', textAr: 'مدرجة', dot: 'bg-warning' },
  inactive: { text: 'Inactive', textAr: 'خاملة', dot: 'bg-destructive' },
  maintenance: { text: 'Maintenance', textAr: 'صيانة', dot: 'bg-info' },
} as const satisfies Record<string, Named & { dot: string }>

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
export const gameIcon = (name: string): LucideIcon => (Object.hasOwn(icons, name) ? icons[name]! : Gamepad2)

export const isIconUrl = (text: string): boolean => /^\s*(\/|https?:\/\/)/i.test(text)

/** What the form edits, of either kind; sums are decimal text. */
export interface GameFields {
  key: string
  nameEn: string
  nameAr: string
  descriptionEn: string
  descriptionAr: string
  category: string
  status: string
  minStake: string
  maxStake: string
  priceJebo: string
  houseFee: string
  defaultTimeLimit: string
  minPlayers: string
  maxPlayers: string
  freePlayLimit: string
  freePlayPeriod: string
  displayLocations: string[]
  isActive: boolean
  isFeatured: boolean
}

/** One game of the table, whichever of the two lists holds it. */
export interface UnifiedGameRow {
  id: string
  kind: 'multiplayer' | 'single'
  fields: GameFields
  /** Empty for none. */
  iconUrl: string
  iconName: string
  /** A stored style name, or the category's tint. */
  tint: string
}

/** A price of 0 stands for an empty one. */
const sumOf = (value: unknown, otherwise = ''): string => textOf(value) || readNumber(value)?.toString() || otherwise
const wholeOf = (value: unknown, otherwise: number): string => String(readNumber(value) ?? otherwise)

export function rowFromMultiplayerGame(game: unknown): UnifiedGameRow | undefined {
  if (!isRecord(game) || !readText(game.id)) return undefined
  const iconName = textOf(game.iconName)
  const pictures = [textOf(game.iconUrl), textOf(game.imageUrl), isIconUrl(iconName) ? iconName : '']
  return {
    id: textOf(game.id),
    kind: 'multiplayer',
    iconUrl: pictures.find((picture) => picture !== '') ?? '',
    iconName: iconName === '' || isIconUrl(iconName) ? 'Gamepad2' : iconName,
    tint: textOf(game.colorClass) || 'primary',
    fields: {
      key: textOf(game.key),
      nameEn: textOf(game.nameEn),
      nameAr: textOf(game.nameAr),
      descriptionEn: textOf(game.descriptionEn),
      descriptionAr: textOf(game.descriptionAr),
      category: textOf(game.category) || 'multiplayer',
      status: textOf(game.status) || 'active',
      minStake: sumOf(game.minStake, '1'),
      maxStake: sumOf(game.maxStake, '1000'),
      priceJebo: sumOf(game.priceJebo, '0'),
      houseFee: sumOf(game.houseFee, '0.05'),
      defaultTimeLimit: wholeOf(game.defaultTimeLimit, 300),
      minPlayers: wholeOf(game.minPlayers, 2),
      maxPlayers: wholeOf(game.maxPlayers, 2),
      freePlayLimit: wholeOf(game.freePlayLimit, 0),
      freePlayPeriod: textOf(game.freePlayPeriod) || 'daily',
      displayLocations: readList(game.displayLocations, readText),
      isActive: game.isActive !== false,
      isFeatured: game.isFeatured === true,
    },
  }
}

export function rowFromSingleGame(game: unknown): UnifiedGameRow | undefined {
  if (!isRecord(game) || !readText(game.id)) return undefined
  const name = textOf(game.name)
  const category = textOf(game.category)
  const look = Object.hasOwn(gameCategories, category) ? gameCategories[category] : undefined
  return {
    id: textOf(game.id),
    kind: 'single',
    iconUrl: textOf(game.imageUrl) || textOf(game.thumbnailUrl),
    iconName: look?.icon ?? 'Gem',
    tint: look?.tint ?? 'gray',
    fields: {
      key: name.toLowerCase().replace(/\s+/g, '_'),
      nameEn: name,
      nameAr: name,
      descriptionEn: textOf(game.description),
      descriptionAr: '',
      category,
      status: textOf(game.status),
      minStake: sumOf(game.minBet),
      maxStake: sumOf(game.maxBet),
      priceJebo: sumOf(game.playPrice, '0'),
      houseFee: ((readNumber(game.houseEdge) ?? 0) / 100).toFixed(4),
      defaultTimeLimit: '',
      minPlayers: wholeOf(game.minPlayers, 1),
      maxPlayers: wholeOf(game.maxPlayers, 1),
      freePlayLimit: game.isFreeToPlay === true ? '1' : '0',
      freePlayPeriod: '',
      displayLocations: readList(game.sections, readText),
      isActive: game.status === 'active',
      isFeatured: game.isFeatured === true,
    },
  }
}

export const gamePaths = { multiplayer: '/api/admin/multiplayer-games', single: '/api/admin/games' } as const
export const gameKeys = [[gamePaths.multiplayer], [gamePaths.single]]

export const adminMultiplayerQuery = queryOptions({
  queryKey: [gamePaths.multiplayer],
  select: (answer: unknown) => readList(answer, rowFromMultiplayerGame),
})
export const adminSingleQuery = queryOptions({
  queryKey: [gamePaths.single],
  select: (answer: unknown) => readList(answer, rowFromSingleGame),
})

export const newGame: GameFields = {
  key: '',
  nameEn: '',
  nameAr: '',
  descriptionEn: '',
  descriptionAr: '',
  category: 'multiplayer',
  status: 'active',
  minStake: '1',
  maxStake: '1000',
  priceJebo: '0',
  houseFee: '0.05',
  defaultTimeLimit: '300',
  minPlayers: '2',
  maxPlayers: '2',
  freePlayLimit: '0',
  freePlayPeriod: 'daily',
  displayLocations: ['games'],
  isActive: true,
  isFeatured: false,
}

const whole = (text: string): number => Number.parseInt(text, 10)

export function gameBody(kind: UnifiedGameRow['kind'], fields: GameFields): Record<string, unknown> {
  const players = { minPlayers: whole(fields.minPlayers), maxPlayers: whole(fields.maxPlayers) }
  if (kind === 'multiplayer') {
    return {
      ...fields,
      ...players,
      defaultTimeLimit: fields.defaultTimeLimit === '' ? 300 : whole(fields.defaultTimeLimit),
      freePlayLimit: whole(fields.freePlayLimit),
    }
  }
  const { nameEn, descriptionEn, category, status, minStake, maxStake, isFeatured, freePlayLimit, priceJebo } = fields
  return {
    name: nameEn,
    description: descriptionEn,
    category,
    status,
    sections: fields.displayLocations,
    minBet: minStake,
    maxBet: maxStake,
    ...players,
    isFeatured,
    isFreeToPlay: whole(freePlayLimit) > 0,
    playPrice: priceJebo,
  }
}

const required = {
  category: 'Category is required',
  nameEn: 'English name is required',
  minStake: 'Minimum entry is required',
  maxStake: 'Maximum entry is required',
  priceJebo: 'JEBO price is required',
  freePlayLimit: 'Free play limit is required',
  minPlayers: 'Minimum players is required',
  maxPlayers: 'Maximum players is required',
}
const requiredOfMultiplayer = {
  key: 'Game key is required',
  nameAr: 'Arabic name is required',
  houseFee: 'House fee is required',
}

/** What a single game doesn't store can't stand in the way of its save. */
export function gameErrors(kind: UnifiedGameRow['kind'], fields: GameFields): Partial<Record<keyof GameFields, string>> {
  const rules = { ...required, ...(kind === 'multiplayer' && requiredOfMultiplayer) }
  const empty = Object.entries(rules).filter(([name]) => fields[name as keyof GameFields] === '')
  const isKeyStrange = kind === 'multiplayer' && fields.key !== '' && !/^[a-z0-9_]+$/.test(fields.key)
  return {
    ...Object.fromEntries(empty),
    ...(isKeyStrange && { key: 'Only lowercase letters, numbers, and underscores' }),
    ...(fields.displayLocations.length === 0 && { displayLocations: 'At least one display location is required' }),
  }
}
