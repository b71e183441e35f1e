import { useSettled } from '@/core/shared/use-settled'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface DoubleOfferProps {
  /** The cube's value once the double is accepted. */
  value: number
  /** What the match was entered with; absent where nothing was. */
  stake?: string
  disabled: boolean
  onAccept?: () => void
  onDecline?: () => void
}

/** Away from the dice and their buttons, and with the price of each answer. */
export function DoubleOffer({ value, stake, disabled, onAccept, onDecline }: DoubleOfferProps) {
  const { t, localized, dir } = useI18n()
  const isSettled = useSettled()
  return (
    <section
      dir={dir}
      role="group"
      aria-label={t('backgammon.double')}
      className="flex animate-enter flex-wrap items-center gap-3 rounded-lg border border-warning/40 bg-card p-3"
    >
      <p role="status" className="min-w-0 flex-1 basis-56 text-sm">
        <span className="block font-semibold">
          {localized(`Your opponent doubles to ${value}.`, `يضاعف منافسك إلى ${value}.`)}
        </span>
        <span className="text-muted-foreground">
          {stake === undefined
            ? localized(
                `Accept, and the match goes on at ${value}. Decline, and you lose it now.`,
                `إن قبلت تستمر المباراة على ${value}، وإن رفضت تخسرها الآن.`,
              )
            : localized(
                `Accept, and the match goes on: the stake stays ${stake}. Decline, and you lose the match and the whole ${stake} now.`,
                `إن قبلت تستمر المباراة ويبقى الرهان \u2068${stake}\u2069. وإن رفضت تخسر الآن المباراة والرهان كله: \u2068${stake}\u2069.`,
              )}
        </span>
      </p>
      <div className="flex gap-2 max-sm:w-full max-sm:*:flex-1">
        <Button variant="outline" disabled={disabled || !isSettled} onClick={onDecline} data-testid="button-decline-double">
          {t('backgammon.decline')}
        </Button>
        <Button disabled={disabled || !isSettled} onClick={onAccept} data-testid="button-accept-double">
          {t('backgammon.accept')}
        </Button>
      </div>
    </section>
  )
}
