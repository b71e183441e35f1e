import { type ReactNode, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { AlertDialog, AlertDialogContent } from '@/kit/alert-dialog'
import { Button } from '@/kit/button'
import { DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'

interface ConfirmDialogProps {
  open: boolean
  title: string
  description?: ReactNode
  confirmLabel?: string
  cancelLabel?: string
  variant?: 'default' | 'destructive'
  loading?: boolean
  className?: string
  confirmTestId?: string
  cancelTestId?: string
  onConfirm: () => void
  onCancel: () => void
}

/** Stays open until its caller closes it. */
export function ConfirmDialog(props: ConfirmDialogProps) {
  // While it closes, its caller has forgotten what it was about.
  const [asked, setAsked] = useState(props)
  if (props.open && props !== asked) setAsked(props)
  const { open, loading = false } = props
  const { title, description, confirmLabel, cancelLabel, variant = 'default' } = open ? props : asked
  const { t } = useI18n()
  return (
    <AlertDialog open={open} onOpenChange={(next) => !next && !loading && props.onCancel()}>
      <AlertDialogContent className={props.className}>
        <DialogHeader>
          <DialogTitle>{title}</DialogTitle>
          {description && <DialogDescription>{description}</DialogDescription>}
        </DialogHeader>
        <DialogFooter>
          <Button variant="outline" disabled={loading} onClick={props.onCancel} data-testid={props.cancelTestId}>
            {cancelLabel ?? t('common.cancel')}
          </Button>
          <Button variant={variant} loading={loading} onClick={props.onConfirm} data-testid={props.confirmTestId}>
            {confirmLabel ?? t('common.confirm')}
          </Button>
        </DialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  )
}
