import { useQuery, useQueryClient } from '@tanstack/react-query'
import { TriangleAlert } from 'lucide-react'
import { withdrawFromChallenge } from '@/challenges/challenge-changes'
import { challengeKey, challengeKeys, myChallengesQuery } from '@/challenges/challenge-reads'
import { type Challenge, formatChallengeAmount, readChallenge } from '@/challenges/challenge-records'
import { useChallengeShares } from '@/challenges/use-stake-outcome'
import { isUnderWay, type Withdrawal, withdrawalCost, withdrawalOf } from '@/challenges/withdrawal'
import { useWithdrawalTerms } from '@/challenges/use-stake-terms'
import { isRefusal, NotSent } from '@/core/api/request-failure'
import { useApiAction } from '@/core/actions/use-api-action'
import { percentText } from '@/core/money/money'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { DialogFooter } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { Skeleton } from '@/kit/skeleton'
import { MoneyDialog } from '@/wallet/money-dialog'
import { moneyKeys } from '@/wallet/wallet-reads'

interface ChallengeWithdrawalDialogProps {
  /** The record is read by the dialog itself, since the match may begin or end while it is open. */
  challengeId: string
  open: boolean
  onOpenChange: (open: boolean) => void
  /** Called in place of closing. */
  onWithdrawn?: () => void
}

export function ChallengeWithdrawalDialog({ challengeId, open, onOpenChange, onWithdrawn }: ChallengeWithdrawalDialogProps) {
  const { t } = useI18n()
  const close = () => onOpenChange(false)
  const { data: challenges, error, refetch } = useQuery({ ...myChallengesQuery, enabled: open })
  if (error && !challenges) {
    const [title, description] = [t('challenges.withdrawTitle'), t('challenges.withdrawWarning')]
    return (
      <MoneyDialog open={open} onOpenChange={close} isSending={false} title={title} description={description}>
        <QueryErrorState compact error={error} onRetry={() => void refetch()} />
      </MoneyDialog>
    )
  }
  const challenge = challenges?.find(({ id }) => id === challengeId)
  if (challenge === undefined) return null
  return (
    <WithdrawConfirmContent
      challenge={challenge}
      open={open && isUnderWay(challenge)}
      onClose={close}
      onWithdrawn={onWithdrawn ?? close}
    />
  )
}

interface WithdrawConfirmContentProps {
  challenge: Challenge
  open: boolean
  onClose: () => void
  onWithdrawn: () => void
}

function WithdrawConfirmContent({ challenge, open, onClose, onWithdrawn }: WithdrawConfirmContentProps) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const cache = useQueryClient()
  const { id, betAmount, currencyType } = challenge
  const kind = withdrawalOf(challenge, user?.id)
  const { shares, isAwaited } = useChallengeShares(challenge)
  const cost = withdrawalCost(kind, betAmount, shares)
  const texts = useWithdrawalTexts(kind, percentText(cost.penaltyPercent), cost.penaltyPercent > 0)
  const money = (amount: number) => <Money>{formatChallengeAmount(amount, currencyType)}</Money>

  const confirmKind = async () => {
    const answer = await cache.fetchQuery({ queryKey: challengeKey(id) }).catch((error: unknown) => {
      throw isRefusal(error) ? error : new NotSent(t('common.termsUnread'))
    })
    const fresh = readChallenge(answer)
    if (fresh === null || !isUnderWay(fresh) || withdrawalOf(fresh, user?.id) !== kind) {
      throw new NotSent(t('challenges.changedMeanwhile'))
    }
  }
  const withdraw = useApiAction(() => withdrawFromChallenge(id), {
    terms: [{ confirm: confirmKind }, useWithdrawalTerms(challenge, kind)],
    refreshes: [...challengeKeys, ...moneyKeys],
    done: { title: t('common.success'), description: t('challenges.withdrawn') },
    failed: t('challenges.unexpectedError'),
    lost: t('challenges.noAnswer'),
    then: onWithdrawn,
  })

  return (
    <MoneyDialog
      open={open}
      onOpenChange={onClose}
      isSending={withdraw.isSending}
      icon={<TriangleAlert className="text-destructive-text" aria-hidden />}
      title={<span className="text-destructive-text">{texts.title}</span>}
      description={texts.description}
    >
      {isAwaited ? (
        <Skeleton className="h-17" />
      ) : (
        <div
          className={cn('flex flex-col gap-1 rounded-lg px-4 py-3 text-sm', cost.penalty > 0 ? 'bg-destructive/12' : 'bg-muted')}
        >
          {cost.penalty > 0 ? (
            <>
              <p>
                💸 {localized('Penalty:', 'العقوبة:')} {money(cost.penalty)} ({percentText(cost.penaltyPercent)})
              </p>
              <p>
                💰 {localized('Refund:', 'سيتم استرداد:')} {money(cost.refund)} ({percentText(100 - cost.penaltyPercent)})
              </p>
            </>
          ) : (
            <p>
              ✅ {localized('Your bet amount will be fully refunded:', 'سيتم استرداد مبلغ الرهان بالكامل:')} {money(betAmount)}
            </p>
          )}
        </div>
      )}
      <DialogFooter>
        <Button variant="secondary" disabled={withdraw.isSending} onClick={onClose}>
          {t('common.cancel')}
        </Button>
        <Button
          // The match begins and leaving gets dearer: as a new button, it takes no tap that was meant for the old price.
          key={`${kind} ${cost.penalty}`}
          variant={kind === 'seat' ? 'outline' : 'destructive'}
          loading={withdraw.isBusy}
          disabled={isAwaited}
          onClick={() => withdraw.run()}
          data-testid="button-confirm-withdraw-challenge"
        >
          {texts.confirm}{' '}
          {!isAwaited && (
            <Money>
              {cost.penalty > 0 ? '-' : '+'}
              {formatChallengeAmount(cost.penalty || cost.refund, currencyType)}
            </Money>
          )}
        </Button>
      </DialogFooter>
    </MoneyDialog>
  )
}

function useWithdrawalTexts(kind: Withdrawal, percent: string, hasPenalty: boolean) {
  const { t, localized } = useI18n()
  if (kind === 'active') {
    return {
      title: localized(`Confirm Withdrawal — ${percent} Penalty`, `تأكيد الانسحاب — عقوبة ${percent}`),
      description: localized(
        `You will lose ${percent} of your stake as a penalty for withdrawing from an active challenge`,
        `سيتم خصم ${percent} من رهانك كعقوبة للانسحاب من تحدي نشط`,
      ),
      confirm: localized('Confirm Withdrawal', 'تأكيد الانسحاب'),
    }
  }
  if (kind === 'seat') {
    return {
      title: t('challenges.withdrawTitle'),
      description: t('challenges.withdrawWarning'),
      confirm: t('challenges.confirmWithdraw'),
    }
  }
  return {
    title: localized('Confirm Challenge Cancellation', 'تأكيد إلغاء التحدي'),
    description: hasPenalty
      ? t('challenges.cancelPenalty', { percent })
      : localized('Your bet amount will be fully refunded', 'سيتم استرداد مبلغ الرهان بالكامل'),
    confirm: localized('Confirm Cancellation', 'تأكيد الإلغاء'),
  }
}
