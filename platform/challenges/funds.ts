import { ledgerOf } from '../ledger'
import { refuse } from '../refusal'
import { coinsOf } from '../wallet/coins'
import type { World } from '../world'
import type { Challenge } from './challenge'

/** Refuses a player who can't pay, with the words and codes that the client looks for. Seeded people get what they lack. */
export function requireFunds(world: World, userId: string, cents: number, account: Challenge['account']): void {
  const ledger = ledgerOf(world)
  if (account === 'dollars' && coinsOf(world).isOnlyForPlay && world.canSignIn(userId)) {
    refuse(400, 'Real-money gameplay is disabled.', 'PROJECT_CURRENCY_ONLY')
  }
  if (account === 'coins' && !coinsOf(world).settings.useInGames && world.canSignIn(userId)) {
    refuse(400, 'The coin cannot be staked in games at the moment.')
  }
  const missing = cents - ledger.balanceOf(userId, account)
  if (missing <= 0) return
  if (!world.canSignIn(userId)) {
    ledger.move(userId, missing, { type: 'bonus', reference: 'platform', account })
  } else {
    refuse(400, account === 'coins' ? 'Insufficient project currency balance.' : 'Insufficient balance.', 'INSUFFICIENT_BALANCE')
  }
}
