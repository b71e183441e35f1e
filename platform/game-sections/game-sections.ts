import { worldPart } from '../world-part'

/** How a category of games is named and drawn. */
export interface GameSection {
  id: string
  /** The category itself. */
  key: string
  nameEn: string
  nameAr: string
  icon: string
  /** A class name such as "text-red-500". */
  iconColor: string
  sortOrder: number
  isActive: boolean
}

export const newSection = (
  key: string,
  nameEn: string,
  nameAr: string,
  icon: string,
  iconColor: string,
  sortOrder: number,
): GameSection => ({
  id: `section-${key}`,
  key,
  nameEn,
  nameAr,
  icon,
  iconColor,
  sortOrder,
  isActive: true,
})

export const gameSectionsOf = worldPart((): GameSection[] => [
  newSection('cards', 'Card Games', 'ألعاب الورق', 'Crown', 'text-pink-500', 1),
  newSection('board', 'Board Games', 'ألعاب الطاولة', 'Target', 'text-cyan-500', 2),
])
