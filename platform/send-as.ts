import type { Platform } from './start'

let tokens = 0

/** For tests: a request of a signed-in player, marked as that kind of payment where it is one. */
export async function sendAs(
  platform: Platform,
  account: Exclude<keyof Platform['accounts'], 'staff'>,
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
  const answer = await fetch(platform.url + path, { method, headers, body: body && JSON.stringify(body) })
  return { status: answer.status, body: await answer.json() }
}
