/*
 * Holds the hosted games of a world with everything staff keep about them, and derives from it
 * what players get to see. A list for players goes through openGames, which picks and orders the
 * active ones, and then through playersView, which cuts each down to its public fields.
 */
import { worldPart } from '../world-part'

/** A hosted game, as staff keep it. */
export interface ExternalGame {
  id: string
  slug: string
  nameEn: string
  nameAr: string
  descriptionEn: string
  descriptionAr: string
  iconUrl: string
  accentColor: string
  isFreeToPlay: boolean
  minPlayers: number
  maxPlayers: number
  playCount: number
  rating: string | null
  category: string
  /** How its files get here. */
  integrationType: string
  externalUrl: string
  htmlContent: string
  gitRepoUrl: string
  gitBranch: string
  apiEndpoint: string
  /**
   * For staff only; playersView leaves it out.
   */
  apiSecret: string
  /** Of the package: where the game begins. */
  entryFile: string
  thumbnailUrl: string
  orientation: string
  /**
   * Amounts are kept as text with two decimals, as in '0.00'.
   */
  minBet: string
  maxBet: string
  /** Whether it may move the player's money. */
  hasInGameCurrency: boolean
  enableOffline: boolean
  /** Of its frame. */
  sandboxPermissions: string
  /**
   * Lower numbers come first in the players' list.
   */
  sortOrder: number
  developerName: string
  developerUrl: string
  version: string
  /**
   * Only an active game gets through openGames.
   */
  status: 'active' | 'inactive'
  /** The unpacked package, by path. */
  files: ReadonlyMap<string, Uint8Array>
  /** The platform's own game, which its second host has anyway. */
  isWorkshop?: boolean
}

/**
 * Spread first into each entry below, so that the entry's own values win. The empty map of files
 * is one object shared by all of them: give a game a new map instead of adding to this one.
 */
const seeded = {
  category: 'educational',
  integrationType: 'external_url',
  externalUrl: '',
  htmlContent: '',
  gitRepoUrl: '',
  gitBranch: 'main',
  apiEndpoint: '',
  apiSecret: '',
  entryFile: 'index.html',
  thumbnailUrl: '',
  orientation: 'both',
  minBet: '0.00',
  maxBet: '10000.00',
  hasInGameCurrency: true,
  enableOffline: false,
  sortOrder: 0,
  developerName: 'JEBO',
  developerUrl: '',
  version: '1.0.0',
  status: 'active' as const,
  files: new Map<string, Uint8Array>(),
}

/** What players may know of a game: neither its secret nor its code. */
export function playersView(game: ExternalGame) {
  // Fields are picked by name rather than removed, so a field newly added to ExternalGame stays
  // hidden from players until it is listed here as well.
  const { id, slug, nameEn, nameAr, descriptionEn, descriptionAr, iconUrl, accentColor, isFreeToPlay } = game
  const { minPlayers, maxPlayers, playCount, rating, sandboxPermissions } = game
  return {
    id,
    slug,
    nameEn,
    nameAr,
    descriptionEn,
    descriptionAr,
    iconUrl,
    accentColor,
    isFreeToPlay,
    minPlayers,
    maxPlayers,
    playCount,
    rating,
    sandboxPermissions,
  }
}

/**
 * The sort is stable, so games with equal sortOrder keep their stored order. Both seeded games
 * have 0, which leaves 'eg-1' ahead of 'eg-2'.
 */
export const openGames = (games: readonly ExternalGame[]): ExternalGame[] =>
  games.filter(({ status }) => status === 'active').toSorted((one, other) => one.sortOrder - other.sortOrder)

export const externalGamesOf = worldPart((): ExternalGame[] => [
  {
    ...seeded,
    id: 'eg-1',
    slug: 'kit-workshop',
    nameEn: 'Kit Workshop',
    nameAr: 'ورشة الألعاب',
    descriptionEn: 'Every call that a hosted game can make, with its answer',
    descriptionAr: 'كل ما يمكن للعبة مستضافة أن تطلبه، مع الإجابة',
    iconUrl: '',
    accentColor: '#f97316',
    isFreeToPlay: true,
    minPlayers: 1,
    maxPlayers: 1,
    playCount: 2841,
    rating: '4.50',
    externalUrl: '/hosted-games/workshop/',
    sandboxPermissions: 'allow-scripts allow-same-origin',
  },
  {
    ...seeded,
    isWorkshop: true,
    id: 'eg-2',
    slug: 'kit-workshop-abroad',
    nameEn: 'Kit Workshop Abroad',
    nameAr: 'ورشة الألعاب الخارجية',
    descriptionEn: 'The same workshop, served by another host',
    descriptionAr: 'الورشة نفسها من خادم آخر',
    iconUrl: '',
    accentColor: '',
    isFreeToPlay: false,
    minPlayers: 1,
    maxPlayers: 1,
    playCount: 967,
    rating: null,
    externalUrl: '',
    sandboxPermissions: 'allow-scripts allow-same-origin',
  },
])
