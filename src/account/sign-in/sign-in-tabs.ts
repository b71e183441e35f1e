import { type AuthSettings, isOffered } from '@/account/sign-in/auth-settings'
import type { PasswordMethod } from '@/account/sign-in/password-methods'

export type SignInTab = 'one-click' | PasswordMethod

export function offeredTabs(settings: AuthSettings | null): SignInTab[] {
  if (settings === null) return ['account']
  const tabs: SignInTab[] = ['account']
  if (isOffered(settings, 'oneClickEnabled')) tabs.unshift('one-click')
  if (isOffered(settings, 'phoneLoginEnabled')) tabs.push('phone')
  if (isOffered(settings, 'emailLoginEnabled')) tabs.push('email')
  return tabs
}

/** The selected tab while it is offered, otherwise the first one. */
export function shownTab(selected: SignInTab | null, offered: SignInTab[]): SignInTab {
  return offered.find((tab) => tab === selected) ?? offered[0] ?? 'account'
}
