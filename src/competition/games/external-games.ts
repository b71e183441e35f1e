import { queryOptions } from '@tanstack/react-query'
import { askApi } from '@/core/api/send-api-request'
import { safeExternalUrl } from '@/core/links/external-links'
import { isRecord, numberOf, type Read, readList, readNumber, textOf } from '@/core/records/read-values'

/** A hosted game, as players see it. */
export type ExternalGame = Read<typeof readExternalGame>

const DEFAULT_ACCENT = '#6366f1'

export function readExternalGame(value: unknown) {
  if (!isRecord(value)) return undefined
  const [id, slug] = [textOf(value.id), textOf(value.slug)]
  if (id === '' || slug === '') return undefined
  const [least, most] = [readNumber(value.minPlayers) ?? 1, readNumber(value.maxPlayers) ?? 1]
  const rating = numberOf(value.rating)
  const accent = textOf(value.accentColor)
  return {
    id,
    slug,
    nameEn: textOf(value.nameEn),
    nameAr: textOf(value.nameAr),
    descriptionEn: textOf(value.descriptionEn),
    descriptionAr: textOf(value.descriptionAr),
    iconUrl: safeExternalUrl(value.iconUrl),
    /** "#" and six hexadecimal digits. */
    accentColor: /^#[0-9a-f]{6}$/i.test(accent) ? accent : DEFAULT_ACCENT,
    isFreeToPlay: value.isFreeToPlay === true,
    /** "2" or "1-4". */
    players: least === most ? `${least}` : `${least}-${most}`,
    playCount: numberOf(value.playCount),
    /** Null where nobody has rated it. */
    rating: rating > 0 ? rating.toFixed(1) : null,
  }
}

const readGames = (answer: unknown) => readList(answer, readExternalGame)

export const externalGamesQuery = queryOptions<unknown, Error, ExternalGame[]>({
  queryKey: ['/api/external-games'],
  queryFn: () => askApi('GET', '/api/external-games'),
  staleTime: 30_000,
  select: readGames,
})
