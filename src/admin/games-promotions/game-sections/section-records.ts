import { queryOptions } from '@tanstack/react-query'
import { CircleDot, Coins, Crown, Dices, Gamepad2, type LucideIcon, Star, Target, TrendingUp, Trophy, Zap } from 'lucide-react'
import { isRecord, numberOf, readList, readText, recordOf, textOf } from '@/core/records/read-values'

export const SECTIONS = '/api/admin/game-sections'

export const sectionIcons: Readonly<Record<string, { label: string; icon: LucideIcon }>> = {
  TrendingUp: { label: 'Trending Up', icon: TrendingUp },
  Dices: { label: 'Dice', icon: Dices },
  CircleDot: { label: 'Circle', icon: CircleDot },
  Star: { label: 'Star', icon: Star },
  Trophy: { label: 'Trophy', icon: Trophy },
  Gamepad2: { label: 'Gamepad', icon: Gamepad2 },
  Target: { label: 'Target', icon: Target },
  Zap: { label: 'Zap', icon: Zap },
  Crown: { label: 'Crown', icon: Crown },
  Coins: { label: 'Coins', icon: Coins },
}

export const sectionIcon = (name: string): LucideIcon => (Object.hasOwn(sectionIcons, name) ? sectionIcons[name]!.icon : Gamepad2)

/** Stored as class names, whatever the console draws them with. */
export const sectionColours = ['Red', 'Blue', 'Green', 'Yellow', 'Purple', 'Orange', 'Pink', 'Cyan']
  .map((label) => ({ value: `text-${label.toLowerCase()}-500`, label }))
  .concat({ value: 'text-primary', label: 'Primary' })

/** The place in the order as it is typed. */
export const newSection = {
  key: '',
  nameEn: '',
  nameAr: '',
  icon: 'Gamepad2',
  iconColor: 'text-primary',
  sortOrder: '0',
  isActive: true,
}

export type SectionForm = typeof newSection
export type GameSection = SectionForm & { id: string }

function readSection(value: unknown): GameSection | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    key: textOf(value.key),
    nameEn: textOf(value.nameEn),
    nameAr: textOf(value.nameAr),
    icon: textOf(value.icon) || newSection.icon,
    iconColor: textOf(value.iconColor) || newSection.iconColor,
    sortOrder: String(numberOf(value.sortOrder)),
    isActive: value.isActive === true,
  }
}

export const sectionsQuery = queryOptions({ queryKey: [SECTIONS], select: (answer: unknown) => readList(answer, readSection) })
export const sectionKeys = [[SECTIONS], ['/api/game-sections']]

/** The first rule that is broken. */
export function sectionError({ key, nameEn, nameAr, sortOrder }: SectionForm): string | undefined {
  if (key.trim() === '') return 'Key is required'
  if (nameEn.trim() === '') return 'English name is required'
  if (nameAr.trim() === '') return 'Arabic name is required'
  return sortOrder === '' ? 'Sort order must be a valid number' : undefined
}

/** What came of looking for categories without a section. */
export function initialised(answer: unknown): { title: string; description: string } {
  const counts = recordOf(answer)
  const [added, skipped, found] = [counts.inserted, counts.skippedExisting, counts.discovered].map(numberOf) as [
    number,
    number,
    number,
  ]
  const sections = (count: number) => `${count} section${count === 1 ? '' : 's'}`
  if (added > 0) {
    return {
      title: 'Sections initialized',
      description: `Added ${sections(added)}${skipped > 0 ? `, skipped ${skipped} existing` : ''}.`,
    }
  }
  const nothing =
    found > 0
      ? `All ${found} discovered section${found === 1 ? '' : 's'} already exist.`
      : 'No game categories were found to initialize.'
  return { title: 'No new sections', description: nothing }
}
