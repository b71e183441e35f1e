import {
  type CurrencyRule,
  readCodes,
  ruleSaved,
  saveRule,
  type TradingRules,
} from '@/admin/access-finance/p2p/settings/rule-reads'
import { useApiAction } from '@/core/actions/use-api-action'
import { useSeededForm } from '@/core/actions/use-seeded-form'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'

const blocks: { name: CurrencyRule; label: string; button: string; id: string }[] = [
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

/** Which currencies may be named where. A typed list stays until its own save. */
export function CurrencyRules({ rules }: { rules: TradingRules }) {
  const form = useSeededForm({
    p2pBuyCurrencies: rules.p2pBuyCurrencies.join(', '),
    p2pSellCurrencies: rules.p2pSellCurrencies.join(', '),
    depositEnabledCurrencies: rules.depositEnabledCurrencies.join(', '),
  })
  const saving = useApiAction(({ name, text }: { name: CurrencyRule; text: string }) => saveRule({ [name]: readCodes(text) }), {
    ...ruleSaved,
    refreshed: (_, { name, text }) => form.reset({ [name]: text }),
  })
  return (
    <TitledCard title="Currency Governance" layout="grid gap-5 lg:grid-cols-3">
      {blocks.map(({ name, label, button, id }) => (
        <div key={name} className="flex flex-col gap-3">
          <FormRow label={label} htmlFor={id} hint="Comma or space separated currency codes.">
            <Textarea
              id={id}
              rows={3}
              dir="ltr"
              autoCapitalize="characters"
              spellCheck={false}
              placeholder="USD, EUR, SAR"
              value={form.values?.[name] ?? ''}
              onChange={({ target }) => form.change({ [name]: target.value })}
              data-testid={`textarea-${id}`}
            />
          </FormRow>
          <Button
            variant="outline"
            className="self-start"
            loading={saving.isSending && saving.pendingInput?.name === name}
            onClick={() => saving.run({ name, text: form.values?.[name] ?? '' })}
            data-testid={`button-save-${id.replace('p2p-', '')}`}
          >
            {button}
          </Button>
        </div>
      ))}
    </TitledCard>
  )
}
