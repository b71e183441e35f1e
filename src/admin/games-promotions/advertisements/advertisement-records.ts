import { queryOptions } from '@tanstack/react-query'
import { Code, Image, Link, type LucideIcon, Video } from 'lucide-react'
import { type AdvertisementForm, readAdvertisement } from '@/admin/advertisements/advertisement'
import { askApi } from '@/core/api/send-api-request'
import { readList } from '@/core/records/read-values'

export const ADVERTISEMENTS = '/api/admin/advertisements'

export const advertisementTypes: Readonly<Record<string, { label: string; icon: LucideIcon }>> = {
  image: { label: 'Image', icon: Image },
  video: { label: 'Video', icon: Video },
  link: { label: 'Link', icon: Link },
  embed: { label: 'Embed Code', icon: Code },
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
