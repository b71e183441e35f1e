import type { TrustBadge } from '@/admin/access-finance/badges/badge-records'

export const DEFAULT_COLOUR = '#10b981'
const DEFAULT_ICON = 'Award'

const isColour = (text: string) => /^#[0-9a-f]{6}$/i.test(text)

/** What a badge is drawn in while its colour is empty or half typed. */
export const drawnColour = (text: string): string => (isColour(text) ? text : DEFAULT_COLOUR)

/** Numbers as they are typed. */
export const newBadge = {
  name: '',
  nameAr: '',
  description: '',
  descriptionAr: '',
  iconUrl: '',
  iconName: DEFAULT_ICON,
  color: DEFAULT_COLOUR,
  category: 'achievement',
  level: '1',
  points: '0',
  sortOrder: '0',
  p2pMonthlyLimit: '',
  challengeMaxAmount: '',
  grantsP2pPrivileges: false,
  showOnProfile: true,
  isActive: true,
}

export type BadgeForm = typeof newBadge

export function badgeForm(record: TrustBadge): BadgeForm {
  const { id: _, ...badge } = record
  return {
    ...badge,
    iconName: badge.iconName || DEFAULT_ICON,
    color: badge.color || DEFAULT_COLOUR,
    level: String(badge.level || 1),
    points: String(badge.points),
    sortOrder: String(badge.sortOrder),
    p2pMonthlyLimit: String(badge.p2pMonthlyLimit ?? ''),
    challengeMaxAmount: String(badge.challengeMaxAmount ?? ''),
  }
}

const numberIn = (text: string) => (text.trim() === '' ? Number.NaN : Number(text))

function levelError(text: string): string | undefined {
  const level = numberIn(text)
  if (level > 100) return 'Level must be <= 100'
  if (level < 1) return 'Level must be at least 1'
  return Number.isInteger(level) ? undefined : 'Enter a whole number'
}

const limitError = (text: string) => (text === '' || numberIn(text) >= 0 ? undefined : 'Must be >= 0')

/** What stands in the way of a save, by field. */
export function badgeErrors(form: BadgeForm): Partial<Record<keyof BadgeForm, string>> {
  const errors = {
    name: form.name === '' ? 'Name is required' : undefined,
    color: form.color === '' || isColour(form.color) ? undefined : 'Must be a valid hex color',
    level: levelError(form.level),
    points: numberIn(form.points) >= 0 ? undefined : 'Points must be positive',
    sortOrder: Number.isInteger(numberIn(form.sortOrder)) ? undefined : 'Enter a whole number',
    p2pMonthlyLimit: limitError(form.p2pMonthlyLimit),
    challengeMaxAmount: limitError(form.challengeMaxAmount),
  }
  return Object.fromEntries(Object.entries(errors).filter(([, error]) => error !== undefined))
}

const limit = (text: string) => (text === '' ? null : Number(text).toFixed(2))

export function toBadgePayload(form: BadgeForm) {
  const optional = (text: string) => text.trim() || null
  return {
    ...form,
    nameAr: optional(form.nameAr),
    description: optional(form.description),
    descriptionAr: optional(form.descriptionAr),
    iconUrl: optional(form.iconUrl),
    iconName: form.iconName.trim() || DEFAULT_ICON,
    color: form.color.trim() || DEFAULT_COLOUR,
    level: Number(form.level),
    points: Number(form.points),
    sortOrder: Number(form.sortOrder),
    p2pMonthlyLimit: limit(form.p2pMonthlyLimit),
    challengeMaxAmount: limit(form.challengeMaxAmount),
  }
}
