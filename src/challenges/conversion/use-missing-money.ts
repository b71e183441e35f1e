import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { conversionNeed, missingCoins } from '@/challenges/conversion/conversion-need'
import { lastRead } from '@/core/api/last-read'
import { readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { coinSettingsQuery, coinWalletQuery } from '@/wallet/wallet-reads'

/** A price in coins, of which the server may have told what is missing, or one in dollars. */
type RefusedPrice = { coins: number; shortfall?: number | undefined } | { dollars: number }

/** Finds out what a player lacks for a refused stake or gift, and whether converting dollars or a deposit helps. */
export function useMissingMoney(onOpen?: () => void) {
  const { user, refreshUser } = useAuth()
  const coin = useQuery(coinSettingsQuery)
  const purse = useQuery({ ...coinWalletQuery, enabled: user !== null })
  const settings = lastRead(coin)
  const coinBalance = lastRead(purse)?.total
  const balance = readNumber(user?.balance)
  const [price, setPrice] = useState<RefusedPrice>({ coins: 0 })
  const [isReading, setReading] = useState(false)
  const [isOpen, show] = useState(false)
  const [isDepositAsked, askForDeposit] = useState(false)

  const isInCoins = 'coins' in price
  const coins = isInCoins ? (price.shortfall ?? missingCoins(price.coins, coinBalance)) : 0
  const dollars = isInCoins ? 0 : price.dollars - (balance ?? 0)
  const need = conversionNeed(coins, settings, balance ?? 0)
  const isKnown =
    balance !== undefined && (!isInCoins || (settings !== undefined && (coinBalance !== undefined || !settings.isActive)))
  const isForDeposit = !isInCoins || isDepositAsked || (isKnown && settings?.isActive === true && !need.canConvert)
  // By the newest reads nothing is missing: the refusal's toast is enough.
  if (isOpen && isKnown && !isReading && coins <= 0 && dollars <= 0) show(false)

  const readAgain = async () => {
    setReading(true)
    await Promise.all([coin.refetch(), purse.refetch(), refreshUser()])
    setReading(false)
  }

  return {
    /** While balances and rate aren't known, the dialogs offer only to read them again. */
    isKnown,
    isReading: isReading || coin.isLoading || purse.isLoading,
    error: coin.error ?? purse.error,
    readAgain,
    settings,
    /** In dollars. Like the coins, undefined while it isn't known. */
    balance,
    coinBalance,
    /** What was refused; 0 coins before anything was. */
    price,
    need,
    /** The least deposit that helps, in dollars. */
    deposit: isInCoins ? need.deposit : Math.max(1, dollars),
    dialog: isOpen ? (isForDeposit ? ('insufficient' as const) : ('convert' as const)) : null,
    /** Reads the balances first: the refusal may mean that they have changed. */
    async open(refused: RefusedPrice) {
      await readAgain()
      onOpen?.()
      setPrice(refused)
      askForDeposit(false)
      show(true)
    },
    close: () => show(false),
    askForDeposit: () => askForDeposit(true),
  }
}
