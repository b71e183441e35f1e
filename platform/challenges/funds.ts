import { ledgerOf } from '../ledger'
import { refuse } from '../refusal'
import { coinsOf } from '../wallet/coins'
import type { World } from '../world'
import type { Challenge } from './challenge'

/** Refuses a person who can't pay, in the words by which the client finds its way out; the platform's own people always can. */
export function requireFunds(world: World, userId: string, cents: number, account: Challenge['account']): void {
  const ledger = ledgerOf(world)
  if (account === 'dollars' && coinsOf(world).isOnlyForPlay && world.credentials.has(userId)) {
    refuse(400, 'Real-money gameplay is disabled.', 'PROJECT_CURRENCY_ONLY')
  }
  if (account === 'coins' && !coinsOf(world).settings.useInGames && world.credentials.has(userId)) {
    refuse(400, 'The coin cannot be staked in games at the moment.')
  }
  const missing = cents - ledger.balanceOf(userId, account)
  if (missing <= 0) return
  if (!world.credentials.has(userId)) {
    ledger.move(userId, missing, { type: 'bonus', reference: 'platform', account })
  } else {
    refuse(400, account === 'coins' ? 'Insufficient project currency balance.' : 'Insufficient balance.', 'INSUFFICIENT_BALANCE')
  }
}
