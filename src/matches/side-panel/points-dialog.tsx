import { useState } from 'react'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { numberIn } from '@/core/helpers/typed-number'
import { useNumberInput } from '@/core/parts/use-number-input'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { MoneyDialog } from '@/wallet/money-dialog'

const AMOUNTS = ['10', '50', '100', '500']

interface PointsDialogProps {
  challengeId: string
  open: boolean
  /** The player whom the points are for. */
  targetId: string | null
  /** Hides the dialog and keeps what it holds. */
  onHide: () => void
  /** Hides it and forgets the player. */
  onEnd: () => void
}

export function PointsDialog({ challengeId, open, targetId, onHide, onEnd }: PointsDialogProps) {
  const { t, localized } = useI18n()
  const [amount, setAmount] = useState('')
  const end = () => {
    setAmount('')
    onEnd()
  }
  const add = useApiAction(
    (pointsAmount: number) =>
      sendApiRequest('POST', '/api/challenge-points', { challengeId, targetPlayerId: targetId, pointsAmount }),
    { done: localized('Points added!', 'تمت إضافة النقاط!'), then: end },
  )
  const input = useNumberInput({ value: amount, onValueChange: setAmount, reading: { decimals: 0 } })
  const points = numberIn(amount)
  return (
    <MoneyDialog
      open={open}
      onOpenChange={onHide}
      isSending={add.isSending}
      title={localized('Add Challenge Points', 'إضافة نقاط للتحدي')}
      description={localized('Add points to boost the challenge level for this player', 'أضف نقاط لرفع مستوى التحدي على هذا اللاعب')}
    >
      <FormRow
        label={localized('Points Amount', 'عدد النقاط')}
        htmlFor="points-amount"
        error={
          amount.trim() !== '' && points === undefined
            ? t('challenge.wholeNumber')
            : undefined
        }
      >
        <Input
          id="points-amount"
          {...input}
          placeholder="100"
          data-testid="input-points-amount"
        />
      </FormRow>
      <div className="grid grid-cols-4 gap-2">
        {AMOUNTS.map((preset) => (
          <Button key={preset} variant="secondary" onClick={() => setAmount(preset)}>
            {preset}
          </Button>
        ))}
      </div>
      <DialogFooter>
        <Button variant="secondary" disabled={add.isSending} onClick={end}>
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button
          disabled={!points || targetId === null}
          loading={add.isSending}
          onClick={() => points !== undefined && add.run(points)}
        >
          {localized('Add', 'إضافة')}
        </Button>
      </DialogFooter>
    </MoneyDialog>
  )
}
