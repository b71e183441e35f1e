import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { conversionLimits, conversionNeed, type ConversionNeed, isConvertible } from '@/competition/conversion/conversion-need'
import type { ConversionScreen } from '@/competition/conversion/conversion-texts'
import { usePaymentAction } from '@/core/money/use-payment-action'
import { readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { conversionRefreshes, requestConversion } from '@/wallet/payment-requests'
import { coinSettingsQuery, coinWalletQuery, paymentMethodsQuery } from '@/wallet/wallet-reads'

interface QuickConversionOptions {
  screen: ConversionScreen
  /** Runs before a dialog opens, for what would lie over it. */
  onOpen?: () => void
  onConverted?: () => void
}

const NOTHING: ConversionNeed = { coins: 0, dollars: 0 }

/** What a screen offers when coins are missing: one instance for each screen, with its dialogs. */
export function useQuickConversion({ screen, onOpen, onConverted }: QuickConversionOptions) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const enabled = user !== null
  const { data: settings } = useQuery(coinSettingsQuery)
  const { data: wallet } = useQuery({ ...coinWalletQuery, enabled })
  const { data: methods = [] } = useQuery({ ...paymentMethodsQuery, enabled })
  const balance = readNumber(user?.balance) ?? 0
  const [need, setNeed] = useState(NOTHING)
  const [amount, setAmount] = useState('5')
  const [dialog, setDialog] = useState<'conversion' | 'insufficient' | null>(null)

  const { run, isPending: isConverting } = usePaymentAction(requestConversion, {
    done: ({ isPending }) =>
      screen === 'challenges'
        ? { title: t('common.success'), description: t(isPending ? 'challenges.conversionPending' : 'challenges.conversionSuccess') }
        : {
            title: localized('Converted', 'تم التحويل'),
            description: isPending
              ? localized('Conversion request submitted for review', 'تم إرسال طلب التحويل للمراجعة')
              : localized('Project currency balance was updated successfully.', 'تمت إضافة رصيد عملة المشروع بنجاح.'),
          },
    refreshes: conversionRefreshes,
    then: () => {
      setDialog(null)
      onConverted?.()
    },
  })

  const canConvert = !isConverting && isConvertible(amount, settings, balance)
  return {
    screen,
    settings,
    limits: conversionLimits(settings),
    balance,
    coinBalance: wallet?.total ?? 0,
    canTrade: methods.some(({ isOpen }) => isOpen),
    need,
    dialog,
    showDialog: setDialog,
    amount,
    setAmount,
    canConvert,
    isConverting,
    convert: () => {
      if (canConvert) run(amount)
    },
    /** For a stake or gift that lacks so many coins; `floor` is its full price in coins. */
    open: (missing: number, floor = 0) => {
      const shortfall = conversionNeed(missing, floor, settings, balance)
      onOpen?.()
      setNeed(shortfall)
      setAmount(shortfall.amount)
      setDialog(shortfall.canConvert ? 'conversion' : 'insufficient')
    },
    /** For a stake in dollars above the balance. */
    openInsufficient: (dollars: number) => {
      onOpen?.()
      setNeed({ coins: 0, dollars })
      setDialog('insufficient')
    },
  }
}

export type QuickConversion = ReturnType<typeof useQuickConversion>
