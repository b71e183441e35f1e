import type { ReactNode } from 'react'
import type { Terms } from '@/core/actions/use-terms'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { MoneyDialog, type WalletDialogProps } from '@/wallet/money-dialog'
import { requestRefreshes } from '@/wallet/payment-requests'

interface RequestDialogProps<Request> extends WalletDialogProps {
  /** What the request rests on. */
  terms?: readonly Terms[]
  send: (request: Request, signal?: AbortSignal) => Promise<unknown>
  title: string
  description: string
  /** What the toast of success says. */
  done: string
  children: (request: { run: (request: Request) => void; isSending: boolean }) => ReactNode
}

/** The frame of a deposit or withdrawal in dollars. What stands in it begins anew each time it opens. */
export function RequestDialog<Request>({ terms, send, onUncertain, done, children, ...dialog }: RequestDialogProps<Request>) {
  const { t } = useI18n()
  const request = usePaymentAction(send, {
    terms,
    done: { title: t('transactions.success'), description: done },
    refreshes: requestRefreshes,
    onUncertain,
    then: () => dialog.onOpenChange(false),
  })
  return (
    <MoneyDialog {...dialog} isSending={request.isSending}>
      {children(request)}
    </MoneyDialog>
  )
}
