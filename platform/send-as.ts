import type { Platform } from './start'

type Account = keyof Platform['accounts']
type StaffAccount = Extract<Account, `staff${string}`>

let tokens = 0

/** For tests: a request of a signed-in player, marked as that kind of payment where it is one. */
export async function sendAs(
  platform: Platform,
  account: Exclude<Account, StaffAccount>,
  method: string,
  path: string,
  body?: object,
  kind = '',
) {
  const token = platform.world.sessions.start(platform.accounts[account].userId)
  const headers = {
    Authorization: `Bearer ${token}`,
    'Content-Type': 'application/json',
    'x-payment-operation': kind,
    'x-operation-token': (tokens += 1).toString(16).padStart(64, '0'),
  }
  return send(platform, method, path, headers, body)
}

/** For tests: a request from the staff console. */
export function sendAsStaff(platform: Platform, method: string, path: string, body?: object, account: StaffAccount = 'staff') {
  const token = platform.world.staffSessions.start(platform.accounts[account].userId)
  return send(platform, method, path, { 'Content-Type': 'application/json', 'x-admin-token': token }, body)
}

async function send(platform: Platform, method: string, path: string, headers: Record<string, string>, body?: object) {
  const answer = await fetch(platform.url + path, { method, headers, body: body && JSON.stringify(body) })
  return { status: answer.status, body: await answer.json() }
}
