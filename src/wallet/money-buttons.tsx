import { useQuery } from '@tanstack/react-query'
import { ArrowDownToLine, ArrowUpFromLine, Handshake } from 'lucide-react'
import { useLocation } from 'wouter'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { withdrawalMethodsQuery } from '@/wallet/wallet-reads'

interface MoneyButtonsProps {
  deposit: string
  withdraw: string
  onOpen: (modal: 'deposit' | 'withdraw') => void
}

/** The ways in and out; trading, where nothing can be paid out. */
export function MoneyButtons({ deposit, withdraw, onOpen }: MoneyButtonsProps) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const { data: methods, isPending } = useQuery(withdrawalMethodsQuery)
  const hasNoMethods = methods?.length === 0
  return (
    <div className="flex w-full flex-wrap gap-2 *:grow *:basis-34 sm:w-auto sm:*:grow-0 sm:*:basis-auto">
      <Button onClick={() => onOpen('deposit')} data-testid="button-deposit">
        <ArrowDownToLine aria-hidden /> {deposit}
      </Button>
      <Button
        variant="outline"
        disabled={isPending || hasNoMethods}
        onClick={() => onOpen('withdraw')}
        data-testid="button-withdraw"
      >
        <ArrowUpFromLine aria-hidden /> {withdraw}
      </Button>
      {hasNoMethods && (
        <Button variant="secondary" onClick={() => navigate('/p2p')} data-testid="button-go-p2p">
          <Handshake aria-hidden /> {t('nav.p2p')}
        </Button>
      )}
    </div>
  )
}
