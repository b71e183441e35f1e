import { safeStorage } from '@/core/storage/safe-storage'

const FAILED = { success: false, error: 'Storage error' }

/** What a game keeps on this device: for this game and this player alone. */
export function gameData(gameId: string, userId: string) {
  const nameOf = (payload: Record<string, unknown>) => `jebo_game_${gameId}_${userId}_${String(payload.key)}`
  return {
    set(payload?: Record<string, unknown>) {
      if (payload === undefined) return FAILED
      return safeStorage.local.writeJson(nameOf(payload), payload.value ?? null) ? { success: true } : FAILED
    },
    get(payload?: Record<string, unknown>) {
      if (payload === undefined) return FAILED
      try {
        return { success: true, value: JSON.parse(localStorage.getItem(nameOf(payload)) ?? 'null') as unknown }
      } catch {
        return FAILED
      }
    },
  }
}
