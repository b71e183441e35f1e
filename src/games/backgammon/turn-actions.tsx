import { useI18n } from '@/core/translation/i18n-provider'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import { Button } from '@/kit/button'

interface TurnActionsProps {
  disabled: boolean
  /** Each one only while it can be done. */
  onDouble?: () => void
  onRoll?: () => void
}

export function TurnActions({ disabled, onDouble, onRoll }: TurnActionsProps) {
  const { t } = useI18n()
  return (
    // Long words need two lines.
    <div className="flex min-w-0 items-center justify-end gap-2 leading-tight *:min-w-0 *:shrink *:wrap-anywhere max-[20rem]:*:px-2 [grid-area:actions]">
      {onDouble && (
        <Button ref={leavesFocusToBoard} variant="secondary" disabled={disabled} onClick={onDouble} data-testid="button-offer-double">
          {t('backgammon.double')}
        </Button>
      )}
      {onRoll && (
        <Button ref={leavesFocusToBoard} disabled={disabled} onClick={onRoll} data-testid="button-roll-dice">
          {t('backgammon.rollDice')}
        </Button>
      )}
    </div>
  )
}
