import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Detail } from '@/kit/detail-list'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { staysAsSent } from '@/kit/form'
import { Money } from '@/kit/money'

interface MoneyDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  isSending: boolean
  icon?: ReactNode
  title: ReactNode
  description: ReactNode
  children: ReactNode
}

/** The frame of every dialog that moves money: nothing closes it while its request is under way. */
export function MoneyDialog({ open, onOpenChange, isSending, icon, title, description, children }: MoneyDialogProps) {
  return (
    <Dialog open={open} onOpenChange={onOpenChange} dismissible={!isSending}>
      <DialogContent showClose={!isSending}>
        <DialogHeader>
          <DialogTitle className="flex items-center gap-2 [&_svg]:size-5 [&_svg]:shrink-0">
            {icon}
            <span>{title}</span>
          </DialogTitle>
          <DialogDescription>{description}</DialogDescription>
        </DialogHeader>
        <div className="contents" {...staysAsSent(isSending)}>
          {children}
        </div>
      </DialogContent>
    </Dialog>
  )
}

/** The last line of a payment's summary. */
export function BalanceAfterwards({ isApprovedFirst = false, children }: { isApprovedFirst?: boolean; children: string }) {
  const { t } = useI18n()
  return (
    <Detail label={t(isApprovedFirst ? 'wallet.balanceOnceApproved' : 'wallet.balanceAfterwards')}>
      <Money className="font-semibold">{children}</Money>
    </Detail>
  )
}

interface MoneyDialogFooterProps {
  isSending: boolean
  isComplete: boolean
  /** The fields that still have to be filled in. */
  missing?: readonly (string | false | undefined)[]
  onCancel: () => void
  onConfirm: () => void
  /** The confirming button's label. */
  children: ReactNode
  /** What the press moves, written after the label. */
  sum?: string
  testId: string
}

export function MoneyDialogFooter(props: MoneyDialogFooterProps) {
  const { isSending, isComplete, missing = [], onCancel, onConfirm, children, sum, testId } = props
  const { t } = useI18n()
  const fields = missing.filter(Boolean).join(' · ')
  return (
    <DialogFooter>
      {fields !== '' && (
        <p className="text-[min(0.75rem,4vw)] leading-normal text-muted-foreground max-sm:order-last sm:flex-1 sm:self-center">
          {t('common.stillMissing', { fields })}
        </p>
      )}
      <Button variant="secondary" disabled={isSending} onClick={onCancel}>
        {t('common.cancel')}
      </Button>
      <Button loading={isSending} disabled={!isComplete} onClick={onConfirm} data-testid={testId}>
        {children} {sum !== undefined && <Money>{sum}</Money>}
      </Button>
    </DialogFooter>
  )
}

/** What the wallet page says to each of its dialogs. */
export interface WalletDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  /** No answer came to the request: it may stand among the transactions. */
  onUncertain: () => void
  /** The sum of the link that opened it, in dollars. */
  linkedDollars?: number
}
