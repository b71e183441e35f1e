import { type ReactNode, useId } from 'react'
import { useStaffDraft } from '@/core/actions/drafts'
import { useI18n } from '@/core/translation/i18n-provider'
import { AlertDialog, AlertDialogContent } from '@/kit/alert-dialog'
import { Button } from '@/kit/button'
import { DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { staysAsSent } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'

/** For the hint below a reason that reaches players word for word. */
export const READ_BY_PLAYER = 'The player reads this.'
export const READ_BY_BOTH = 'Both players read this.'

interface ReasonDialogProps {
  open: boolean
  /** Names the draft in which the reason is kept; the caller forgets it (`forgetStaffDraft`) once the reason was sent. */
  draft: string
  title: ReactNode
  description?: ReactNode
  reasonLabel: ReactNode
  reasonPlaceholder?: string
  reasonHint?: ReactNode
  reasonTestId?: string
  /** Without a text nothing can be confirmed; blanks count as one. */
  isRequired?: boolean
  /** False while the fields in `children` aren't complete. */
  canConfirm?: boolean
  confirmLabel: ReactNode
  confirmTestId?: string
  cancelLabel?: ReactNode
  cancelTestId?: string
  variant?: 'default' | 'destructive'
  loading?: boolean
  /** What the decision is about, and further fields; they stand before the reason. */
  children?: ReactNode
  onConfirm: (reason: string) => void
  onCancel: () => void
}

/** A decision with its reason, which is kept as a draft. The caller closes the dialog. */
export function ReasonDialog({ open, onCancel, loading = false, ...props }: ReasonDialogProps) {
  return (
    <AlertDialog open={open} onOpenChange={(next) => !next && !loading && onCancel()}>
      <AlertDialogContent>
        <Question onCancel={onCancel} loading={loading} {...props} />
      </AlertDialogContent>
    </AlertDialog>
  )
}

function Question(props: Omit<ReasonDialogProps, 'open'>) {
  const { isRequired = false, canConfirm = true, variant = 'default', loading = false } = props
  const { t } = useI18n()
  const [reason, setReason] = useStaffDraft(props.draft, '')
  const fieldId = useId()
  return (
    <>
      <DialogHeader>
        <DialogTitle>{props.title}</DialogTitle>
        {props.description && <DialogDescription>{props.description}</DialogDescription>}
      </DialogHeader>
      <div className="contents" {...staysAsSent(loading)}>
        {props.children}
        <FormRow label={props.reasonLabel} htmlFor={fieldId} hint={props.reasonHint}>
          <Textarea
            id={fieldId}
            value={reason}
            onChange={(event) => setReason(event.target.value)}
            placeholder={props.reasonPlaceholder}
            rows={3}
            data-testid={props.reasonTestId}
          />
        </FormRow>
      </div>
      <DialogFooter>
        <Button variant="outline" disabled={loading} onClick={props.onCancel} data-testid={props.cancelTestId}>
          {props.cancelLabel ?? t('common.cancel')}
        </Button>
        <Button
          variant={variant}
          loading={loading}
          disabled={!canConfirm || (isRequired && reason === '')}
          onClick={() => props.onConfirm(reason)}
          data-testid={props.confirmTestId}
        >
          {props.confirmLabel}
        </Button>
      </DialogFooter>
    </>
  )
}
