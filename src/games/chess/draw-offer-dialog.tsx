/*
 * Shows an incoming draw offer as an inline panel with a button to decline and one to accept, and
 * nothing while `isOpen` is false. It keeps no state: a press only calls its callback, so the
 * panel stays until the caller turns `isOpen` off.
 */
import { Handshake } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import { Button } from '@/kit/button'

interface DrawOfferDialogProps {
  isOpen: boolean
  onAccept: () => void
  onDecline: () => void
  /** Not shown: a match has one opponent. */
  opponentName?: string
}

/** Beside the board, never over it: the offer may come just as the player is about to move. */
export function DrawOfferDialog({ isOpen, onAccept, onDecline }: DrawOfferDialogProps) {
  const { t } = useI18n()
  // Has to come after the hook: React needs the same hooks in the same order on every render.
  if (!isOpen) return null
  // The text is an alert because nothing else draws a screen reader to a panel that takes no
  // focus.
  return (
    <section
      ref={leavesFocusToBoard}
      role="group"
      aria-label={t('chess.offerDraw')}
      className="opens flex animate-enter flex-wrap items-center gap-3 rounded-lg border border-warning/40 bg-card p-3"
    >
      <Handshake className="size-5 shrink-0 text-warning" aria-hidden />
      <p role="alert" className="min-w-0 flex-1 basis-40 text-sm font-medium">
        {t('chess.drawOfferReceived')}
      </p>
      <div className="flex gap-2 max-sm:w-full max-sm:*:flex-1">
        <Button variant="secondary" data-testid="button-decline-draw" onClick={onDecline}>
          {t('chess.declineDraw')}
        </Button>
        <Button data-testid="button-accept-draw" onClick={onAccept}>
          {t('chess.acceptDraw')}
        </Button>
      </div>
    </section>
  )
}
