import { formatChallengeAmount } from '@/challenges/challenge-records'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import type { CreateFieldsProps } from '@/challenges/create/game-options'
import { useOwnSum } from '@/challenges/use-own-sum'
import { ProjectCurrencySymbol } from '@/core/money/project-currency'
import { useI18n } from '@/core/translation/i18n-provider'
import { Choice } from '@/kit/choice'
import { SumFormRow } from '@/wallet/sum-form-row'

interface StakeFieldsProps extends CreateFieldsProps {
  conversion: QuickConversion
  /** The sum is a fee that nobody can change. */
  isFee: boolean
  isMissing: boolean
  projectOnly: boolean
  dollarsOnly: boolean
}

export function StakeFields({ form, change, conversion, isFee, isMissing, projectOnly, dollarsOnly }: StakeFieldsProps) {
  const { t, localized } = useI18n()
  const isInCoins = form.currency === 'project'
  const balance = isInCoins ? conversion.coinBalance : conversion.balance
  const own = useOwnSum(form.currency)(balance ?? 0)
  const available = balance === undefined ? '–' : `${formatChallengeAmount(balance, form.currency)}${own ? ` (${own})` : ''}`
  return (
    <>
      <SumFormRow
        id="challenge-stake"
        label={isFee ? localized('Fee', 'الرسوم') : t('challenges.stakeAmount')}
        placeholder="10.00"
        value={form.stake}
        error={isMissing && t('challenges.fillAll')}
        onValueChange={(stake) => change({ stake })}
        disabled={isFee}
        currency={isInCoins ? <ProjectCurrencySymbol className="size-5" /> : 'USD'}
        available={{ label: t('wallet.availableBalance'), amount: available }}
        data-testid="input-stake-amount"
      />
      {projectOnly && (
        <p className="text-sm text-muted-foreground">
          {localized(
            'Current platform policy requires project currency for gameplay and gift purchases.',
            'وضع المنصة الحالي يفرض عملة المشروع للعب وشراء الهدايا.',
          )}
        </p>
      )}
      {!projectOnly && !dollarsOnly && (
        <Choice
          label={localized('Stake Currency', 'عملة الرهان')}
          chosen={form.currency}
          onChoose={(currency) => change({ currency })}
          options={[
            { value: 'usd', label: 'USD' },
            {
              value: 'project',
              label: (
                <>
                  <ProjectCurrencySymbol /> {localized('Project', 'عملة المشروع')}
                </>
              ),
            },
          ]}
        />
      )}
    </>
  )
}
