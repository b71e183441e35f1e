import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface TurnActionsProps {
  disabled: boolean
  /** Each one only while it can be done. */
  onDouble?: () => void
  onDecline?: () => void
  onAccept?: () => void
  onRoll?: () => void
}

export function TurnActions({ disabled, onDouble, onDecline, onAccept, onRoll }: TurnActionsProps) {
  const { t } = useI18n()
  return (
    <div className="flex items-center justify-end gap-2 [grid-area:actions]">
      {onDouble && (
        <Button variant="secondary" disabled={disabled} onClick={onDouble} data-testid="button-offer-double">
          {t('backgammon.double')}
        </Button>
      )}
      {onDecline && (
        <Button variant="secondary" disabled={disabled} onClick={onDecline} data-testid="button-decline-double">
          {t('backgammon.decline')}
        </Button>
      )}
      {onAccept && (
        <Button disabled={disabled} onClick={onAccept} data-testid="button-accept-double">
          {t('backgammon.accept')}
        </Button>
      )}
      {onRoll && (
        <Button disabled={disabled} onClick={onRoll} data-testid="button-roll-dice">
          {t('backgammon.rollDice')}
        </Button>
      )}
    </div>
  )
}
