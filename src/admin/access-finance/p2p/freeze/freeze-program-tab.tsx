import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { freezeProgramQuery } from '@/admin/access-finance/p2p/freeze/freeze-reads'
import { FreezeRequests } from '@/admin/access-finance/p2p/freeze/freeze-requests'
import { FreezeTermsForm } from '@/admin/access-finance/p2p/freeze/freeze-terms-form'
import { usualCurrencies } from '@/admin/access-finance/p2p/settings/rule-reads'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton } from '@/core/parts/settings-card'
import { TitledCard } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'

/** Players who commit money wait less for what they have bought: the terms, and who asked for them. */
export function FreezeProgramTab() {
  return (
    <div className="grid items-start gap-4 lg:grid-cols-2">
      <TitledCard
        title="Freeze Benefit Program"
        description="Terms for players who want their purchases released sooner, for each currency."
      >
        <Program />
      </TitledCard>
      <FreezeRequests />
    </div>
  )
}

function Program() {
  const { data, error, refetch } = useQuery(freezeProgramQuery)
  const [chosen, setChosen] = useState<string>()
  // Begins with a currency that has terms. Chosen once: a later read mustn't change the form that somebody fills in.
  if (data && chosen === undefined) setChosen(data.terms.has('USD') ? 'USD' : ([...data.terms.keys()][0] ?? 'USD'))
  if (data === undefined || chosen === undefined) {
    return error ? <QueryErrorState compact error={error} onRetry={() => void refetch()} /> : <CardSkeleton rows={4} />
  }
  const codes = [...new Set([...usualCurrencies, ...data.terms.keys()])].sort()
  return (
    <>
      <FormRow label="Currency" htmlFor="freeze-currency">
        <Select
          id="freeze-currency"
          value={chosen}
          onValueChange={setChosen}
          options={codes.map((code) => ({ value: code, label: code }))}
          triggerTestId="select-freeze-currency"
        />
      </FormRow>
      <FreezeTermsForm key={chosen} currency={chosen} />
    </>
  )
}
