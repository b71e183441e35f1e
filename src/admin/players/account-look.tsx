/*
 * Gives accounts one look across the console: a badge for each known status, short English dates,
 * and an avatar.
 */
import type { AdminUserRecord } from '@/admin/players/account-records'
import type { StatusLooks } from '@/core/parts/status-badge'
import { shortDate } from '@/core/translation/format-date'
import { Avatar } from '@/kit/avatar'

export const accountStatuses: StatusLooks = {
  active: { text: 'Active', variant: 'default' },
  banned: { text: 'Banned', variant: 'destructive' },
  suspended: { text: 'Suspended', variant: 'secondary' },
  inactive: { text: 'Inactive', variant: 'outline' },
}

export const dateText = (date: string): string => (date === '' ? '-' : shortDate(date, 'en'))

/** The picture, or the first two letters of the name. */
export function AccountAvatar({
  account,
  name = account.username,
  size,
}: {
  account: AdminUserRecord
  name?: string
  size?: number
}) {
  // Spreading splits the name by code points, so an emoji stored as a surrogate pair isn't cut in
  // half. 'alice' gives 'AL', an empty name no letters.
  const letters = [...name].slice(0, 2).join('').toUpperCase()
  return <Avatar src={account.profilePicture} name={name} letters={letters} size={size} />
}
