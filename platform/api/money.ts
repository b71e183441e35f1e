/*
 * Tells a signed-in user which currencies a deposit can be made in, with their rates and symbols.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function money(router: Router, { world, requireUser }: PlatformContext): void {
  router.get('/api/transactions/deposit-config', (request, response) => {
    const { balanceCurrency } = requireUser(request)
    // Rates, symbols and allowed codes all come from this one list, so a currency added to the
    // settings appears in all three.
    const { currencies } = world.settings
    response.json({
      balanceCurrency,
      usdRateByCurrency: Object.fromEntries(currencies.map(({ code, rate }) => [code, rate])),
      currencySymbolByCode: Object.fromEntries(currencies.map(({ code, symbol }) => [code, symbol])),
      allowedDepositCurrencies: currencies.map(({ code }) => code),
      defaultDepositCurrency: balanceCurrency,
      isBalanceCurrencyLocked: false,
    })
  })
}
