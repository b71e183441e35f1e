/*
 * Makes resigning take two steps: the button only opens a question, and `onResign` runs from the
 * confirming answer alone. `isAsking` is the one piece of state, and cancelling just resets it.
 */
import { Flag } from 'lucide-react'
import { useState } from 'react'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

export function ResignButton({ onResign }: { onResign: () => void }) {
  const { t } = useI18n()
  const [isAsking, setIsAsking] = useState(false)
  const confirm = () => {
    // The open state belongs to this component, so it has to close the dialog itself; otherwise
    // the question would stay up for as long as the button is mounted.
    setIsAsking(false)
    onResign()
  }
  return (
    <>
      <Button variant="outline" data-testid="button-resign" onClick={() => setIsAsking(true)}>
        <Flag aria-hidden className="max-sm:hidden" />
        {t('chess.resign')}
      </Button>
      <ConfirmDialog
        open={isAsking}
        title={t('chess.confirmResign')}
        description={t('chess.resignWarning')}
        confirmLabel={`${t('common.yes')}, ${t('chess.resign')}`}
        variant="destructive"
        onConfirm={confirm}
        onCancel={() => setIsAsking(false)}
        confirmTestId="button-confirm-resign"
        cancelTestId="button-cancel-resign"
      />
    </>
  )
}
