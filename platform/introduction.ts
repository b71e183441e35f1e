/*
 * Lays out the text that greets whoever starts the platform: a line for each account, the password
 * they share, and the addresses worth opening. The table of roads decides which accounts are
 * listed and in what order.
 */
import type { Account, Accounts } from './accounts'
import { demoAddresses } from './demo-addresses'

/**
 * Typed by the keys of Accounts, so an account without a label here doesn't compile.
 */
const roads: Record<keyof Accounts, string> = {
  player: 'player',
  second: 'second player',
  agent: 'agent',
  admin: 'player of role "admin"',
  staff: 'staff, at /admin',
  staffWithCode: 'staff, at /admin, with authenticator',
  codeByEmailOrPhone: 'one-time code by e-mail or phone',
  codeByPhone: 'one-time code by phone',
  codeAndTwoFactor: 'one-time code, then authenticator',
  twoFactor: 'authenticator',
}

function accountLine(road: string, { accountId, username, email, twoFactorSecret }: Account): string {
  const secret = twoFactorSecret ? `  authenticator key ${twoFactorSecret}` : ''
  // An empty account ID gives way to the username. Padding never shortens: an e-mail address of 29
  // characters or more runs straight into the road.
  return `  ${(accountId || username).padEnd(10)}${email.padEnd(29)}${road}${secret}`
}

/** Who can sign in, and what else there is to see. */
export function introduction(accounts: Accounts): string {
  const lines = Object.entries(roads).map(([name, road]) => accountLine(road, accounts[name as keyof Accounts]))
  return [
    '',
    `Accounts, all with the password ${accounts.player.password}`,
    ...lines,
    'An unknown address is offered a new account, unless it begins with "blocked".',
    '',
    ...demoAddresses.map(({ path, shows }) => `  ${path.padEnd(34)}${shows}`),
    '',
  ].join('\n')
}
