/*
 * Brings two lists with different field names, multiplayer and single games, into one row type
 * that the filters, form and picture can share. Each query caches the raw answer under its path
 * and converts entries on reading with the row maker for its list. The makers rename fields, fill
 * gaps and derive what a list does not have. The kind stays on the row so that an edit can find
 * its way back to the right address.
 */
import { queryOptions } from '@tanstack/react-query'
import { gameCategories, isIconUrl } from '@/admin/games-promotions/games/game-looks'
import { keyToAddress } from '@/core/api/api-path'
import { isRecord, numberOf, readList, readText, textOf } from '@/core/records/read-values'

/**
 * Serves both as the starting values of the form and as the fallbacks for blank fields in
 * rowFromMultiplayerGame, so a change here also alters how incomplete stored games are shown.
 */
export const newGame = {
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

/** What the form edits, of either kind; sums are decimal text. */
export type GameFields = typeof newGame

/** One game of the table, whichever of the two lists holds it. */
export interface UnifiedGameRow {
  id: string
  /**
   * Selects the path in gamePath and decides which inputs the form locks.
   */
  kind: 'multiplayer' | 'single'
  fields: GameFields
  /** Empty for none. */
  iconUrl: string
  iconName: string
  /** A stored style name, or the category's tint. */
  tint: string
}

function rowFromMultiplayerGame(game: unknown): UnifiedGameRow | undefined {
  if (!isRecord(game) || !readText(game.id)) return undefined
  const iconName = textOf(game.iconName)
  // Listed by preference, and the first that is not blank wins. With no iconUrl, an imageUrl of
  // '/a.png' is used even when iconName holds an address as well.
  const pictures = [textOf(game.iconUrl), textOf(game.imageUrl), isIconUrl(iconName) ? iconName : '']
  // Blank text falls back to newGame, while the text '0' is truthy and stays. The flags differ on
  // purpose-built defaults: isActive is true unless the server says false, isFeatured only when it
  // says true.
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
      category: textOf(game.category) || newGame.category,
      status: textOf(game.status) || newGame.status,
      minStake: textOf(game.minStake) || newGame.minStake,
      maxStake: textOf(game.maxStake) || newGame.maxStake,
      priceJebo: textOf(game.priceJebo) || newGame.priceJebo,
      houseFee: textOf(game.houseFee) || newGame.houseFee,
      defaultTimeLimit: textOf(game.defaultTimeLimit) || newGame.defaultTimeLimit,
      minPlayers: textOf(game.minPlayers) || newGame.minPlayers,
      maxPlayers: textOf(game.maxPlayers) || newGame.maxPlayers,
      freePlayLimit: textOf(game.freePlayLimit) || newGame.freePlayLimit,
      freePlayPeriod: textOf(game.freePlayPeriod) || newGame.freePlayPeriod,
      displayLocations: readList(game.displayLocations, readText),
      isActive: game.isActive !== false,
      isFeatured: game.isFeatured === true,
    },
  }
}

function rowFromSingleGame(game: unknown): UnifiedGameRow | undefined {
  if (!isRecord(game) || !readText(game.id)) return undefined
  // The single list has one name, which fills both language fields and is the source of the key.
  const name = textOf(game.name)
  const category = textOf(game.category)
  // An unlisted category gives no look, so the row gets the Gem icon and the gray tint, yet keeps
  // its category text.
  const look = Object.hasOwn(gameCategories, category) ? gameCategories[category] : undefined
  // The key is made from the name: 'Lucky Wheel' becomes 'lucky_wheel'. The house edge is a
  // percentage and becomes a fraction with four decimals, so 5 turns into '0.0500'. Being free to
  // play is expressed as a limit of '1', and isActive simply follows the status.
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
      minStake: textOf(game.minBet),
      maxStake: textOf(game.maxBet),
      priceJebo: textOf(game.playPrice) || '0',
      houseFee: (numberOf(game.houseEdge) / 100).toFixed(4),
      defaultTimeLimit: '',
      minPlayers: textOf(game.minPlayers) || '1',
      maxPlayers: textOf(game.maxPlayers) || '1',
      freePlayLimit: game.isFreeToPlay === true ? '1' : '0',
      freePlayPeriod: '',
      displayLocations: readList(game.sections, readText),
      isActive: game.status === 'active',
      isFeatured: game.isFeatured === true,
    },
  }
}

/**
 * These paths are also the query keys, so an address changed here moves the cache entry with it.
 */
export const gamePaths = { multiplayer: '/api/admin/multiplayer-games', single: '/api/admin/games' } as const
export const gamePath = ({ kind, id }: UnifiedGameRow): string => keyToAddress([gamePaths[kind], id])
/**
 * One key array per list, so a save from the form names both lists for refreshing, whichever holds
 * the game.
 */
export const gameKeys = [[gamePaths.multiplayer], [gamePaths.single]]

export const adminMultiplayerQuery = queryOptions({
  queryKey: [gamePaths.multiplayer],
  select: (answer: unknown) => readList(answer, rowFromMultiplayerGame),
})
export const adminSingleQuery = queryOptions({
  queryKey: [gamePaths.single],
  select: (answer: unknown) => readList(answer, rowFromSingleGame),
})
