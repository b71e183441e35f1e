import { type Skin, SKINS } from './data'

const KEY = 'jebo_snake_v5'

export interface SnakeSave {
  coins: number
  /** The best score of any snake in one round. */
  hs: number
  /** The skin of player 1's snake. */
  skin: string
  owned: string[]
  muted: boolean
  /** Kills of all snakes in all rounds. */
  tk: number
  /** Matches won by player 1. */
  tw: number
}

/** Reads each field by itself, so that a damaged one costs only itself. */
export function parseSave(text: string | null): SnakeSave {
  const stored = readRecord(text)
  return {
    coins: readCount(stored.coins),
    hs: readCount(stored.hs),
    skin: typeof stored.skin === 'string' && stored.skin ? stored.skin : 'default',
    owned: Array.isArray(stored.owned) ? stored.owned.filter((id) => typeof id === 'string') : ['default'],
    muted: stored.muted === true,
    tk: readCount(stored.tk),
    tw: readCount(stored.tw),
  }
}

function readRecord(text: string | null): Record<string, unknown> {
  try {
    return Object(JSON.parse(text ?? '{}'))
  } catch {
    return {}
  }
}

const readCount = (value: unknown) => (Number.isFinite(value) ? Math.max(0, Math.floor(value as number)) : 0)

export function loadSave(): SnakeSave {
  try {
    return parseSave(localStorage.getItem(KEY))
  } catch {
    return parseSave(null)
  }
}

export function writeSave(save: SnakeSave) {
  try {
    localStorage.setItem(KEY, JSON.stringify(save))
  } catch {
    // Without storage the game goes on in memory.
  }
}

/** Equips a skin, after buying it where the purse allows. Answers whether anything changed. */
export function chooseSkin(save: SnakeSave, { id, price }: Skin): boolean {
  if (save.skin === id) return false
  if (!save.owned.includes(id)) {
    if (save.coins < price) return false
    save.coins -= price
    save.owned.push(id)
  }
  save.skin = id
  return true
}

export const equippedSkin = ({ skin }: SnakeSave) => SKINS.find(({ id }) => id === skin)?.id ?? 'default'
