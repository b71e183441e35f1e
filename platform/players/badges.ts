import { worldPart } from '../world-part'

/** Given by staff to players whom others can trust. */
export interface TrustBadge {
  name: string
  nameAr: string
  color: string
  iconUrl: string
  iconName: string
  level: number
}

const badge = (name: string, nameAr: string, color: string, iconName: string, level: number): TrustBadge => ({
  name,
  nameAr,
  color,
  iconUrl: '',
  iconName,
  level,
})

/** By the player's id. */
export const trustBadgesOf = worldPart(
  () =>
    new Map([
      ['u-101', badge('Verified', 'موثّق', '#0ea5e9', 'ShieldCheck', 1)],
      ['u-201', badge('Fair player', 'لاعب نزيه', '#f59e0b', 'Medal', 3)],
      ['u-204', badge('Verified', 'موثّق', '#0ea5e9', 'ShieldCheck', 2)],
    ]),
)
