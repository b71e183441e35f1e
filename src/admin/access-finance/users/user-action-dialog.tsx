import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { AccountAvatar } from '@/admin/players/account-look'
import { type AdminUserRecord, accountKeys, accountsQuery } from '@/admin/players/account-records'
import {
  actionTexts,
  hasAmount,
  sendDecision,
  type UserAction,
  type UserDecision,
} from '@/admin/access-finance/users/user-actions'
import { wasDoneBefore } from '@/admin/shared/ask-once'
import { READ_BY_PLAYER, ReasonDialog } from '@/admin/shared/reason-dialog'
import { useApiAction } from '@/core/actions/use-api-action'
import { AmountField } from '@/core/money/amount-field'
import { formatUsd } from '@/core/money/money'
import { forgetStaffDraft, useStaffDraft } from '@/core/actions/drafts'
import { numberIn } from '@/core/helpers/typed-number'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Select } from '@/kit/select'

interface UserActionDialogProps {
  action: UserAction
  account: AdminUserRecord
  onClose: () => void
}

const adjustments = [
  { value: 'add', label: 'Add to Balance' },
  { value: 'subtract', label: 'Subtract from Balance' },
]

/** One decision about an account, with its reason. */
export function UserActionDialog({ action, account: listed, onClose }: UserActionDialogProps) {
  // The balance is read anew, as the page may be an hour old, and a colleague may make good the same loss meanwhile. The rest
  // stays as the menu showed it: "Ban from P2P" mustn't become "Unban" because a colleague was faster.
  const accounts = useQuery({ ...accountsQuery, refetchOnWindowFocus: true }).data
  const { balance, heldBalance } = accounts?.find(({ id }) => id === listed.id) ?? listed
  const account = { ...listed, balance, heldBalance }
  const texts = actionTexts(action, account)
  const draft = `${texts.title} ${account.id}`
  const [reason] = useStaffDraft(draft, '')
  // Kept with the reason: after a reload, the reason for a deduction mustn't stand beside "Add to Balance".
  const [adjustment, setAdjustment] = useStaffDraft<UserDecision['adjustment']>(`${draft} type`, 'add')
  const [amount, setAmount] = useState('')
  const sum = numberIn(amount)
  const isTaken = action === 'balance' && adjustment === 'subtract'
  const newBalance = account.balance + (isTaken ? -1 : 1) * (sum ?? 0)
  const send = async (sent: UserDecision) => {
    const answer = await sendDecision(sent)
    forgetStaffDraft(draft)
    forgetStaffDraft(`${draft} type`)
    return answer
  }
  const decision = useApiAction(send, {
    done: (answer) =>
      wasDoneBefore(answer)
        ? { title: 'Booked already', description: 'The first press had gone through. Nothing was booked a second time.' }
        : texts.done,
    failed: texts.failed,
    lost: `No answer came. Look at the ${hasAmount(action) ? 'balance' : 'account'} of ${account.username} before you try again.`,
    onUncertain: onClose,
    refreshes: accountKeys,
    then: onClose,
  })
  /** Without a reason, the next adjustment begins anew. */
  const giveUp = () => {
    if (reason === '') forgetStaffDraft(`${draft} type`)
    onClose()
  }
  return (
    <ReasonDialog
      open
      draft={draft}
      title={texts.title}
      description={texts.note}
      reasonLabel="Reason / Notes"
      reasonPlaceholder="Enter reason for this action..."
      reasonHint={texts.isReasonRead && READ_BY_PLAYER}
      reasonTestId="input-action-reason"
      isRequired
      canConfirm={!hasAmount(action) || !!sum}
      confirmLabel="Confirm"
      confirmTestId="button-confirm-action"
      cancelLabel="Cancel"
      variant={action === 'ban' ? 'destructive' : 'default'}
      loading={decision.isSending}
      onConfirm={() => decision.run({ action, account, reason, amount: amount.trim(), adjustment })}
      onCancel={giveUp}
    >
      <div className="flex items-center gap-3 rounded-lg bg-muted p-3">
        <AccountAvatar account={account} />
        <div className="min-w-0 text-sm">
          <p className="truncate font-medium">
            <bdi>{account.username}</bdi>
          </p>
          <p className="text-muted-foreground">
            Current Balance: <Money>{formatUsd(account.balance)}</Money>
          </p>
        </div>
      </div>
      {hasAmount(action) && (
        <FormRow
          label="Amount ($)"
          htmlFor="action-amount"
          hint={!!sum && newBalance >= 0 && `New balance: ${formatUsd(newBalance)} instead of ${formatUsd(account.balance)}`}
          error={
            amount !== '' &&
            (sum ? newBalance < 0 && `The player has only ${formatUsd(account.balance)}.` : 'Write the amount as 1250.50.')
          }
        >
          <AmountField
            id="action-amount"
            placeholder="Enter amount"
            value={amount}
            onValueChange={setAmount}
            currency="USD"
            data-testid="input-action-amount"
          />
        </FormRow>
      )}
      {action === 'balance' && (
        <FormRow label="Type" htmlFor="adjust-type">
          <Select
            id="adjust-type"
            value={adjustment}
            onValueChange={(value) => setAdjustment(value === 'subtract' ? 'subtract' : 'add')}
            options={adjustments}
            triggerTestId="select-adjust-type"
          />
        </FormRow>
      )}
    </ReasonDialog>
  )
}
