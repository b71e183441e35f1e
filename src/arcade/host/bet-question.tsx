import { formatUsd } from '@/core/money/money'
import { ConfirmDialog } from '@/core/shared/confirm-dialog'
import { useSettled } from '@/core/shared/use-settled'
import { useI18n } from '@/core/translation/i18n-provider'

interface BetQuestionProps {
  sum: number
  game: string
  onAnswer: (isAllowed: boolean) => void
}

/** Comes up in the middle of a game, so the presses of the first moments are the game's. */
export function BetQuestion({ sum, game, onAnswer }: BetQuestionProps) {
  const { localized } = useI18n()
  const isSettled = useSettled()
  const money = formatUsd(sum)
  // Between Arabic words the sign would change its side.
  const isolated = `\u2066${money}\u2069`
  return (
    <ConfirmDialog
      open
      className={isSettled ? undefined : 'pointer-events-none'}
      title={localized(`Bet ${money} in "${game}"?`, `هل تراهن بمبلغ ${isolated} في "${game}"؟`)}
      description={localized(
        'The game takes this from your balance. It asks again before a higher bet, and after bets of ten times this sum. The sum of its bets stands above it.',
        'تخصم اللعبة هذا المبلغ من رصيدك، وتسألك مجددًا قبل رهان أعلى، وبعد رهانات تبلغ عشرة أضعاف هذا المبلغ. يظهر مجموع رهاناتك فوقها.',
      )}
      confirmLabel={localized(`Bet ${money}`, `راهن بمبلغ ${isolated}`)}
      onConfirm={() => onAnswer(true)}
      onCancel={() => onAnswer(false)}
    />
  )
}
