import { useHiddenBalance } from '@/core/money/hidden-balance'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import type { Tone } from '@/kit/tone-style'
import { useWalletMoney } from '@/wallet/use-wallet-money'

const totals: { label: TranslationKey; field: 'totalDeposited' | 'totalWithdrawn' | 'totalWagered' | 'totalWon'; tone: Tone }[] =
  [
    { label: 'wallet.totalDeposited', field: 'totalDeposited', tone: 'success' },
    { label: 'wallet.totalWithdrawn', field: 'totalWithdrawn', tone: 'destructive' },
    { label: 'wallet.totalWagered', field: 'totalWagered', tone: 'default' },
    { label: 'wallet.totalWon', field: 'totalWon', tone: 'primary' },
  ]

export function QuickStats() {
  const { t } = useI18n()
  const { user, fromDollars } = useWalletMoney()
  const { isHidden } = useHiddenBalance()
  return (
    <Card className="gap-1">
      <CardHeader>
        <CardTitle>{t('wallet.quickStats')}</CardTitle>
      </CardHeader>
      <CardContent>
        <DetailList>
          {totals.map(({ label, field, tone }) => (
            <Detail key={field} label={t(label)} className="flex-wrap gap-y-0">
              <Money tone={tone}>{isHidden ? '***' : fromDollars(user?.[field])}</Money>
            </Detail>
          ))}
        </DetailList>
      </CardContent>
    </Card>
  )
}
