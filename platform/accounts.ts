/*
 * Fills a world with its first accounts and returns what is needed to sign in with them. Players
 * are added as user records with credentials, and staff go into a map of their own. The people
 * from people.ts become users as well, but get no credentials here and don't appear in the result.
 * One password is made for each call and shared by all the accounts, and it is found in plain text
 * only in the returned objects.
 */
import { ledgerOf, toCents } from './ledger'
import type { Channel } from './outbox'
import { hashPassword, makePassword } from './passwords'
import { people } from './people'
import { makeTwoFactorSecret } from './totp'
import { type NewUser, userRecord } from './user-record'
import type { StaffRecord, World } from './world'

/**
 * What a caller needs to sign in as somebody. The texts are never null: where a record has no
 * contact or accountId the field is an empty string, as with the phone and accountId of staff.
 */
export interface Account {
  userId: string
  username: string
  accountId: string
  email: string
  phone: string
  password: string
  /** For accounts with an authenticator: what it holds, and codes that replace it once each. */
  twoFactorSecret?: string
  backupCodes?: string[]
}

/**
 * Accounts is a Record over these names, so the compiler asks for an entry in seedAccounts for
 * each name added here.
 */
type AccountName =
  | 'player'
  | 'second'
  | 'agent'
  | 'admin'
  | 'staff'
  | 'staffWithCode'
  | 'codeByEmailOrPhone'
  | 'codeByPhone'
  | 'codeAndTwoFactor'
  | 'twoFactor'

export type Accounts = Record<AccountName, Account>

/**
 * What is left out is off: no channels for codes, no authenticator and no coins.
 */
interface AccountOptions {
  codeBy?: Channel[]
  twoFactor?: boolean
  /** Of the platform's coin. */
  coins?: number
}

const DAY = 86_400_000
/**
 * The same codes serve every account with an authenticator. Each record gets a copy, so a code
 * taken out of one account's list remains in the others and in the returned Account.
 */
const BACKUP_CODES = ['4821-7730', '9054-1186', '3367-5942']

/** The accounts that people and tests sign in with, and the people they meet. */
export function seedAccounts(world: World): Accounts {
  const ledger = ledgerOf(world)
  const password = makePassword()
  // Hashed once and reused, so seeding doesn't pay for a hash per account.
  const passwordHash = hashPassword(password)
  // Read once, so that all the dates count back from the same moment.
  const now = world.clock.now()
  // joined(140) lies 140 × 86 400 000 = 12 096 000 000 ms back and comes as ISO text.
  const joined = (daysAgo: number) => new Date(now - daysAgo * DAY).toISOString()

  // Adds one player and returns the matching Account. The user goes into the world before any
  // coins are booked to the id.
  function add(user: Omit<NewUser, 'createdAt'>, options: AccountOptions = {}): Account {
    const { codeBy = [], twoFactor = false, coins = 0 } = options
    // The defaults stand before the spread, so an account can name its own verified flags. The
    // type of user leaves out createdAt, so all accounts added this way joined 140 days ago.
    const record = userRecord({ emailVerified: true, phoneVerified: true, createdAt: joined(140), ...user })
    // Made once and held here, because the credentials and the returned Account must carry the
    // same secret.
    const authenticator = twoFactor ? { secret: makeTwoFactorSecret(), backupCodes: [...BACKUP_CODES] } : undefined
    world.addUser(record, { passwordHash, codeBy, twoFactor: authenticator })
    if (coins > 0) {
      // A quarter counts as earned and the rest as converted. If toCents(260) is 26 000, these are
      // 6 500 and 19 500. Amounts whose cents can't be divided by four would book fractions.
      const earned = toCents(coins) / 4
      // The rest is found by subtraction, so both bookings add up to the full amount.
      ledger.move(record.id, toCents(coins) - earned, { type: 'conversion', reference: 'welcome', account: 'coins' })
      ledger.move(record.id, earned, { type: 'reward', reference: 'welcome', account: 'coins' })
    }
    // The list of backup codes handed out here is the shared constant and no copy, so callers may
    // read it but must not change it.
    return {
      userId: record.id,
      username: record.username,
      accountId: record.accountId ?? '',
      email: record.email ?? '',
      phone: record.phone ?? '',
      password,
      twoFactorSecret: authenticator?.secret,
      backupCodes: authenticator && BACKUP_CODES,
    }
  }

  // Staff are kept apart from users, in world.staff under their own ids, with neither a balance
  // nor coins. They share the password of the players, and the hash is filled in here, which is
  // why the parameter's type leaves it out.
  function addStaff(staff: Omit<StaffRecord, 'passwordHash' | 'twoFactor'>, hasAuthenticator = false): Account {
    const twoFactor = hasAuthenticator ? { secret: makeTwoFactorSecret(), backupCodes: [...BACKUP_CODES] } : undefined
    world.staff.set(staff.id, { ...staff, passwordHash, twoFactor })
    const { id: userId, username, email } = staff
    return {
      userId,
      username,
      accountId: '',
      email,
      phone: '',
      password,
      twoFactorSecret: twoFactor?.secret,
      backupCodes: twoFactor && BACKUP_CODES,
    }
  }

  // Join dates are spread by position: the first person joined 20 days ago, the second 37, the
  // third 54. They are put straight into world.users, so there is no password for them.
  people.forEach((person, index) => {
    const record = userRecord({ ...person, createdAt: joined(20 + index * 17) })
    world.users.set(record.id, record)
  })

  // The calls inside this object do the adding, so an entry taken out is gone from the world too.
  // Balances are set directly on the records, and only the coins pass through the ledger. The id
  // u-101 is also written out in devices.ts and preferences.ts and has to stay the same there.
  return {
    player: add(
      {
        id: 'u-101',
        username: 'omar_nasser',
        nickname: 'Omar',
        accountId: '40118235',
        firstName: 'Omar',
        lastName: 'Nasser',
        email: 'omar.nasser@example.com',
        phone: '+962790005501',
        balance: 248.5,
        totalDeposited: 420,
        totalWithdrawn: 150,
        totalWagered: 310,
        totalWon: 288.5,
        gamesPlayed: 64,
        gamesWon: 37,
        currentWinStreak: 3,
        longestWinStreak: 7,
        vipLevel: 2,
        chessPlayed: 28,
        chessWon: 16,
        freePlayCount: 3,
        blockedUsers: ['u-214'],
      },
      { coins: 260 },
    ),
    second: add(
      {
        id: 'u-102',
        username: 'yasmine_farouk',
        nickname: 'ياسمين',
        accountId: '40118291',
        firstName: 'ياسمين',
        lastName: 'فاروق',
        email: 'yasmine.farouk@example.com',
        phone: '+201005550102',
        balance: 61.2,
        balanceCurrency: 'EGP',
        totalDeposited: 90,
        totalWagered: 72,
        totalWon: 43.2,
        gamesPlayed: 41,
        gamesWon: 19,
        longestWinStreak: 4,
        vipLevel: 1,
        chessPlayed: 12,
        chessWon: 5,
        freePlayCount: 1,
      },
      { coins: 45 },
    ),
    agent: add({
      id: 'u-103',
      username: 'karim_benali',
      nickname: 'Karim B.',
      accountId: '40110077',
      firstName: 'Karim',
      lastName: 'Benali',
      email: 'karim.benali@example.com',
      phone: '+212600005503',
      role: 'agent',
      balance: 5320,
      totalDeposited: 8000,
      totalWithdrawn: 2680,
      vipLevel: 4,
    }),
    admin: add({
      id: 'u-104',
      username: 'sofia_marquez',
      nickname: 'Sofía',
      accountId: '40110004',
      firstName: 'Sofía',
      lastName: 'Márquez',
      email: 'sofia.marquez@example.com',
      phone: '+34600005504',
      role: 'admin',
      balance: 100,
      balanceCurrency: 'EUR',
    }),
    staff: addStaff({ id: 's-1', username: 'staff', email: 'staff@example.com', name: 'Ingrid Solheim', role: 'super_admin' }),
    staffWithCode: addStaff(
      { id: 's-2', username: 'staff2', email: 'staff2@example.com', name: 'Tomás Vidal', role: 'admin' },
      true,
    ),
    codeByEmailOrPhone: add(
      {
        id: 'u-105',
        username: 'aisha_bello',
        nickname: 'Aisha',
        accountId: '40118310',
        email: 'aisha.bello@example.com',
        phone: '+2348005550105',
        balance: 35.75,
      },
      { codeBy: ['email', 'phone'] },
    ),
    codeByPhone: add(
      {
        id: 'u-106',
        username: 'tariq_mansoor',
        nickname: 'طارق',
        accountId: '40118344',
        email: 'tariq.mansoor@example.com',
        phone: '+966500005506',
        balance: 12,
        balanceCurrency: 'SAR',
      },
      { codeBy: ['phone'] },
    ),
    codeAndTwoFactor: add(
      {
        id: 'u-107',
        username: 'mei_tanaka',
        nickname: 'Mei',
        accountId: '40118402',
        email: 'mei.tanaka@example.com',
        phone: '+819000005507',
        balance: 77.1,
      },
      { codeBy: ['email'], twoFactor: true },
    ),
    twoFactor: add(
      {
        id: 'u-108',
        username: 'lucas_oliveira',
        nickname: 'Lucas',
        accountId: '40118427',
        email: 'lucas.oliveira@example.com',
        phone: '+5511900005508',
        balance: 154.3,
      },
      { twoFactor: true },
    ),
  }
}
