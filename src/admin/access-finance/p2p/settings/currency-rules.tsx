import { useQuery } from '@tanstack/react-query'
import { type CurrencyRule, readCodes, ruleSaved, saveRule, tradingRulesQuery } from '@/admin/access-finance/p2p/settings/rule-reads'
import { useApiAction } from '@/core/actions/use-api-action'
import { readAgain, useSeededForm } from '@/core/actions/use-seeded-form'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'

const lists: { name: CurrencyRule; label: string; button: string; id: string }[] = [
  { name: 'p2pBuyCurrencies', label: 'Allowed Currencies For Buy Ads', button: 'Save Buy Currencies', id: 'p2p-buy-currencies' },
  {
    name: 'p2pSellCurrencies',
    label: 'Allowed Currencies For Sell Ads',
    button: 'Save Sell Currencies',
    id: 'p2p-sell-currencies',
  },
  {
    name: 'depositEnabledCurrencies',
    label: 'Allowed Currencies For Deposit',
    button: 'Save Deposit Currencies',
    id: 'deposit-currencies',
  },
]

/** Which currencies may be named where. */
export function CurrencyRules() {
  return (
    <TitledCard title="Currency Governance" layout="grid gap-5 lg:grid-cols-3">
      {lists.map((list) => (
        <CurrencyList key={list.name} {...list} />
      ))}
    </TitledCard>
  )
}

function CurrencyList({ name, label, button, id }: (typeof lists)[number]) {
  const rules = useQuery(tradingRulesQuery)
  const form = useSeededForm({ codes: rules.data?.[name].join(', ') ?? '' }, async () => {
    const newest = await readAgain(rules)
    return newest && { codes: newest[name].join(', ') }
  })
  const save = async () => {
    const sent = await form.latest()
    await saveRule({ [name]: readCodes(sent.codes) })
    return sent
  }
  const saving = useApiAction(save, { ...ruleSaved, refreshed: (sent) => form.reset(sent) })
  const codes = form.values?.codes ?? ''
  // Players would still be shown where to pay, and be refused afterwards.
  const isMissing = name === 'depositEnabledCurrencies' && readCodes(codes).length === 0
  return (
    <div className="flex flex-col gap-3">
      <FormRow label={label} htmlFor={id} hint="Comma or space separated currency codes." error={isMissing && 'Enter at least one currency'}>
        <Textarea
          id={id}
          rows={3}
          dir="ltr"
          autoCapitalize="characters"
          spellCheck={false}
          placeholder="USD, EUR, SAR"
          value={codes}
          onChange={({ target }) => form.change({ codes: target.value })}
          data-testid={`textarea-${id}`}
        />
      </FormRow>
      <Button
        variant="outline"
        className="self-start"
        loading={saving.isSending}
        disabled={isMissing}
        onClick={() => saving.run(codes)}
        data-testid={`button-save-${id.replace('p2p-', '')}`}
      >
        {button}
      </Button>
    </div>
  )
}
