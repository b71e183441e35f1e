import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { type ConversionNeed, conversionLimits, conversionNeed, isConvertible } from '@/challenges/conversion/conversion-need'
import type { ConversionScreen } from '@/challenges/conversion/conversion-texts'
import { useMissingMoney } from '@/challenges/conversion/use-missing-money'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { within } from '@/core/api/within'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { forgetErrors } from '@/kit/toast-manager'
import { requestConversion } from '@/wallet/payment-requests'
import { useCoinTerms } from '@/wallet/use-money-terms'
import { coinWalletQuery, conversionsQuery, transactionsQuery } from '@/wallet/wallet-reads'

const LONGEST_READING = 8000
const purse = { queryKey: coinWalletQuery.queryKey }

interface QuickConversionOptions {
  screen: ConversionScreen
  /** Before a dialog opens. */
  onOpen?: () => void
  onConverted?: () => void
}

/** Buys coins with dollars where a stake or a gift costs more than the player has. One for each screen. */
export function useQuickConversion({ screen, onOpen, onConverted }: QuickConversionOptions) {
  const { t, localized } = useI18n()
  const cache = useQueryClient()
  const [typed, setTyped] = useState<{ amount: string; price: object | number }>()
  const missing = useMissingMoney(onOpen)
  const { settings, balance = 0, price, close } = missing

  const forgetPurse = () => void cache.resetQueries(purse)
  const conversion = usePaymentAction(
    async (dollars: string, signal) => {
      try {
        return await requestConversion(dollars, signal)
      } finally {
        // The new balance is there before the toast: a player who reads "Converted" stakes the coins at once. While the purse
        // stays silent it isn't known, and the same coins aren't offered again.
        await within(LONGEST_READING, () => cache.refetchQueries(purse)).catch(forgetPurse)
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
        const description = 'coins' in price && price.coins > 0 ? `${t('challenge.giftStillToSend')} ${outcome}` : outcome
        return { title: localized('Converted', 'تم التحويل'), description }
      },
      onUncertain: () => {
        forgetPurse()
        close()
      },
      // A refusal doesn't always name a price: what was typed for this one isn't offered for the next.
      clear: () => setTyped(undefined),
      then: () => {
        forgetErrors()
        close()
        onConverted?.()
      },
    },
  )

  const sent = conversion.isSending ? conversion.pendingInput : undefined
  /** Buys what a price needs. A sum typed for one price isn't offered for the next: that begins with its own. */
  const buying = (need: ConversionNeed, forPrice: object | number) => {
    const amount = sent ?? (typed?.price === forPrice ? typed.amount : need.amount)
    const canConvert = isConvertible(amount, settings, balance)
    return {
      need,
      /** In dollars, as the field, the button and the request have it. */
      amount,
      setAmount: (text: string) => setTyped({ amount: text, price: forPrice }),
      canConvert,
      convert: () => {
        if (canConvert) conversion.run(amount.trim())
      },
    }
  }
  const refused = buying(missing.need, price)

  return {
    ...missing,
    ...refused,
    /** The same for a stake that is still being written, and lacks so many coins. */
    forCoins: (coins: number) => buying(conversionNeed(coins, settings, balance), coins),
    screen,
    /** The least deposit that helps, also for a typed sum that is more than the missing coins cost. */
    deposit: 'coins' in price ? Math.max(missing.deposit, (numberIn(refused.amount) ?? 0) - balance) : missing.deposit,
    limits: conversionLimits(settings),
    isConverting: conversion.isSending,
  }
}

export type QuickConversion = ReturnType<typeof useQuickConversion>
