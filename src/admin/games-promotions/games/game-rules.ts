import { freePlayPeriods, isGameStatus } from '@/admin/games-promotions/games/game-looks'
import type { GameFields, UnifiedGameRow } from '@/admin/games-promotions/games/game-rows'

const whole = (text: string): number => Number.parseInt(text, 10)

export function gameBody(kind: UnifiedGameRow['kind'], fields: GameFields): Record<string, unknown> {
  const players = { minPlayers: whole(fields.minPlayers), maxPlayers: whole(fields.maxPlayers) }
  if (kind === 'multiplayer') {
    return {
      ...fields,
      ...players,
      defaultTimeLimit: fields.defaultTimeLimit === '' ? 300 : whole(fields.defaultTimeLimit),
      freePlayLimit: whole(fields.freePlayLimit),
    }
  }
  const { nameEn, descriptionEn, category, status, minStake, maxStake, isFeatured, freePlayLimit, priceJebo } = fields
  return {
    name: nameEn,
    description: descriptionEn,
    category,
    status,
    sections: fields.displayLocations,
    minBet: minStake,
    maxBet: maxStake,
    ...players,
    isFeatured,
    isFreeToPlay: whole(freePlayLimit) > 0,
    playPrice: priceJebo,
  }
}

const required = {
  category: 'Category is required',
  nameEn: 'English name is required',
  minStake: 'Minimum entry is required',
  maxStake: 'Maximum entry is required',
  priceJebo: 'JEBO price is required',
  freePlayLimit: 'Free play limit is required',
  minPlayers: 'Minimum players is required',
  maxPlayers: 'Maximum players is required',
  key: 'Game key is required',
  nameAr: 'Arabic name is required',
  houseFee: 'House fee is required',
}

/** A single game doesn't store them. */
const lockedInSingle = ['key', 'nameAr', 'houseFee', 'freePlayPeriod'] as const

/** Of each sum; zeros behind them don't count. */
const decimals = { minStake: 2, maxStake: 2, priceJebo: 2, houseFee: 4 }
const isSum = (text: string, places: number) => new RegExp(`^(\\d+\\.?|\\d*\\.\\d{1,${places}}0*)$`).test(text)

type Errors = Partial<Record<keyof GameFields, string>>

function brokenRules(fields: GameFields): Errors {
  const empty = Object.entries(required).filter(([name]) => fields[name as keyof GameFields] === '')
  const strange = Object.entries(decimals).filter(([name, places]) => !isSum(fields[name as keyof typeof decimals], places))
  return {
    ...(!/^[a-z0-9_]+$/.test(fields.key) && { key: 'Only lowercase letters, numbers, and underscores' }),
    ...Object.fromEntries(strange.map(([name, places]) => [name, `Enter a number with at most ${places} decimals`])),
    ...(!isGameStatus(fields.status) && { status: 'Choose a status' }),
    ...(!Object.hasOwn(freePlayPeriods, fields.freePlayPeriod) && { freePlayPeriod: 'Choose a period' }),
    ...(whole(fields.minPlayers) < 1 && { minPlayers: 'At least 1' }),
    ...(whole(fields.maxPlayers) < 1 && { maxPlayers: 'At least 1' }),
    ...Object.fromEntries(empty),
    ...(fields.displayLocations.length === 0 && { displayLocations: 'At least one display location is required' }),
  }
}

/** What a single game doesn't store can't stand in the way of its save. */
export function gameErrors(kind: UnifiedGameRow['kind'], fields: GameFields): Errors {
  const errors = brokenRules(fields)
  const isShown = fields.status === 'active' && (kind === 'single' || fields.isActive)
  if (!isShown) delete errors.displayLocations
  if (kind === 'single') for (const name of lockedInSingle) delete errors[name]
  return errors
}
