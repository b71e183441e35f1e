import { queryOptions } from '@tanstack/react-query'
import { readJson } from '@/core/api/read-json'
import { sendApiRequest } from '@/core/api/send-api-request'
import { safeExternalUrl } from '@/core/links/external-links'
import { isRecord, readList, readNumber, readText } from '@/core/records/read-values'

/** A hosted game, as players see it. */
export interface ExternalGame {
  id: string
  slug: string
  nameEn: string
  nameAr: string
  descriptionEn: string
  descriptionAr: string
  iconUrl: string | null
  /** "#" and six hexadecimal digits. */
  accentColor: string
  isFreeToPlay: boolean
  /** "2" or "1-4". */
  players: string
  playCount: number
  /** Null where nobody has rated it. */
  rating: string | null
}

const DEFAULT_ACCENT = '#6366f1'

export function readExternalGame(value: unknown): ExternalGame | undefined {
  if (!isRecord(value)) return undefined
  const textOf = (name: string) => readText(value[name]) ?? ''
  const [id, slug, nameEn] = [textOf('id'), textOf('slug'), textOf('nameEn')]
  if (id === '' || slug === '') return undefined
  const [least, most] = [readNumber(value.minPlayers) ?? 1, readNumber(value.maxPlayers) ?? 1]
  const rating = readNumber(value.rating) ?? 0
  const accent = textOf('accentColor')
  return {
    id,
    slug,
    nameEn,
    nameAr: textOf('nameAr'),
    descriptionEn: textOf('descriptionEn'),
    descriptionAr: textOf('descriptionAr'),
    iconUrl: safeExternalUrl(value.iconUrl),
    accentColor: /^#[0-9a-f]{6}$/i.test(accent) ? accent : DEFAULT_ACCENT,
    isFreeToPlay: value.isFreeToPlay === true,
    players: least === most ? `${least}` : `${least}-${most}`,
    playCount: readNumber(value.playCount) ?? 0,
    rating: rating > 0 ? rating.toFixed(1) : null,
  }
}

const readGames = (answer: unknown) => readList(answer, readExternalGame)

export const externalGamesQuery = queryOptions<unknown, Error, ExternalGame[]>({
  queryKey: ['/api/external-games'],
  queryFn: async () => readJson(await sendApiRequest('GET', '/api/external-games')),
  staleTime: 30_000,
  select: readGames,
})
