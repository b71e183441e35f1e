import { Clock } from './clock'
import { Outbox, type Channel } from './outbox'
import { seededRandom } from './random'
import { Sessions } from './sessions'
import { seedSettings } from './settings/seeds'
import { shownName, type UserRecord } from './user-record'

/** What is known of a user and never answered. */
export interface Credentials {
  passwordHash: string
  /** Asked for where money leaves the platform; players switch it on in their settings. */
  withdrawalPasswordHash?: string
  /** Channels of the one-time code that every sign-in asks for. */
  codeBy: Channel[]
  twoFactor?: { secret: string; backupCodes: string[] }
  /** The referral code that the user registered with. */
  referredBy?: string
}

export interface StaffRecord {
  id: string
  username: string
  email: string
  name: string
  role: string
  passwordHash: string
  twoFactor?: Credentials['twoFactor']
}

/** The one state that players and staff share. */
export class World {
  readonly clock = new Clock()
  readonly outbox = new Outbox(this.clock)
  readonly users = new Map<string, UserRecord>()
  readonly credentials = new Map<string, Credentials>()
  readonly sessions = new Sessions(this.clock)
  readonly staff = new Map<string, StaffRecord>()
  readonly staffSessions = new Sessions(this.clock)
  readonly settings = seedSettings(this.clock.now())
  /** Cards, dice, prizes: everything that a game or a page leaves to chance. */
  readonly random: () => number

  constructor(seed = 1) {
    this.random = seededRandom(seed)
  }

  addUser(user: UserRecord, credentials: Credentials): UserRecord {
    this.users.set(user.id, user)
    this.credentials.set(user.id, credentials)
    return user
  }

  /** The platform acts for everybody who can't. */
  readonly canSignIn = (userId: string): boolean => this.credentials.has(userId)

  findUser(matches: (user: UserRecord) => boolean): UserRecord | undefined {
    return [...this.users.values()].find(matches)
  }

  /** Whom somebody names in an invitation: by account ID, or by the username that everybody sees. */
  playerCalled(name: string): UserRecord | undefined {
    const wanted = name.trim().replace(/^@/, '').toLowerCase()
    if (wanted === '') return undefined
    return this.findUser(({ accountId }) => accountId?.toLowerCase() === wanted) ?? this.findUser(({ username }) => username.toLowerCase() === wanted)
  }

  /** How much of a currency a dollar is worth; 0 where the platform doesn't deal in it. */
  rateOf(currency: string): number {
    return this.settings.currencies.find(({ code }) => code === currency)?.rate ?? 0
  }

  readonly nameOf = (userId: string): string | undefined => shownName(this.users.get(userId))

  /** By id or by username. */
  userNamed(name: string): UserRecord | undefined {
    return this.users.get(name) ?? this.findUser((user) => user.username === name)
  }

  /** The id behind an id or a username; an unknown name stays as it is. */
  readonly idOf = (name: string): string => this.userNamed(name)?.id ?? name
}
