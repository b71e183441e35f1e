import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { AlertDialog, AlertDialogContent } from '@/kit/alert-dialog'
import { Button } from '@/kit/button'
import { DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Detail, DetailList } from '@/kit/detail-list'
import { AmountHeadline, Money } from '@/kit/money'
import { Notice } from '@/kit/notice'

interface EscrowConfirmationProps {
  title: string
  /** What leaves the escrow, with its currency. */
  sum: string
  receiver: string
  warning: string
  /** The verb of the button; the sum follows it. */
  verb: string
  variant?: 'default' | 'destructive'
  loading: boolean
  children?: ReactNode
  onConfirm: () => void
  onCancel: () => void
}

/** The last question before a trade's escrow goes to one of its sides. Its caller closes it. */
export function EscrowConfirmation(props: EscrowConfirmationProps) {
  const { title, sum, receiver, warning, verb, variant = 'default', loading, onConfirm, onCancel } = props
  const { t } = useI18n()
  return (
    <AlertDialog open onOpenChange={(open) => !open && !loading && onCancel()}>
      <AlertDialogContent>
        <DialogHeader>
          <DialogTitle>{title}</DialogTitle>
        </DialogHeader>
        <AmountHeadline framed label={t('p2p.fromEscrow')} amount={sum} />
        <DetailList>
          <Detail label={t('p2p.goesTo')}>
            <bdi data-testid="text-escrow-receiver">{receiver}</bdi>
          </Detail>
          {props.children}
        </DetailList>
        <Notice tone="warning">{warning}</Notice>
        <DialogFooter>
          <Button variant="secondary" disabled={loading} onClick={onCancel}>
            {t('common.back')}
          </Button>
          <Button variant={variant} loading={loading} onClick={onConfirm} data-testid="button-confirm-escrow">
            <span>
              {verb} <Money>{sum}</Money>
            </span>
          </Button>
        </DialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  )
}
