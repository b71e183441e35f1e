/*
 * Asks a player to accept or decline a double. The text names the stake where one was given and
 * otherwise the new cube value, and the two buttons hand the answer to the callbacks without
 * keeping any state here. The alert role lets screen readers announce the offer when it appears.
 */
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import { Button } from '@/kit/button'

interface DoubleOfferProps {
  /** The cube's value once the double is accepted. */
  value: number
  /** What the match was entered with; absent where nothing was. */
  stake?: string
  /**
   * Locks both answers together; the offer stays readable.
   */
  disabled: boolean
  onAccept?: () => void
  onDecline?: () => void
}

/** Away from the dice: a press that was meant to roll must not answer the offer. */
export function DoubleOffer({ value, stake, disabled, onAccept, onDecline }: DoubleOfferProps) {
  // The direction is set on the section itself, so the offer follows the language whatever
  // surrounds it. The stake sits in a bdi element, which keeps its own direction from reordering
  // the sentence around it.
  const { t, dir } = useI18n()
  return (
    <section
      ref={leavesFocusToBoard}
      dir={dir}
      role="group"
      aria-label={t('backgammon.double')}
      className="opens flex animate-enter flex-wrap items-center gap-3 rounded-lg border border-warning/40 bg-card p-3 sideways:-order-1 sideways:gap-y-2 sideways:p-2"
    >
      <p role="alert" className="min-w-0 flex-1 basis-56 text-sm">
        <span className="block font-semibold">
          {t('backgammon.opponentDoubles', { value })}
        </span>
        <span className="text-muted-foreground">
          {stake === undefined ? (
            t('backgammon.doubleAnswers', { value })
          ) : (
            <FilledText text={t('backgammon.doubleAnswersStake')} parts={{ stake: <bdi>{stake}</bdi> }} />
          )}
        </span>
      </p>
      <div className="flex gap-2 max-sm:w-full max-sm:*:flex-1">
        <Button variant="outline" disabled={disabled} onClick={onDecline} data-testid="button-decline-double">
          {t('backgammon.decline')}
        </Button>
        <Button disabled={disabled} onClick={onAccept} data-testid="button-accept-double">
          {t('backgammon.accept')}
        </Button>
      </div>
    </section>
  )
}
