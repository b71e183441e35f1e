import { queryOptions } from '@tanstack/react-query'
import { Code, Image, Link, type LucideIcon, Video } from 'lucide-react'
import { askApi } from '@/core/api/send-api-request'
import { isRecord, numberOf, readList, readText, textOf } from '@/core/records/read-values'

export const ADVERTISEMENTS = '/api/admin/advertisements'

export const advertisementTypes: Readonly<Record<string, { label: string; icon: LucideIcon }>> = {
  image: { label: 'Image', icon: Image },
  video: { label: 'Video', icon: Video },
  link: { label: 'Link', icon: Link },
  embed: { label: 'Embed Code', icon: Code },
}

/** The numbers as they are typed. */
export interface AdvertisementForm {
  title: string
  titleAr: string
  type: string
  assetUrl: string
  targetUrl: string
  embedCode: string
  displayDuration: string
  sortOrder: string
  isActive: boolean
}
export type Advertisement = AdvertisementForm & { id: string }

export const newAdvertisement: AdvertisementForm = {
  title: '',
  titleAr: '',
  type: 'image',
  assetUrl: '',
  targetUrl: '',
  embedCode: '',
  displayDuration: '5000',
  sortOrder: '0',
  isActive: true,
}

function readAdvertisement(value: unknown): Advertisement | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    title: textOf(value.title),
    titleAr: textOf(value.titleAr),
    type: textOf(value.type),
    assetUrl: textOf(value.assetUrl),
    targetUrl: textOf(value.targetUrl),
    embedCode: textOf(value.embedCode),
    displayDuration: String(numberOf(value.displayDuration)),
    sortOrder: String(numberOf(value.sortOrder)),
    isActive: value.isActive === true,
  }
}

export const advertisementsQuery = queryOptions({
  queryKey: [ADVERTISEMENTS],
  queryFn: ({ signal }) => askApi('GET', ADVERTISEMENTS, undefined, { asBearer: true, signal }),
  select: (answer: unknown) => readList(answer, readAdvertisement),
})
export const advertisementKeys = [[ADVERTISEMENTS], ['/api/advertisements']]

/** The first rule that is broken. */
export function advertisementError(form: AdvertisementForm): string | undefined {
  const { title, type, assetUrl, embedCode, displayDuration, sortOrder } = form
  if (title.trim() === '') return 'Title is required'
  if ((type === 'image' || type === 'video') && assetUrl.trim() === '') return 'Asset URL is required for image/video types'
  if (type === 'embed' && embedCode.trim() === '') return 'Embed code is required for embed type'
  if (!(Number(displayDuration) >= 1000)) return 'Display duration must be at least 1000ms'
  return sortOrder === '' ? 'Sort order must be a valid number' : undefined
}
