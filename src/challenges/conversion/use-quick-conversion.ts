import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { conversionLimits, conversionNeed, isConvertible, missingCoins } from '@/challenges/conversion/conversion-need'
import type { ConversionScreen } from '@/challenges/conversion/conversion-texts'
import { usePaymentAction } from '@/core/money/use-payment-action'
import { numberOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { requestConversion } from '@/wallet/payment-requests'
import { useCoinTerms } from '@/wallet/use-money-terms'
import { coinSettingsQuery, coinWalletQuery, conversionsQuery, transactionsQuery } from '@/wallet/wallet-reads'

interface QuickConversionOptions {
  screen: ConversionScreen
  /** Before a dialog opens. */
  onOpen?: () => void
  onConverted?: () => void
}

interface Missing {
  coins: number
  fullPrice: number
  /** As the server has told it. */
  shortfall?: number | undefined
  dollars: number
}

/** The way out where a stake or a gift costs more coins than the player has. One for each screen. */
export function useQuickConversion({ screen, onOpen, onConverted }: QuickConversionOptions) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const cache = useQueryClient()
  const coin = useQuery(coinSettingsQuery)
  const settings = coin.data
  const coins = useQuery({ ...coinWalletQuery, enabled: user !== null })
  const purse = coins.data?.total
  const [missing, setMissing] = useState<Missing>({ coins: 0, fullPrice: 0, dollars: 0 })
  const [isAwaited, setAwaited] = useState(false)
  const [amount, setAmount] = useState('5')
  const [dialog, show] = useState<'convert' | 'insufficient' | null>(null)
  const balance = numberOf(user?.balance)
  const canConvert = isConvertible(amount, settings, balance)
  const need = conversionNeed(missing.coins, settings, balance)

  /** The read without which nobody knows what is missing. */
  const unread = (shortfall: number | undefined) =>
    settings === undefined ? coin : purse === undefined && shortfall === undefined ? coins : null

  function offer(fullPrice: number, shortfall: number | undefined) {
    const lacking = shortfall ?? missingCoins(fullPrice, purse)
    const found = conversionNeed(lacking, settings, balance)
    const isUnknown = unread(shortfall) !== null
    setMissing({ coins: lacking, fullPrice, shortfall, dollars: 0 })
    setAmount(found.amount)
    // A deposit helps only where dollars buy coins.
    show(isUnknown || found.canConvert || !settings?.isActive ? 'convert' : 'insufficient')
    setAwaited(isUnknown)
  }
  if (isAwaited && unread(missing.shortfall) === null) {
    if (dialog === 'convert') offer(missing.fullPrice, missing.shortfall)
    else setAwaited(false)
  }

  const conversion = usePaymentAction(
    async (dollars: string, signal) => {
      try {
        return await requestConversion(dollars, signal)
      } finally {
        // Whoever reads that it went through can stake the coins at once.
        await cache.refetchQueries({ queryKey: coinWalletQuery.queryKey })
      }
    },
    {
      terms: [useCoinTerms(true)],
      refreshes: [conversionsQuery.queryKey, transactionsQuery.queryKey],
      done: ({ isPending }) => {
        if (screen === 'challenges') {
          const description = t(isPending ? 'challenges.conversionPending' : 'challenges.conversionSuccess')
          return { title: t('common.success'), description }
        }
        const outcome = isPending
          ? localized('Conversion request submitted for review', 'تم إرسال طلب التحويل للمراجعة')
          : localized('Project currency balance was updated successfully.', 'تمت إضافة رصيد عملة المشروع بنجاح.')
        // The gift was refused for want of these coins, and nothing sends it by itself.
        const description = missing.coins > 0 ? `${t('challenge.giftStillToSend')} ${outcome}` : outcome
        return { title: localized('Converted', 'تم التحويل'), description }
      },
      onUncertain: () => show(null),
      then: () => {
        show(null)
        onConverted?.()
      },
    },
  )

  return {
    screen,
    settings: coin,
    /** Offers nothing before it is there. */
    awaited: isAwaited ? unread(missing.shortfall) : settings === undefined ? coin : null,
    need: missing.dollars > 0 ? { ...need, deposit: missing.dollars } : need,
    dialog,
    show,
    limits: conversionLimits(settings),
    balance,
    /** Absent while it isn't known: then the server judges. */
    coinBalance: purse,
    isCoinBalanceAwaited: coins.isLoading,
    /** Offers to convert what is missing for a price in coins; the server may have told how much that is. */
    open: (price: number, shortfall?: number) => {
      onOpen?.()
      offer(price, shortfall)
    },
    /** Only dollars are missing. */
    openInsufficient: (dollars: number) => {
      setMissing((before) => ({ ...before, dollars: Math.max(1, dollars) }))
      show('insufficient')
    },
    /** As it was typed, in dollars. */
    amount,
    setAmount,
    /** The dollars to convert for so many missing coins. */
    suggestionFor: (missingCoins: number) => conversionNeed(missingCoins, settings, balance).amount,
    canConvert,
    convert: () => {
      if (canConvert) conversion.run(amount.trim())
    },
    isConverting: conversion.isBusy,
  }
}

export type QuickConversion = ReturnType<typeof useQuickConversion>
