/** Marks a request or move, so that it counts once. `randomUUID` exists on secure pages only. */
export function freshKey(): string {
  return crypto.randomUUID?.() ?? `${Date.now()}-${Math.random().toString(36).slice(2, 10)}`
}
