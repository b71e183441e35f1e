import { useState } from 'react'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { isRecord, textOf } from '@/core/records/read-values'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { numberIn } from '@/core/helpers/typed-number'
import { Button } from '@/kit/button'
import { Form } from '@/kit/form'

/** What the saved rules take of a trade; the server works it out. */
export function FeeCalculator() {
  const [amount, setAmount] = useState('')
  const [quote, setQuote] = useState<{ fee: string; amount: string }>()
  const calculation = useApiAction((asked: string) => askApi('POST', '/api/admin/p2p/calculate-fee', { amount: asked }), {
    then: (answer, asked) => isRecord(answer) && setQuote({ fee: textOf(answer.fee), amount: asked }),
  })
  return (
    <Form
      className="flex flex-col gap-2 border-t pt-4"
      onSubmit={() => {
        if (numberIn(amount) !== undefined) calculation.run(amount)
      }}
    >
      <div className="flex items-end gap-2">
        <div className="min-w-0 flex-1">
          <NumberFormRow
            id="fee-test-amount"
            label="Fee Calculator"
            placeholder="Enter trade amount"
            value={amount}
            onValueChange={setAmount}
            data-testid="input-test-amount"
          />
        </div>
        <Button
          type="submit"
          variant="outline"
          disabled={numberIn(amount) === undefined}
          loading={calculation.isSending}
          data-testid="button-calculate-fee"
        >
          Calculate
        </Button>
      </div>
      {quote && (
        <p className="text-sm" role="status">
          Fee: <strong>${quote.fee}</strong> <span className="text-muted-foreground">for ${quote.amount}</span>
        </p>
      )}
    </Form>
  )
}
