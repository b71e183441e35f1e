/*
 * Gives a new world a past: it writes old stakes and wins into the ledger and returns the requests
 * that the wallet starts with. Times are counted back from the world's clock, so the data has the
 * same age whenever the world begins. Of the requests, just a withdrawal that still waits touches
 * the ledger here, through a hold.
 */
import { ledgerOf, toCents } from '../ledger'
import type { World } from '../world'
import { moneyRequest, type MoneyRequest } from './money-request'

const HOUR = 3_600_000

/** What has moved before, adding up to the balances that the accounts begin with. */
const history: { userId: string; type: string; amount: number; hoursAgo: number; reference: string }[] = [
  { userId: 'u-101', type: 'win', amount: 19, hoursAgo: 5, reference: 'CH-40921' },
  { userId: 'u-101', type: 'stake', amount: -10, hoursAgo: 5.6, reference: 'CH-40921' },
  { userId: 'u-101', type: 'stake', amount: -25, hoursAgo: 27, reference: 'CH-40877' },
  { userId: 'u-101', type: 'win', amount: 95, hoursAgo: 50, reference: 'CH-40813' },
  { userId: 'u-101', type: 'stake', amount: -50, hoursAgo: 51, reference: 'CH-40813' },
  { userId: 'u-101', type: 'win', amount: 174.5, hoursAgo: 190, reference: 'T-SPRING' },
  { userId: 'u-101', type: 'stake', amount: -225, hoursAgo: 216, reference: 'T-SPRING' },
  { userId: 'u-102', type: 'win', amount: 43.2, hoursAgo: 9, reference: 'CH-40902' },
  { userId: 'u-102', type: 'stake', amount: -72, hoursAgo: 10, reference: 'CH-40902' },
]

/** Of matches that the platform has no other record of. */
export const seededMatches: Readonly<Record<string, string>> = {
  'CH-40921': 'Chess · yasmine_farouk',
  'CH-40877': 'Backgammon · diego_ramos',
  'CH-40813': 'Domino · huda_kassem',
  'T-SPRING': 'Spring Cup',
  'CH-40902': 'Chess · omar_nasser',
}

/**
 * Completed requests count towards what a player has, next to the history. For u-101 that is 420
 * in, 150 out and -21.50 from the history, 248.50 together; a change to one of these numbers
 * shifts that sum.
 */
const requests: (Pick<MoneyRequest, 'id' | 'userId' | 'type' | 'status'> & {
  /**
   * In dollars and positive for both types; the type gives the direction.
   */
  amount: number
  /**
   * May be a fraction: 1.2 is 72 minutes.
   */
  hoursAgo: number
  /**
   * Ends up in the description, as in "$40.00 by USDT (TRC20)".
   */
  by: string
  referenceId?: string
})[] = [
  {
    id: 'tx-1',
    userId: 'u-101',
    type: 'deposit',
    status: 'pending',
    amount: 40,
    hoursAgo: 1.2,
    by: 'USDT (TRC20)',
    referenceId: '8f41c0de77',
  },
  {
    id: 'tx-2',
    userId: 'u-101',
    type: 'withdrawal',
    status: 'completed',
    amount: 150,
    hoursAgo: 75,
    by: 'USDT (TRC20) to TJ7mQx2cVb9NpRk4sWzY6hLd8fUaE3tGvo',
  },
  {
    id: 'tx-3',
    userId: 'u-101',
    type: 'deposit',
    status: 'rejected',
    amount: 60,
    hoursAgo: 98,
    by: 'Nile Pay',
    referenceId: 'NP-20418',
  },
  {
    id: 'tx-4',
    userId: 'u-101',
    type: 'deposit',
    status: 'completed',
    amount: 420,
    hoursAgo: 260,
    by: 'bank',
    referenceId: 'SEPA 0031 7742',
  },
  {
    id: 'tx-5',
    userId: 'u-102',
    type: 'deposit',
    status: 'completed',
    amount: 90,
    hoursAgo: 30,
    by: 'Nile Pay',
    referenceId: 'NP-20388',
  },
  {
    id: 'tx-6',
    userId: 'u-201',
    type: 'withdrawal',
    status: 'pending',
    amount: 85.5,
    hoursAgo: 0.4,
    by: 'USDT (TRC20) to TD4kYw8nZr5LcXe1qMbS7jHu3gPvA9tFoi',
  },
  {
    id: 'tx-7',
    userId: 'u-206',
    type: 'deposit',
    status: 'pending',
    amount: 25,
    hoursAgo: 2.5,
    by: 'Nile Pay',
    referenceId: 'NP-20455',
  },
]

/**
 * Writes the history to the ledger first and then builds the requests. It changes the ledger on
 * each call, so it belongs to the setup of a world and not to later reads.
 */
export function seedMoneyRequests(world: World): MoneyRequest[] {
  const ledger = ledgerOf(world)
  // Milliseconds on the world's clock, not the machine's: 5 hours ago is now minus 18,000,000.
  const at = (hoursAgo: number) => world.clock.now() - hoursAgo * HOUR
  for (const { userId, type, amount, hoursAgo, reference } of history) {
    ledger.remember(userId, toCents(amount), { type, reference }, at(hoursAgo))
  }
  // amount, hoursAgo and by are split off because they are turned into cents, createdAt and
  // description; the rest goes on as it stands.
  return requests.map(({ amount, hoursAgo, by, ...given }) => {
    const cents = toCents(amount)
    // Of the seeds this holds for tx-6 alone. Its money has to be on hold under the request's id,
    // because decideRequest later releases or gives back the hold by that id.
    const isWaiting = given.type === 'withdrawal' && given.status === 'pending'
    if (isWaiting) ledger.hold(given.userId, cents, { type: 'withdrawal', reference: given.id })
    const createdAt = new Date(at(hoursAgo)).toISOString()
    return moneyRequest(world, { ...given, cents, createdAt, description: `$${amount.toFixed(2)} by ${by}` })
  })
}
