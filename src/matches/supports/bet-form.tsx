import { type Challenge, isCoinStake } from '@/challenges/challenge-records'
import { wholeCents } from '@/core/money/money'
import { ProjectCurrencySymbol } from '@/core/money/project-currency'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { type SupportMode, supportRate } from '@/matches/supports/support-rules'
import type { SupportBet } from '@/matches/supports/use-support-bet'
import { SumFormRow } from '@/wallet/sum-form-row'

const QUICK_AMOUNTS = [5, 10, 25, 50, 100]

interface BetFormProps {
  challenge: Challenge
  bet: SupportBet
  /** The match is followed live: no bet is taken on an old position. */
  isLive: boolean
}

/** How much, at which rate, and what it would pay. */
export function BetForm({ challenge, bet, isLive }: BetFormProps) {
  const { t, localized } = useI18n()
  const { odds, amountText, balance, sumTrouble, isSending } = bet
  const isCoins = isCoinStake(challenge)
  const amount = numberIn(amountText)
  return (
    <form
      className="flex flex-col gap-4"
      onSubmit={(event) => {
        event.preventDefault()
        bet.submit()
      }}
    >
      <ModeTabs bet={bet} />
      <SumFormRow
        id="support-amount"
        label={
          isCoins
            ? localized('Support Amount (Project Currency)', 'مبلغ الدعم (عملة المشروع)')
            : localized('Support Amount (USD)', 'مبلغ الدعم (USD)')
        }
        value={amountText}
        onValueChange={bet.setAmountText}
        currency={isCoins ? 'QDC' : 'USD'}
        available={{ label: t('wallet.availableBalance'), amount: balance === undefined ? '–' : bet.moneyText(balance) }}
        error={sumTrouble}
        placeholder={`${odds?.minSupportAmount ?? 1} - ${odds?.maxSupportAmount ?? 1000}`}
        quickAmounts={QUICK_AMOUNTS.map((amount) => ({
          value: String(amount),
          label: isCoins ? <CoinSum amount={amount} /> : `$${amount}`,
          testId: `quick-amount-${amount}`,
        }))}
        data-testid="input-support-amount"
      />
      <Estimate bet={bet} />
      {!isLive && (
        <Notice tone="warning">
          {t('challenge.supportWaits')}
        </Notice>
      )}
      <div className="flex flex-wrap gap-2">
        <Button variant="secondary" disabled={isSending} onClick={bet.clear} data-testid="button-cancel-support">
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button
          type="submit"
          className="flex-1 px-2"
          disabled={!isLive || amountText === '' || (amount ?? 1) <= 0}
          loading={isSending}
          data-testid="button-add-support"
        >
          {localized('Add Support', 'أضف الدعم')} {amount && !sumTrouble ? <Money>{bet.moneyText(amount)}</Money> : null}
        </Button>
      </div>
      {odds && <Limits bet={bet} odds={odds} />}
    </form>
  )
}

function CoinSum({ amount }: { amount: number }) {
  return (
    <span dir="ltr" className="inline-flex items-center gap-1">
      <ProjectCurrencySymbol />
      {amount}
    </span>
  )
}

function ModeTabs({ bet }: { bet: SupportBet }) {
  const { t, localized } = useI18n()
  const rate = supportRate(bet.odds, 1, 'instant').toFixed(2)
  const waiting = localized(
    'Dynamic rate based on player performance - wait for match end',
    'معدل ربح ديناميكي حسب أداء اللاعب - انتظر نهاية المباراة',
  )
  if (bet.odds?.allowsInstant === false) return <p className="text-sm text-muted-foreground">{waiting}</p>
  return (
    <Tabs value={bet.mode} onValueChange={(mode) => bet.setMode(mode as SupportMode)} className="gap-2">
      <TabsList className="sm:self-stretch">
        <TabsTrigger value="instant" data-testid="tab-instant">
          {localized('Instant', 'فوري')}
        </TabsTrigger>
        <TabsTrigger value="wait_for_match" data-testid="tab-wait">
          {localized('Wait for Match', 'انتظر مقابل')}
        </TabsTrigger>
      </TabsList>
      <TabsContent value="instant" className="text-sm text-muted-foreground">
        {t('challenge.fixedRate', { rate })}
      </TabsContent>
      <TabsContent value="wait_for_match" className="text-sm text-muted-foreground">
        {waiting}
      </TabsContent>
    </Tabs>
  )
}

/** Shown before an amount is typed: if it appeared later, it would move the buttons below under the player's finger. */
function Estimate({ bet }: { bet: SupportBet }) {
  const { localized } = useI18n()
  if (bet.seat === null) return null
  const amount = numberIn(bet.amountText) ?? 0
  const rate = bet.rateOf(bet.seat)
  const winnings = amount > 0 ? bet.moneyText(wholeCents(amount * rate)) : '–'
  return (
    <div
      className="flex flex-wrap items-baseline justify-between gap-x-4 gap-y-1 rounded-md bg-success/10 px-4 py-3"
      data-testid="support-estimate"
    >
      <span className="text-sm">{localized('Potential Winnings:', 'الربح المحتمل:')}</span>
      <Money tone={amount > 0 ? 'success' : 'muted'} className="text-lg font-semibold">
        {winnings}
      </Money>
      <p className="basis-full text-xs text-muted-foreground">
        <Money>{amount > 0 ? `${bet.moneyText(amount)} × ${rate.toFixed(2)} = ${winnings}` : `× ${rate.toFixed(2)}`}</Money>
      </p>
    </div>
  )
}

function Limits({ bet, odds }: { bet: SupportBet; odds: NonNullable<SupportBet['odds']> }) {
  const { localized } = useI18n()
  return (
    <p className="text-xs text-muted-foreground">
      {localized('House fee:', 'رسوم المنصة:')} <bdi>{odds.houseFeePercent}%</bdi> • {localized('Min:', 'الحد الأدنى:')}{' '}
      <Money>{bet.moneyText(odds.minSupportAmount)}</Money> • {localized('Max:', 'الحد الأقصى:')}{' '}
      <Money>{bet.moneyText(odds.maxSupportAmount)}</Money>
    </p>
  )
}
