import { worldPart } from '../world-part'

/** A hosted game as players see it. */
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
  /** Where the game lies; empty for the platform's own second host. */
  externalUrl: string
  /** Of its frame. */
  sandboxPermissions: string
}

export const externalGamesOf = worldPart((): ExternalGame[] => [
  {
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
