import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { conversionLimits, conversionNeed, isConvertible } from '@/challenges/conversion/conversion-need'
import type { ConversionScreen } from '@/challenges/conversion/conversion-texts'
import { usePaymentAction } from '@/core/money/use-payment-action'
import { numberOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { rateChangedText, requestConversion } from '@/wallet/payment-requests'
import { coinSettingsQuery, coinWalletQuery, conversionsQuery, transactionsQuery } from '@/wallet/wallet-reads'

interface QuickConversionOptions {
  screen: ConversionScreen
  /** Before a dialog opens. */
  onOpen?: () => void
  onConverted?: () => void
}

/** The way out where a stake or a gift costs more coins than the player has. One for each screen. */
export function useQuickConversion({ screen, onOpen, onConverted }: QuickConversionOptions) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const cache = useQueryClient()
  const { data: settings } = useQuery(coinSettingsQuery)
  const coins = useQuery({ ...coinWalletQuery, enabled: user !== null })
  const [need, setNeed] = useState({ coins: 0, dollars: 0, amount: '5' })
  const [amount, setAmount] = useState('5')
  const [dialog, show] = useState<'convert' | 'insufficient' | null>(null)
  const balance = numberOf(user?.balance)
  const canConvert = isConvertible(amount, settings, balance)

  const conversion = usePaymentAction(
    async (request: Parameters<typeof requestConversion>[0], signal) => {
      try {
        return await requestConversion(request, signal)
      } finally {
        // Whoever reads that it went through can stake the coins at once.
        await cache.refetchQueries({ queryKey: coinWalletQuery.queryKey })
      }
    },
    {
      refreshes: [conversionsQuery.queryKey, transactionsQuery.queryKey],
      done: ({ isPending }) => {
        if (screen === 'challenges') {
          const description = t(isPending ? 'challenges.conversionPending' : 'challenges.conversionSuccess')
          return { title: t('common.success'), description }
        }
        return {
          title: localized('Converted', 'تم التحويل'),
          description: isPending
            ? localized('Conversion request submitted for review', 'تم إرسال طلب التحويل للمراجعة')
            : localized('Project currency balance was updated successfully.', 'تمت إضافة رصيد عملة المشروع بنجاح.'),
        }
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
    need,
    dialog,
    show,
    limits: conversionLimits(settings),
    balance,
    /** 0 while it isn't known. */
    coinBalance: coins.data?.total ?? 0,
    isCoinBalanceKnown: coins.data !== undefined,
    isCoinBalanceAwaited: coins.isLoading,
    /** Offers to convert what so many missing coins cost, or the full price that they are a part of. */
    open: (missingCoins: number, fullPrice = 0) => {
      const found = conversionNeed(missingCoins, fullPrice, settings, balance)
      onOpen?.()
      setNeed(found)
      setAmount(found.amount)
      show(found.canConvert ? 'convert' : 'insufficient')
    },
    /** Only dollars are missing. */
    openInsufficient: (dollars: number) => {
      setNeed({ coins: 0, dollars, amount })
      show('insufficient')
    },
    /** As it was typed, in dollars. */
    amount,
    setAmount,
    /** The dollars to convert for so many missing coins. */
    suggestionFor: (missingCoins: number) => conversionNeed(missingCoins, 0, settings, balance).amount,
    canConvert,
    convert: () => {
      if (canConvert && settings)
        conversion.run({ dollars: amount.trim(), terms: settings, changed: localized(...rateChangedText) })
    },
    isConverting: conversion.isPending,
  }
}

export type QuickConversion = ReturnType<typeof useQuickConversion>
