/*
 * Builds the two catalogues of a world, one of multiplayer games and one of single entries, and
 * decides from both whether a game takes stakes. Most games stand in both lists, made from the
 * same row. The lists are joined by a key: the multiplayer entry stores it, while for a single
 * entry it is the name in lower case. Staff changes to either entry therefore reach
 * takesChallenges on its next call.
 */
import type { World } from '../world'
import { worldPart } from '../world-part'

type GameStatus = 'active' | 'listed' | 'inactive' | 'maintenance'

/** A game that players play against each other for a stake. */
export interface MultiplayerGame {
  id: string
  /**
   * The same text as the gameType of a challenge.
   */
  key: string
  nameEn: string
  nameAr: string
  descriptionEn: string | null
  descriptionAr: string | null
  category: string
  status: GameStatus
  /** In US dollars. */
  minStake: string
  maxStake: string
  priceJebo: string
  /** A fraction. */
  houseFee: string
  defaultTimeLimit: number
  minPlayers: number
  maxPlayers: number
  freePlayLimit: number
  freePlayPeriod: 'daily' | 'weekly' | 'monthly'
  displayLocations: string[]
  /**
   * Works together with status: isPlayed needs this to be true and the status to be 'active'.
   */
  isActive: boolean
  isFeatured: boolean
  iconName: string
  colorClass: string
  gradientClass: string | null
  totalGamesPlayed: number
  totalVolume: string
  createdAt: string
  updatedAt: string
}

/** An entry of the other list of games, which also says where challenges can be made. */
export interface SingleGame {
  id: string
  name: string
  description: string
  category: string
  status: GameStatus
  /**
   * Must include 'challenges' for stakes to be taken on the game.
   */
  sections: string[]
  minBet: string
  maxBet: string
  playPrice: string | null
  isFreeToPlay: boolean
  /**
   * In percent, unlike houseFee: the seeded '5.00' here goes with '0.05' there, and with an rtp of
   * '95.00'.
   */
  houseEdge: string
  rtp: string
  volatility: 'low' | 'medium' | 'high'
  minPlayers: number
  maxPlayers: number
  isFeatured: boolean
  imageUrl: string
  thumbnailUrl: string
  playCount: number
  totalVolume: string
  createdAt: string
  updatedAt: string
}

/**
 * Each row feeds both lists, so its name in lower case must equal its key. That is why
 * 'LanguageDuel' is written as one word; with a space, its two entries would no longer find each
 * other.
 */
const rows = [
  { key: 'chess', name: 'Chess', nameAr: 'شطرنج', iconName: 'Crown', maxPlayers: 2, played: 18_420 },
  { key: 'backgammon', name: 'Backgammon', nameAr: 'طاولة', iconName: 'Dices', maxPlayers: 2, played: 9_310 },
  { key: 'domino', name: 'Domino', nameAr: 'دومينو', iconName: 'Target', maxPlayers: 4, played: 12_775 },
  { key: 'tarneeb', name: 'Tarneeb', nameAr: 'طرنيب', iconName: 'Gem', maxPlayers: 4, played: 7_240 },
  { key: 'baloot', name: 'Baloot', nameAr: 'بلوت', iconName: 'Star', maxPlayers: 4, played: 6_905 },
  { key: 'languageduel', name: 'LanguageDuel', nameAr: 'تحدي اللغات', iconName: 'Trophy', maxPlayers: 2, played: 1_180 },
]

type Row = (typeof rows)[number]

/** What challenges call the game. */
export const challengeKeyOf = ({ name }: Pick<SingleGame, 'name'>): string => name.toLowerCase()

export const isPlayed = ({ isActive, status }: MultiplayerGame): boolean => isActive && status === 'active'

/** Whether money may be put on a match of that game: neither of its two entries may be closed. */
export function takesChallenges(world: World, gameType: string): boolean {
  const { multiplayer, single } = catalogueOf(world)
  const match = multiplayer.find(({ key }) => key === gameType)
  const game = single.find((one) => challengeKeyOf(one) === gameType)
  // The two entries are treated differently when absent. A game without a multiplayer entry can
  // still take stakes, but one without a single entry can't: for 'ludo' the lookup in the single
  // list finds nothing, and the result is false.
  return (match === undefined || isPlayed(match)) && game?.status === 'active' && game.sections.includes('challenges')
}

export const catalogueOf = worldPart((world) => {
  // 200 days before the world's clock, counted in milliseconds of 86,400,000 to the day.
  const createdAt = new Date(world.clock.now() - 200 * 86_400_000).toISOString()
  // Spread first in both builders, so the entries for one player can override minPlayers later.
  const common = { status: 'active' as const, minPlayers: 2, createdAt, updatedAt: createdAt }
  // Only the displayed nameEn gets the space in 'Language Duel'; the key stays as it is. The
  // volume is 11 for each game played: 18,420 games of chess give '202620.00'.
  const multiplayerGame = ({ key, name, nameAr, iconName, maxPlayers, played }: Row): MultiplayerGame => ({
    ...common,
    id: `mg-${key}`,
    key,
    nameEn: key === 'languageduel' ? 'Language Duel' : name,
    nameAr,
    descriptionEn: null,
    descriptionAr: null,
    category: 'multiplayer',
    minStake: '1.00',
    maxStake: '1000.00',
    priceJebo: '0',
    houseFee: '0.05',
    defaultTimeLimit: 300,
    maxPlayers,
    freePlayLimit: 0,
    freePlayPeriod: 'daily',
    displayLocations: ['games', 'challenges'],
    isActive: true,
    isFeatured: key === 'chess',
    iconName,
    colorClass: '',
    gradientClass: null,
    totalGamesPlayed: played,
    totalVolume: (played * 11).toFixed(2),
  })
  // The key survives only in the id here. Challenges find the entry through its name, so renaming
  // it also changes the gameType it answers to.
  const singleGame = ({ key, name, maxPlayers, played }: Omit<Row, 'nameAr' | 'iconName'>): SingleGame => ({
    ...common,
    id: `sg-${key}`,
    name,
    description: '',
    category: 'multiplayer',
    sections: ['challenges'],
    minBet: '1.00',
    maxBet: '1000.00',
    playPrice: null,
    isFreeToPlay: false,
    houseEdge: '5.00',
    rtp: '95.00',
    volatility: 'low',
    maxPlayers,
    isFeatured: false,
    imageUrl: '',
    thumbnailUrl: '',
    playCount: played,
    totalVolume: (played * 11).toFixed(2),
  })
  // After the shared rows come games that stand in one list only. Their own fields follow the
  // spread and so replace the builder's defaults: 'ludo' is in maintenance, and neither 'pearls'
  // nor 'odd-even' has 'challenges' among its sections, so none of the three takes stakes.
  return {
    multiplayer: [
      ...rows.map(multiplayerGame),
      {
        ...multiplayerGame({ key: 'ludo', name: 'Ludo', nameAr: 'لودو', iconName: 'Shuffle', maxPlayers: 4, played: 310 }),
        category: 'board',
        status: 'maintenance' as const,
        houseFee: '0.025',
        freePlayLimit: 3,
        freePlayPeriod: 'weekly' as const,
        displayLocations: ['games'],
        colorClass: 'text-green-500',
      },
    ],
    single: [
      ...rows.map(singleGame),
      {
        ...singleGame({ key: 'pearls', name: 'صائد اللؤلؤ', maxPlayers: 1, played: 2_450 }),
        category: 'single',
        minPlayers: 1,
        sections: ['home', 'games'],
        isFreeToPlay: true,
      },
      {
        ...singleGame({ key: 'odd-even', name: 'Odd-or-Even', maxPlayers: 1, played: 96 }),
        category: 'table',
        status: 'inactive' as const,
        minPlayers: 1,
        sections: [],
        playPrice: '2.50',
      },
    ],
  }
})
