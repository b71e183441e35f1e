import { isRecord, numberOf, type Read, readText, textOf } from '@/core/records/read-values'

/** Numbers as they are typed. */
export const newAdvertisement = {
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

export type AdvertisementForm = typeof newAdvertisement

/** Two endpoints give the same advertisements, each in its own spelling. */
export function readAdvertisement(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    form: {
      title: textOf(value.title),
      titleAr: textOf(value.titleAr ?? value.title_ar),
      type: textOf(value.type) || newAdvertisement.type,
      assetUrl: textOf(value.assetUrl ?? value.asset_url),
      targetUrl: textOf(value.targetUrl ?? value.target_url),
      embedCode: textOf(value.embedCode ?? value.embed_code),
      displayDuration: String(numberOf(value.displayDuration ?? value.display_duration) || newAdvertisement.displayDuration),
      sortOrder: String(numberOf(value.sortOrder ?? value.sort_order)),
      isActive: (value.isActive ?? value.is_active) === true,
    },
  }
}

export type Advertisement = Read<typeof readAdvertisement>
