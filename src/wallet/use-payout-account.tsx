import { useReloadedState } from '@/core/actions/drafts'
import { AccountFormRow } from '@/core/parts/account-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Detail } from '@/kit/detail-list'
import { WrittenText } from '@/kit/written-text'
import type { PaymentMethod } from '@/wallet/payment-method'

/** Where a withdrawal goes. What was typed belongs to its method: another one's account would lose the money. */
export function usePayoutAccount(method: PaymentMethod | undefined) {
  const { t } = useI18n()
  const [typed, setTyped] = useReloadedState<Readonly<Record<string, string>>>('payout accounts', {})
  const text = (method && typed[method.id]) ?? ''
  const account = text.trim()
  return {
    account,
    clear: () => setTyped({}),
    field: method && (
      <AccountFormRow
        id="payout-account"
        label={t('wallet.payoutAccount')}
        hint={t('wallet.payoutAccountHint')}
        value={text}
        onValueChange={(next) => setTyped({ ...typed, [method.id]: next })}
        data-testid="input-payout-account"
      />
    ),
    /** For the summary above the confirming button. */
    line: account !== '' && (
      <Detail label={t('wallet.payoutAccount')}>
        <bdi className="font-mono">
          <WrittenText>{account}</WrittenText>
        </bdi>
      </Detail>
    ),
  }
}
