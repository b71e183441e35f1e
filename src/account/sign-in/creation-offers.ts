import { safeStorage } from '@/core/storage/safe-storage'

const COUNT_KEY = 'jebo_auto_create_attempts_v1'
const CLIENT_KEY = 'jebo_auto_create_client_id_v1'
const MOST_OFFERS = 4
const VALID_CLIENT_ID = /^[A-Za-z0-9_-]{16,128}$/

function storedCount(): number {
  const count = Number.parseInt(safeStorage.local.get(COUNT_KEY) ?? '0', 10)
  return count > 0 ? Math.min(count, MOST_OFFERS) : 0
}

function makeClientId(): string {
  const now = Date.now().toString(36)
  // Pages that don't come over a secure connection have no randomUUID.
  const random = crypto.randomUUID?.().replaceAll('-', '') ?? Math.random().toString(36).slice(2) + now
  return `${now}_${random}`.slice(0, 64)
}

/** How often this device may still be offered an account for an unknown identifier. */
export class CreationOffers {
  private count = storedCount()
  private ownId: string | undefined

  private store(count: number): void {
    this.count = count
    safeStorage.local.set(COUNT_KEY, String(count))
  }

  /** Uses one offer up; false when none is left. */
  take(): boolean {
    if (this.count >= MOST_OFFERS) return false
    this.store(this.count + 1)
    return true
  }

  end(): void {
    this.store(MOST_OFFERS)
  }

  /** Names this installation to the server. */
  clientId(): string {
    const known = safeStorage.local.get(CLIENT_KEY) ?? this.ownId
    if (known !== undefined && VALID_CLIENT_ID.test(known)) return known
    this.ownId = makeClientId()
    safeStorage.local.set(CLIENT_KEY, this.ownId)
    return this.ownId
  }
}
