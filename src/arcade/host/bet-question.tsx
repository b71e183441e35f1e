import { useEffect, useState } from 'react'
import { formatUsd } from '@/core/money/money'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { leftToRight } from '@/core/translation/isolated'

/** Longer than the pause between two taps of any game, in milliseconds. */
const LONGEST_PAUSE = 1500

/** False until nobody has pressed for that long: a player may still be tapping in the game. */
function useIsQuiet(): boolean {
  const [isQuiet, setQuiet] = useState(false)
  useEffect(() => {
    const settle = () => setTimeout(() => setQuiet(true), LONGEST_PAUSE)
    let timer = settle()
    const startAnew = () => {
      clearTimeout(timer)
      timer = settle()
    }
    window.addEventListener('pointerdown', startAnew, true)
    return () => {
      clearTimeout(timer)
      window.removeEventListener('pointerdown', startAnew, true)
    }
  }, [])
  return isQuiet
}

interface BetQuestionProps {
  sum: number
  game: string
  onAnswer: (isAllowed: boolean) => void
}

/** Comes up in the middle of a game, so the presses of the first moments are the game's. */
export function BetQuestion({ sum, game, onAnswer }: BetQuestionProps) {
  const { t, dir } = useI18n()
  const isQuiet = useIsQuiet()
  // Between Arabic words the dollar sign would change its side.
  const money = dir === 'rtl' ? leftToRight(formatUsd(sum)) : formatUsd(sum)
  return (
    <ConfirmDialog
      open
      className={isQuiet ? undefined : 'pointer-events-none [&_button]:opacity-50'}
      title={t('arcade.betQuestion', { money, game })}
      description={t('arcade.betTerms')}
      confirmLabel={t('arcade.placeBet', { money })}
      onConfirm={() => onAnswer(true)}
      onCancel={() => onAnswer(false)}
    />
  )
}
