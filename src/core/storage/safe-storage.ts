/** Browser storage that never throws: it may be full, blocked or absent. */
function wrap(area: () => Storage) {
  return {
    get(key: string): string | null {
      try {
        return area().getItem(key)
      } catch {
        return null
      }
    },
    set(key: string, value: string): boolean {
      try {
        area().setItem(key, value)
        return true
      } catch {
        return false
      }
    },
    remove(key: string): void {
      try {
        area().removeItem(key)
      } catch {
        // Nothing is kept where nothing can be removed.
      }
    },
    /** Stored JSON counts only when it has the shape that `check` asks for. */
    readJson<T>(key: string, check: (value: unknown) => value is T): T | null {
      const text = this.get(key)
      if (text === null) return null
      try {
        const value: unknown = JSON.parse(text)
        return check(value) ? value : null
      } catch {
        return null
      }
    },
    writeJson(key: string, value: unknown): boolean {
      return this.set(key, JSON.stringify(value))
    },
  }
}

export const safeStorage = {
  local: wrap(() => localStorage),
  tab: wrap(() => sessionStorage),
}
