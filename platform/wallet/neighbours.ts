/*
 * Answers two reads for the signed-in player: the balance of each trading account, and whether a
 * withdrawal password is set. Both take the user id from requireUser and not from the request's
 * own fields.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { type Account, centsText } from '../ledger'

/** What the wallet reads of trading and of the player's settings, as long as no other family answers it. */
export function walletNeighbours(router: Router, { world, ledger, requireUser }: PlatformContext): void {
  router.get('/api/p2p/wallet-balances', (request, response) => {
    const { id } = requireUser(request)
    const isForTrading = (account: Account) => account.startsWith('trading:')
    // The accounts are found through the player's movements, and the Set drops repeats. A currency
    // without a movement doesn't appear.
    const accounts = new Set(ledger.movements.filter(({ userId, account }) => userId === id && isForTrading(account)).map(({ account }) => account))
    response.json(
      [...accounts].map((account) => {
        // Held money is not part of the balance, so the total adds both: 7000 available and 3000
        // held make 10000 cents.
        const available = ledger.balanceOf(id, account)
        const reserved = ledger.heldBy(id, account)
        return {
          currency: account.replace('trading:', ''),
          available: centsText(available),
          frozen: '0',
          reservedOutgoing: centsText(reserved),
          total: centsText(available + reserved),
          freezeHours: 0,
        }
      }),
    )
  })

  router.get('/api/user/preferences', (request, response) => {
    const { id } = requireUser(request)
    // Just the presence of the hash is sent, not the hash.
    response.json({ withdrawalPasswordEnabled: world.credentials.get(id)?.withdrawalPasswordHash !== undefined })
  })
}
