import { useI18n } from '@/core/translation/i18n-provider'
import {
  AlertDialog,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
} from '@/kit/alert-dialog'
import { Button } from '@/kit/button'

export interface DrawOfferDialogProps {
  isOpen: boolean
  onAccept: () => void
  onDecline: () => void
  opponentName?: string
}

/** An offer wants an answer: only its caller closes the dialog. */
export function DrawOfferDialog({ isOpen, onAccept, onDecline }: DrawOfferDialogProps) {
  const { t, dir } = useI18n()
  return (
    <AlertDialog open={isOpen} onOpenChange={() => {}}>
      <AlertDialogContent dir={dir}>
        <AlertDialogHeader>
          <AlertDialogTitle ref={takeFocus} tabIndex={-1} className="outline-none">
            {t('chess.offerDraw')}
          </AlertDialogTitle>
          <AlertDialogDescription>{t('chess.drawOfferReceived')}</AlertDialogDescription>
        </AlertDialogHeader>
        <AlertDialogFooter>
          <Button variant="outline" data-testid="button-decline-draw" onClick={onDecline}>
            {t('chess.declineDraw')}
          </Button>
          <Button data-testid="button-accept-draw" onClick={onAccept}>
            {t('chess.acceptDraw')}
          </Button>
        </AlertDialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  )
}

/** The offer can come while its reader types in the chat: a focused button would take the next space as an answer. */
function takeFocus(title: HTMLElement | null) {
  title?.focus()
}
