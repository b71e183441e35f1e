const FAILED = { success: false, error: 'Storage error' }
const OWN_KEYS = 'jebo_game_'

/** In characters, for all games together: the player's sign-in needs room in the same storage. */
const LARGEST = 1_000_000

function leavesRoom(name: string, text: string): boolean {
  const others = Object.keys(localStorage).filter((key) => key.startsWith(OWN_KEYS) && key !== name)
  const kept = others.reduce((sum, key) => sum + key.length + (localStorage.getItem(key)?.length ?? 0), 0)
  return kept + name.length + text.length <= LARGEST
}

/** What a game keeps on this device: for this game and this player alone. */
export function gameData(gameId: string, userId: string) {
  const nameOf = (payload: Record<string, unknown>) => `${OWN_KEYS}${gameId}_${userId}_${String(payload.key)}`
  return {
    set(payload?: Record<string, unknown>) {
      if (payload === undefined) return FAILED
      try {
        const [name, text] = [nameOf(payload), JSON.stringify(payload.value ?? null)]
        if (!leavesRoom(name, text)) return FAILED
        localStorage.setItem(name, text)
        return { success: true }
      } catch {
        return FAILED
      }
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
