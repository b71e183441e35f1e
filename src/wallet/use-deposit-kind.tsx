import { useQuery } from '@tanstack/react-query'
import { useRef } from 'react'
import { flushSync } from 'react-dom'
import { useReloadedState } from '@/core/actions/drafts'
import { lastRead } from '@/core/api/last-read'
import { formatCurrencyAmount } from '@/core/money/money'
import { NotReadAgain } from '@/core/parts/not-read-again'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Money } from '@/kit/money'
import { WrittenText } from '@/kit/written-text'
import { isTaken, limitsIn } from '@/wallet/deposit-rules'
import { MethodChoice } from '@/wallet/method-choice'
import { OwnAccountId } from '@/wallet/own-account-id'
import type { PaymentMethod } from '@/wallet/payment-method'
import { useAccountTerms } from '@/wallet/use-money-terms'
import { paymentMethodsQuery } from '@/wallet/wallet-reads'

const kinds = [
  { id: 'bank', type: 'bank_transfer', name: 'wallet.bankTransfer' },
  { id: 'card', type: 'card', name: 'wallet.creditCard' },
  { id: 'ewallet', type: 'e_wallet', name: 'wallet.eWallet' },
  { id: 'crypto', type: 'crypto', name: 'wallet.crypto' },
] as const

interface Payment {
  currency: string
  /** Its units for one dollar, where known. */
  rate: number | undefined
  symbols?: Record<string, string>
}

/** How a deposit is paid: the kind that the request names, and the platform's accounts for it. */
export function useDepositKind(isOpen: boolean, payment: Payment) {
  const { t } = useI18n()
  const [chosenId, choose] = useReloadedState('deposit kind', '')
  const instructions = useRef<HTMLUListElement>(null)
  /** On a phone the accounts appear below the dialog's edge. */
  const chooseAndShow = (id: string) => {
    flushSync(() => choose(id))
    instructions.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }
  // Staff may have changed the accounts since the dialog was last open.
  const methods = useQuery({ ...paymentMethodsQuery, enabled: isOpen })
  // After a failed read none is shown: staff may have replaced the account since.
  const catalogue = lastRead(methods)
  const accountsFor = (kind: string) => catalogue?.filter(({ type, isOpen: isOffered }) => isOffered && type === kind) ?? []
  const chosen = kinds.find(({ id }) => id === chosenId)
  const accounts = accountsFor(chosen?.type ?? '')
  const payable = chosen ? accounts : kinds.flatMap(({ type }) => accountsFor(type))
  const terms = useAccountTerms(isOpen, chosenId, (method) => method.isOpen && method.type === chosen?.type)

  function trouble() {
    if (catalogue === undefined || accounts.length > 0) return undefined
    if (chosen) return t('wallet.methodGone', { name: t(chosen.name) })
    return kinds.every(({ type }) => accountsFor(type).length === 0) && t('wallet.noDepositMethods')
  }

  return {
    id: chosenId,
    name: chosen && t(chosen.name),
    /** What the request rests on: where the player was told to pay. */
    terms,
    hasAccounts: accounts.length > 0,
    /** Before a kind is chosen: whether any of them takes it. */
    takes: (sum: number) => payable.length === 0 || isTaken(sum, payment.rate, payable),
    clear: () => choose(''),
    field: methods.isLoadingError ? (
      <QueryErrorState compact error={methods.error} onRetry={() => void methods.refetch()} />
    ) : methods.isError ? (
      <NotReadAgain read={methods} />
    ) : (
      <>
        <MethodChoice
          label={t('wallet.paymentMethod')}
          methods={kinds.map(({ id, type, name }) => ({
            id,
            type,
            name: t(name),
            disabled: catalogue !== undefined && accountsFor(type).length === 0,
            testId: `button-method-${id}`,
          }))}
          chosen={chosenId}
          onChoose={chooseAndShow}
          error={trouble()}
        />
        {accounts.length > 0 && (
          <ul
            ref={instructions}
            className="flex flex-col divide-y rounded-lg bg-muted px-4 text-sm"
            data-testid="deposit-instructions"
          >
            {accounts.map((account) => (
              <Account key={account.id} account={account} payment={payment} />
            ))}
            <li className="py-2 empty:hidden">
              <OwnAccountId />
            </li>
          </ul>
        )}
      </>
    ),
  }
}

/** Where to pay before the request is sent. */
export function PaymentInstructions({ account }: { account: PaymentMethod | undefined }) {
  const { t } = useI18n()
  return (
    <p dir="auto" className="whitespace-pre-line wrap-anywhere">
      <WrittenText>{account?.instructions || t('wallet.askWhereToPay')}</WrittenText>
    </p>
  )
}

function Account({ account, payment: { currency, rate, symbols } }: { account: PaymentMethod; payment: Payment }) {
  const { t } = useI18n()
  const written = (sum: number | undefined) =>
    sum === undefined ? '–' : formatCurrencyAmount(sum, currency, symbols, { withCode: false })
  const limits = limitsIn(rate, account)
  return (
    <li className="flex flex-col gap-1 py-3">
      <bdi className="font-medium">{account.name}</bdi>
      <PaymentInstructions account={account} />
      <p className="text-xs text-muted-foreground">
        {t('deposit.minMax')}:{' '}
        <Money>
          {written(limits.least)} – {written(limits.most)}
        </Money>
        {account.processingTime && (
          <span className="block">
            {t('transactions.processingTime')}: <bdi>{account.processingTime}</bdi>
          </span>
        )}
      </p>
    </li>
  )
}
