import { useQuery } from '@tanstack/react-query'
import { freezeProgramQuery, usualTerms } from '@/admin/access-finance/p2p/freeze/freeze-reads'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SwitchRow } from '@/core/parts/settings-card'
import { PERCENT } from '@/core/helpers/typed-number'
import { readAgain, useSeededForm } from '@/core/actions/use-seeded-form'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

const numbers = [
  { name: 'benefitRatePercent', label: 'Benefit Rate %', id: 'benefit-rate' },
  { name: 'baseReductionPercent', label: 'Base Reduction %', id: 'base-reduction' },
  { name: 'maxReductionPercent', label: 'Max Reduction %', id: 'max-reduction' },
  { name: 'minAmount', label: 'Minimum Amount', id: 'min-amount' },
  { name: 'maxAmount', label: 'Maximum Amount (optional)', id: 'max-amount' },
] as const

/** The terms for one currency. What was typed stays until it is saved; the rest is saved as the server has it by then. */
export function FreezeTermsForm({ currency }: { currency: string }) {
  const program = useQuery(freezeProgramQuery)
  const termsIn = (read: typeof program.data) => read?.terms.get(currency) ?? usualTerms
  const form = useSeededForm(termsIn(program.data), async () => termsIn(await readAgain(program)))
  const terms = form.values ?? usualTerms
  const methods = program.data?.methods ?? []
  const saving = useApiAction(
    async () => {
      const sent = await form.latest()
      await askApi('PUT', apiPath`/api/admin/p2p/freeze-program/configs/${currency}`, {
        isEnabled: sent.isEnabled,
        benefitRatePercent: Number(sent.benefitRatePercent),
        baseReductionPercent: Number(sent.baseReductionPercent),
        maxReductionPercent: Number(sent.maxReductionPercent),
        minAmount: Number(sent.minAmount),
        maxAmount: Number(sent.maxAmount) || null,
        allowedPaymentMethodIds: sent.methodIds,
      })
      return sent
    },
    {
      refreshes: [freezeProgramQuery.queryKey],
      done: { title: 'Freeze Program Saved', description: 'Currency freeze program settings were updated' },
      failed: { variant: 'destructive', title: 'Error', description: 'Failed to update freeze program settings' },
      refreshed: (sent) => form.reset(sent),
    },
  )
  // Only the maximum may be left out: an emptied field isn't 0.
  const isReadable = numbers.every(({ name }) => Number.isFinite(Number(terms[name])) && (terms[name] !== '' || name === 'maxAmount'))
  const toggle = (id: string) =>
    form.change({
      methodIds: terms.methodIds.includes(id) ? terms.methodIds.filter((one) => one !== id) : [...terms.methodIds, id],
    })
  return (
    <>
      <SwitchRow
        label="Enabled"
        description="Allow users to request freeze benefit for this currency."
        checked={terms.isEnabled}
        onChange={(isEnabled) => form.change({ isEnabled })}
        testId="switch-freeze-program-enabled"
      />
      <div className="grid gap-4 sm:grid-cols-2">
        {numbers.map(({ name, label, id }) => (
          <NumberFormRow
            key={name}
            id={`freeze-${id}`}
            label={label}
            range={name.endsWith('Percent') ? PERCENT : undefined}
            value={terms[name]}
            onValueChange={(text) => form.change({ [name]: text })}
            data-testid={`input-freeze-${id}`}
          />
        ))}
      </div>
      <fieldset className="flex flex-col gap-2">
        <legend className="mb-2 text-sm font-medium">Allowed Payment Methods</legend>
        {methods.length === 0 && <p className="text-sm text-muted-foreground">No active payment methods available.</p>}
        {methods.length > 0 && (
          <div className="grid max-h-64 grid-fill-48 gap-2 overflow-y-auto rounded-lg border p-2">
            {methods.map(({ id, name, countryCode, type }) => {
              const isChosen = terms.methodIds.includes(id)
              return (
                <button
                  key={id}
                  type="button"
                  aria-pressed={isChosen}
                  onClick={() => toggle(id)}
                  className={cn(
                    'flex min-h-11 flex-col gap-0.5 rounded-md border px-3 py-2 text-start text-sm',
                    isChosen ? 'border-primary bg-primary/10' : 'hover:bg-muted',
                  )}
                  data-testid={`freeze-method-${id}`}
                >
                  <span className="flex items-center justify-between gap-2 font-medium">
                    <bdi className="min-w-0 wrap-anywhere">{name}</bdi>
                    <Badge variant="outline">{countryCode}</Badge>
                  </span>
                  <span className="text-xs text-muted-foreground">{type}</span>
                </button>
              )
            })}
          </div>
        )}
      </fieldset>
      <Button
        className="self-start"
        loading={saving.isSending}
        disabled={!isReadable}
        onClick={() => saving.run()}
        data-testid="button-save-freeze-program"
      >
        Save Freeze Program
      </Button>
    </>
  )
}
