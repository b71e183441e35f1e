import { randomUUID } from 'node:crypto'
import { refuse } from './refusal'
import type { UserRecord } from './user-record'
import type { World } from './world'
import { worldPart } from './world-part'

/** The dollars that every page shows, and the platform's coin. */
export type Account = 'dollars' | 'coins'

export interface Entry {
  /** What the transaction lists call it: "deposit", "stake", "win", "refund" … */
  type: string
  /** The record that it belongs to: a request, a match, a trade. */
  reference: string
  /** "dollars" when absent. */
  account?: Account
}

interface Movement extends Required<Entry> {
  id: string
  userId: string
  /** Above zero for what came in. */
  cents: number
  at: string
}

interface Hold extends Required<Entry> {
  userId: string
  cents: number
}

/** What somebody gets of money that was held. */
export interface Share {
  userId: string
  cents: number
  type: string
}

/** The sums of the user record that grow with movements of a type. */
const TOTALS: Readonly<Record<string, 'totalDeposited' | 'totalWithdrawn' | 'totalWagered' | 'totalWon'>> = {
  deposit: 'totalDeposited',
  withdrawal: 'totalWithdrawn',
  stake: 'totalWagered',
  win: 'totalWon',
}

/** What waits for somebody's decision counts once it has left. */
const isCountedWhenPaid = (type: string): boolean => type === 'withdrawal'

export const toCents = (amount: number): number => Math.round(amount * 100)

/** Half a cent is rounded up, whatever the binary digits make of it. */
export const wholeCents = (cents: number): number => Math.round(Number(cents.toFixed(6)))

/** "12.50", as answers carry sums. */
export function centsText(cents: number): string {
  const digits = String(Math.abs(cents)).padStart(3, '0')
  return `${cents < 0 ? '-' : ''}${digits.slice(0, -2)}.${digits.slice(-2)}`
}

function requireWhole(cents: number): void {
  if (!Number.isSafeInteger(cents) || cents <= 0) throw new Error(`${cents} is no sum in whole cents.`)
}

/** Every movement of money. Nobody gets into debt, and nothing moves without a record. */
export class Ledger {
  /** Oldest first. */
  readonly movements: Movement[] = []
  private readonly held: Hold[] = []
  /** In cents, for all accounts but the dollars: those stand in the user record. */
  private readonly balances = new Map<string, number>()
  private readonly listeners: ((userId: string) => void)[] = []

  constructor(private readonly world: World) {}

  /** Hears whose balance has changed. */
  listen(listener: (userId: string) => void): void {
    this.listeners.push(listener)
  }

  /** In cents. */
  balanceOf(userId: string, account: Account = 'dollars'): number {
    return account === 'dollars' ? toCents(this.user(userId).balance) : (this.balances.get(`${account} ${userId}`) ?? 0)
  }

  /** Newest first. */
  movementsOf(userId: string, account: Account = 'dollars'): Movement[] {
    return this.movements.filter((movement) => movement.userId === userId && movement.account === account).reverse()
  }

  /** In cents: what waits for its release, of one user or for one reference. */
  heldBy(userId: string, account: Account = 'dollars'): number {
    return sum(this.held.filter((hold) => hold.userId === userId && hold.account === account))
  }

  heldFor(reference: string): number {
    return sum(this.held.filter((hold) => hold.reference === reference))
  }

  /** Pays in, or out when the sum is below zero; refuses what the balance doesn't cover. */
  move(userId: string, cents: number, entry: Entry): Movement {
    requireWhole(Math.abs(cents))
    const account = entry.account ?? 'dollars'
    const balance = this.balanceOf(userId, account) + cents
    if (balance < 0) refuse(400, 'Your balance is too low.', 'INSUFFICIENT_BALANCE')
    if (account === 'dollars') Object.assign(this.user(userId), { balance: balance / 100 })
    else this.balances.set(`${account} ${userId}`, balance)
    this.count(userId, entry, Math.abs(cents))
    const movement = this.remember(userId, cents, entry)
    this.tell(userId)
    return movement
  }

  /** From one user to another; both get a record. */
  transfer(from: string, to: string, cents: number, entry: Entry): void {
    requireWhole(cents)
    this.user(to)
    this.move(from, -cents, entry)
    this.move(to, cents, entry)
  }

  /** Takes a sum out of the balance until it is released or given back: a stake, a withdrawal, an escrow. */
  hold(userId: string, cents: number, entry: Entry): Movement {
    requireWhole(cents)
    const movement = this.move(userId, -cents, entry)
    if (isCountedWhenPaid(entry.type)) this.count(userId, entry, -cents)
    this.held.push({ account: 'dollars', ...entry, userId, cents })
    return movement
  }

  /** Pays out all that is held for the reference, once. What no share names leaves the platform, or stays as its fee. */
  release(reference: string, shares: readonly Share[] = []): void {
    for (const { userId, cents } of shares) {
      requireWhole(cents)
      this.user(userId)
    }
    const held = this.heldFor(reference)
    if (held > 0 && sum(shares) > held) throw new Error(`More than is held for ${reference}.`)
    const holds = this.takeHeld(reference)
    for (const hold of holds.filter(({ type }) => isCountedWhenPaid(type))) {
      this.count(hold.userId, hold, hold.cents)
      this.tell(hold.userId)
    }
    const [{ account }] = holds
    for (const { userId, cents, type } of shares) this.move(userId, cents, { type, reference, account })
  }

  /** Everybody gets back what is held for the reference, or one user alone. */
  giveBack(reference: string, type = 'refund', userId?: string): void {
    for (const hold of this.takeHeld(reference, userId)) {
      if (!isCountedWhenPaid(hold.type)) this.count(hold.userId, hold, -hold.cents)
      this.move(hold.userId, hold.cents, { type, reference, account: hold.account })
    }
  }

  /** A record of the past, which the balance contains already: for seeds. */
  remember(userId: string, cents: number, entry: Entry, at = this.world.clock.now()): Movement {
    const movement = { account: 'dollars' as const, ...entry, id: randomUUID(), userId, cents, at: new Date(at).toISOString() }
    this.movements.push(movement)
    return movement
  }

  private takeHeld(reference: string, userId?: string): [Hold, ...Hold[]] {
    const isMeant = (hold: Hold) => hold.reference === reference && (userId === undefined || hold.userId === userId)
    const [first, ...more] = this.held.filter(isMeant)
    if (first === undefined) return refuse(409, 'This has been settled already.')
    for (const hold of [first, ...more]) this.held.splice(this.held.indexOf(hold), 1)
    return [first, ...more]
  }

  private tell(userId: string): void {
    for (const listener of this.listeners) listener(userId)
  }

  private count(userId: string, { type, account = 'dollars' }: Entry, cents: number): void {
    const total = account === 'dollars' ? TOTALS[type] : undefined
    if (total === undefined) return
    const user = this.user(userId)
    user[total] = (toCents(user[total]) + cents) / 100
  }

  private user(userId: string): UserRecord {
    return this.world.users.get(userId) ?? refuse(404, 'There is no such player.')
  }
}

function sum(entries: readonly { cents: number }[]): number {
  return entries.reduce((total, { cents }) => total + cents, 0)
}

export const ledgerOf = worldPart((world) => new Ledger(world))
