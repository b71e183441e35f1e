type Listener = () => void

/** Tells its listeners that something has changed; `listen` answers with the way to stop. */
export function createSignal() {
  const listeners = new Set<Listener>()
  return {
    listen(listener: Listener): () => void {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
    raise(): void {
      for (const listener of listeners) listener()
    },
  }
}
