import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { conversionLimits, conversionNeed, isConvertible, missingCoins } from '@/challenges/conversion/conversion-need'
import type { ConversionScreen } from '@/challenges/conversion/conversion-texts'
import { lastRead } from '@/core/api/last-read'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { numberIn } from '@/core/helpers/typed-number'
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

/** What a refusal was about: a price in coins, of which the server may have told what is missing, or one in dollars. */
type Refused = { coins: number; shortfall?: number | undefined } | { dollars: number }

/** The way out where a stake or a gift costs more than the player has. One for each screen. */
export function useQuickConversion({ screen, onOpen, onConverted }: QuickConversionOptions) {
  const { t, localized } = useI18n()
  const { user, refreshUser } = useAuth()
  const cache = useQueryClient()
  const coin = useQuery(coinSettingsQuery)
  const coins = useQuery({ ...coinWalletQuery, enabled: user !== null })
  const settings = lastRead(coin)
  const purse = lastRead(coins)?.total
  const balance = readNumber(user?.balance)
  const [refused, setRefused] = useState<Refused>({ coins: 0 })
  const [isReading, setReading] = useState(false)
  const [isOpen, show] = useState(false)
  const [isDepositAsked, askForDeposit] = useState(false)
  const [typed, setAmount] = useState<string>()

  const inCoins = 'coins' in refused
  const missing = inCoins ? (refused.shortfall ?? missingCoins(refused.coins, purse)) : 0
  const need = conversionNeed(missing, settings, balance ?? 0)
  const amount = typed ?? (missing > 0 ? need.amount : '5')
  const lacking = (inCoins ? (numberIn(amount) ?? 0) : refused.dollars) - (balance ?? 0)
  const canConvert = isConvertible(amount, settings, balance ?? 0)
  const isKnown = balance !== undefined && (!inCoins || (settings !== undefined && (purse !== undefined || !settings.isActive)))
  const isForDeposit = !inCoins || isDepositAsked || (isKnown && settings?.isActive === true && !need.canConvert)
  // It was there after all: the refusal is all there is to tell.
  if (isOpen && isKnown && !isReading && (inCoins ? missing : lacking) <= 0) show(false)

  const readAgain = async () => {
    setReading(true)
    await Promise.all([coin.refetch(), coins.refetch(), refreshUser()])
    setReading(false)
  }
  /** Offers what is missing by what is read from here on: what was known before has led to the refusal. */
  const open = async (what: Refused) => {
    await readAgain()
    onOpen?.()
    setRefused(what)
    setAmount(undefined)
    askForDeposit(false)
    show(true)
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
        const description = inCoins && refused.coins > 0 ? `${t('challenge.giftStillToSend')} ${outcome}` : outcome
        return { title: localized('Converted', 'تم التحويل'), description }
      },
      onUncertain: () => show(false),
      then: () => {
        show(false)
        onConverted?.()
      },
    },
  )

  return {
    screen,
    /** Without them nothing is offered but to read again. */
    isKnown,
    isReading: isReading || coin.isLoading || coins.isLoading,
    error: coin.error ?? coins.error,
    readAgain,
    settings,
    need,
    /** The least deposit that helps, in dollars. */
    deposit: Math.max(1, inCoins ? need.deposit : 0, lacking),
    dialog: isOpen ? (isForDeposit ? ('insufficient' as const) : ('convert' as const)) : null,
    close: () => show(false),
    limits: conversionLimits(settings),
    /** In dollars; like the coins absent while it isn't known. */
    balance,
    coinBalance: purse,
    open,
    askForDeposit: () => askForDeposit(true),
    /** As it was typed, in dollars. */
    amount,
    setAmount,
    /** The dollars to convert for so many missing coins. */
    suggestionFor: (coinsToBuy: number) => conversionNeed(coinsToBuy, settings, balance ?? 0).amount,
    canConvert,
    convert: () => {
      if (canConvert) conversion.run(amount.trim())
    },
    isConverting: conversion.isSending,
  }
}

export type QuickConversion = ReturnType<typeof useQuickConversion>
