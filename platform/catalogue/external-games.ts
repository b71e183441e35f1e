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
}

export const externalGamesOf = worldPart((): ExternalGame[] => [
  {
    id: 'eg-1',
    slug: 'block-drop',
    nameEn: 'Block Drop',
    nameAr: 'المكعبات المتساقطة',
    descriptionEn: 'Fill the rows before they reach the top',
    descriptionAr: 'املأ الصفوف قبل أن تصل إلى الأعلى',
    iconUrl: '',
    accentColor: '#f97316',
    isFreeToPlay: true,
    minPlayers: 1,
    maxPlayers: 1,
    playCount: 2841,
    rating: '4.50',
  },
  {
    id: 'eg-2',
    slug: 'desert-racer',
    nameEn: 'Desert Racer',
    nameAr: 'سباق الصحراء',
    descriptionEn: 'Race over the dunes, alone or with friends',
    descriptionAr: 'تسابق فوق الكثبان وحدك أو مع أصدقائك',
    iconUrl: '',
    accentColor: '',
    isFreeToPlay: false,
    minPlayers: 1,
    maxPlayers: 4,
    playCount: 967,
    rating: null,
  },
])
