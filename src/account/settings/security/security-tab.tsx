/*
 * Stacks the cards of the security settings in one column. None of them gets props, so their order
 * can change without touching the data they work with.
 */
import { LoginHistoryCard } from '@/account/settings/security/login-history-card'
import { PasswordCard } from '@/account/settings/security/password-card'
import { SessionsCard } from '@/account/settings/security/sessions-card'
import { TwoFactorCard } from '@/account/settings/security/two-factor-card'
import { WithdrawalPasswordCard } from '@/account/settings/security/withdrawal-password-card'

export function SecurityTab() {
  return (
    <div className="flex flex-col gap-6">
      <PasswordCard />
      <TwoFactorCard />
      <SessionsCard />
      <LoginHistoryCard />
      <WithdrawalPasswordCard />
    </div>
  )
}
