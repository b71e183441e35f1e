import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { withdrawalPasswordQuery } from '@/wallet/wallet-reads'

/** The password that players can set for withdrawals and sales. It is typed anew for each request. */
export function useWithdrawalPassword() {
  const { data: isNeeded = false, isLoading, refetch } = useQuery(withdrawalPasswordQuery)
  const [password, setPassword] = useState('')
  return {
    isMissing: isLoading || (isNeeded && password === ''),
    /** The member of the request's body, and an empty field. */
    take: () => {
      setPassword('')
      if (isNeeded) return { withdrawalPassword: password }
      // The player may have set one on another device: this request is refused then, and the field is there for the next.
      void refetch()
      return {}
    },
    field: isNeeded && <WithdrawalPasswordField value={password} onChange={setPassword} />,
  }
}

function WithdrawalPasswordField({ value, onChange }: { value: string; onChange: (value: string) => void }) {
  const { t } = useI18n()
  return (
    <TextFormRow
      id="withdrawal-password"
      label={t('settings.withdrawalPassword')}
      type="password"
      value={value}
      onValueChange={onChange}
      data-testid="input-withdrawal-password"
    />
  )
}
